/*
 * Lets customers see and change their phones and e-mail addresses. The preview reads the form,
 * refuses what is wrong and asks for authorisation of the differences; the details stay untouched
 * until the request is carried out.
 */
import type { ContactPreview } from '../../../src/viewModels/myProfile/contactReplies'
import type { Call } from '../adapter'
import { askToAuthorise, authorises, type Request } from '../authorisation'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { changeContacts, describeChanges, readChanges, showContacts } from './contacts'

function askToChange(call: Call) {
  const { session, fields } = call
  const { customer } = session
  // Throws for a form that can't be accepted, before there is any request to authorise.
  const changes = readChanges(call)
  const { workExtenNumber, personalEmailId, workEmailId } = fields
  const preview: Sent<ContactPreview> = { workExtenNumber, personalEmailId, workEmailId }
  // The kind must be the one given to authorises below, which ties the submit service to this
  // request.
  const request: Request = {
    kind: 'changeContacts',
    auth: 'SMS OTP',
    matter: { type: 'SR', title: 'Phones and e-mails', rows: describeChanges(changes) },
    carryOut() {
      // Writes only the members that differed at the preview, so other changes made in the
      // meantime stay.
      changeContacts(customer, changes)
      return 'Your phone numbers and e-mail addresses are changed.'
    },
    answer: successMessage => [{ successMessage }],
  }
  return askToAuthorise(call, request, preview)
}

/** How the bank can reach its customers. */
export const contactDetails = {
  adapters: {
    ContactDetailsService: showContacts,
    ContactDetailsPreviewService: askToChange,
    ContactDetailsSubmitService: authorises('changeContacts'),
  },
  stubs({ ask }) {
    const [details] = ask('ContactDetailsService')
    ask('ContactDetailsPreviewService', { ...details, workEmailId: 'meera@dairy.example' })
  },
} satisfies Feature
