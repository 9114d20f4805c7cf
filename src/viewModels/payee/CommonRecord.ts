import { authMode, type AuthMode } from '../moveMoney/enumerations'
import { subject } from '../subjects'
import type { MmidBank } from './replies'

const values = () => ({
  common: {
    BankList: [] as MmidBank[],
    /** The banks that take an MMID, without the sponsor bank. */
    BankList1: [] as MmidBank[],
    authType: authMode.None as AuthMode,
    isAuthSet: false,
  },
})

/** Pages know two things under the one name `common`: the banks that take an MMID, and the proof that is asked for. */
export class CommonRecord extends subject({ values }) {}
