import type { MmidBank, MmidBanksRecord } from '../../../src/viewModels/payee/replies'

/** The banks whose customers can be paid by mobile number and MMID. The first four digits of an MMID name its bank. */
export const MMID_BANKS: MmidBank[] = [
  { BankName: 'HALVER NATIONAL BANK', MMID: '9100000' },
  { BankName: 'Kaverin Bank', MMID: '9207000' },
  { BankName: 'Malvera Co-operative Bank', MMID: '0451000' },
  { BankName: 'Sundel Bank', MMID: '9452000' },
]

export const listMmidBanks = (): MmidBanksRecord[] => [{ BankList: MMID_BANKS }]
