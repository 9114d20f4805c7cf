import { CodeLink } from './serviceRequests/CodeLink'
import { CreditCardRequests } from './serviceRequests/CreditCardRequests'
import { ECertificates } from './serviceRequests/ECertificates'
import { Landing } from './serviceRequests/Landing'
import { Periods } from './serviceRequests/Periods'
import { RequestFields } from './serviceRequests/RequestFields'
import { Schemes } from './serviceRequests/Schemes'
import { TextChecks } from './serviceRequests/TextChecks'
import { compose } from './subjects'
import { UpiPeriods } from './UpiPeriods'

/** What every service request builds on. Each kind of request adds a subject of its own, from its own folder. */
export class ServiceRequests extends compose(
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
