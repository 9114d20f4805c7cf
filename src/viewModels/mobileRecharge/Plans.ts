import { firstOf, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn } from '@/utils/format/amounts'
import { subject } from '../subjects'
import { AmountChecks } from './AmountChecks'
import { Operators } from './Operators'
import { PLANS_ONLY } from './rechargeCodes'

/** The kinds of plans: the list of the reply, the code under which it is opened, and its title. */
const KINDS = [
  { list: 'SpecialTariffVoucher', code: 'STV', title: 'TXT_STV' },
  { list: 'TopUp', code: 'topup', title: 'TXT_TU' },
  { list: 'Recharge', code: 'recharge', title: 'TXT_RECHARGE' },
  { list: 'THREEGMobileData', code: 'G', title: 'TXT_3G' },
  { list: 'TWOGMobileData', code: 'GM', title: 'TXT_2G' },
  { list: 'SMS', code: 'SMS', title: 'TXT_SMS' },
  { list: 'FullTalktime', code: 'FTT', title: 'TXT_FTT' },
  { list: 'Roaming', code: 'RM', title: 'TXT_ROAM' },
  { list: 'ISDPacks', code: 'ISD', title: 'TXT_ISD' },
] as const
type Kind = (typeof KINDS)[number]

/** Top-ups and recharges have names of their own for the amount and the description, and an id. */
const rechargePlan = {
  rechargeAmount: '',
  rechargeAmout: '',
  rechargeDescription: '',
  description: '',
  rec_plan_id: '',
  validity: '',
}
type Plan = Read<typeof rechargePlan>

const lists = Object.fromEntries(KINDS.map(({ list }) => [list, [rechargePlan]])) as Record<
  Kind['list'],
  (typeof rechargePlan)[]
>

const rechargePlans = {
  DATA: { RechargeDetails: { operatorName: '', circleName: '', RechargeCategoryList: lists } },
}
export type RechargePlans = Read<typeof rechargePlans>

const amountOf = (one: Plan) => amountIn(one.rechargeAmount || one.rechargeAmout)

const allClosed = () =>
  Object.fromEntries(KINDS.map(({ code }) => [code, false])) as Record<Kind['code'], boolean>

const values = () => ({
  ...allClosed(),
  plansOnOffer: firstOf(undefined, rechargePlans).DATA.RechargeDetails,
})

/** What an operator sells in a circle. */
export class Plans extends subject({ values, uses: [AmountChecks, Operators] }) {
  /** The operator takes no other amount than that of a plan. */
  get isPlanNeeded(): boolean {
    return this.selectedServiceProvider === PLANS_ONLY
  }

  /** The plan that is bought, or "DEF" where any amount will do. */
  get jioplanId(): string {
    return this.isPlanNeeded ? this.plan.id : 'DEF'
  }

  takePlans(reply: EngineReply): void {
    this.plansOnOffer = firstOf(reply, rechargePlans).DATA.RechargeDetails
    Object.assign(this, allClosed())
  }

  /** The kinds of which there are plans. */
  get planKinds() {
    return KINDS.map(({ list, ...kind }) => ({
      ...kind,
      plans: this.plansOnOffer.RechargeCategoryList[list].flatMap(one => {
        const amount = amountOf(one)
        const { validity, rec_plan_id: id } = one
        return amount ? { amount, validity, id, description: one.rechargeDescription || one.description } : []
      }),
    })).filter(({ plans }) => plans.length)
  }

  /** Opens a kind and closes the others, or closes it again. */
  browseplan(code: Kind['code']): void {
    const closed = allClosed()
    if (code in closed) Object.assign(this, { ...closed, [code]: !this[code] })
  }

  choosePlan({ amount, id }: { amount: string; id: string }): void {
    this.amtEntered = amount
    this.plan = { amount, id, biller: this.SelectedBillerId() }
  }

  /** Another operator or region has other plans. An amount that was typed goes only where it must be that of a plan. */
  leavePlan(): void {
    const biller = this.SelectedBillerId()
    if (!biller || biller === this.plan.biller) return
    const isPlan = Number(amountIn(this.amtEntered)) === Number(this.plan.amount)
    if (this.isPlanNeeded || isPlan) this.choosePlan({ amount: '', id: '' })
  }
}
