import { subject } from '../subjects'

const BIN_LENGTH = 6

const values = () => ({
  /** The first six digits of the bank's cards, by their networks. */
  masterCardBinNumbers: [] as string[],
  visaCardBinNumbers: [] as string[],
  ruPayCardBinNumbers: [] as string[],
  /** The network of the card that is being typed, for a bank that shows it: "VISA", "RUPAY", "MASTER", or nothing. */
  binEntered: '',
})

/** Tells a card's network by its number. */
export class CardNetworks extends subject({ values }) {
  /** Takes the numbers that the bank's configuration names. */
  storeDifferentCardBinNumbers(): void {
    const { master = [], visa = [], ruPay = [] } = this.context.root.appVersionDetails.cardBins ?? {}
    this.masterCardBinNumbers = master
    this.visaCardBinNumbers = visa
    this.ruPayCardBinNumbers = ruPay
  }

  /** Takes the first two groups of the number. */
  computeBinForImage(first: string, second: string): void {
    const bin = `${first}${second}`.slice(0, BIN_LENGTH)
    // What begins with 50 is RuPay's, and the rest of 5 Mastercard's.
    const networks: [start: RegExp, name: string, bins: readonly string[]][] = [
      [/^4/, 'VISA', this.visaCardBinNumbers],
      [/^(6|50)/, 'RUPAY', this.ruPayCardBinNumbers],
      [/^5/, 'MASTER', this.masterCardBinNumbers],
    ]
    const [, name = '', bins = []] = networks.find(([start]) => start.test(bin)) ?? []
    this.binEntered = bins.includes(bin) ? name : ''
  }
}
