import { CodeLink } from './services/CodeLink'
import { CreditCardRequests } from './services/CreditCardRequests'
import { ECertificates } from './services/ECertificates'
import { Landing } from './services/Landing'
import { Periods } from './services/Periods'
import { RequestFields } from './services/RequestFields'
import { Schemes } from './services/Schemes'
import { TextChecks } from './services/TextChecks'
import { compose } from './subjects'
import { UpiPeriods } from './UpiPeriods'

/** What every service request builds on. Each kind of request adds a subject of its own, from its own folder. */
export class Services extends compose(
  RequestFields,
  TextChecks,
  UpiPeriods,
  Periods,
  Landing,
  CodeLink,
  CreditCardRequests,
  ECertificates,
  Schemes,
) {}
