/*
 * Delivers push messages to the app, either from a `pushmessage` event or from a sheet of samples
 * that a tab opens. Both ways end in `deliver`, which fills in the message and passes it to the
 * dashboard's receiver under an action that depends on how it was delivered. The samples are built
 * anew at each opening, from the customer details that the app holds at that moment.
 */
import { ALL_USERS, BROADCAST, type PushMessage } from '../../src/viewModels/jsonStore/documents'
import { RUPEES } from '../bank/money'
import { element, showSheet } from './sheet'
import { texts } from './texts'

/** Waits in the notification area, is opened from there, or comes while the app is in front. */
export type Delivery = 'arrives' | 'isOpened' | 'isInFront'

export interface Delivered {
  delivery: Delivery
  message: PushMessage
}

declare global {
  interface DocumentEventMap {
    /** The bank has sent the phone a message. */
    pushmessage: CustomEvent<Delivered>
  }
}

const DAYS_KEPT = 7

/** Hands it to the app in place of the receiver that only the other build registers. */
function deliver({ delivery, message }: Delivered): void {
  const { root, services } = window.App
  // The message is spread last, so a `createdOn` or `expiresOn` of its own wins over these
  // defaults.
  const data: PushMessage = { createdOn: new Date().toISOString(), expiresOn: DAYS_KEPT, ...message }
  // A broadcast is addressed to all users, even if the message names one.
  if (data.type === BROADCAST) data.userId = ALL_USERS
  // The receiver belongs to the dashboard, so each call waits until that feature has loaded.
  const tell = (action: string, isClicked: 'true' | 'false') =>
    services.FeatureLoader.whenLoaded('dashboard', () =>
      root.dashboard.actionReceiver({ action, data: { ...data, isClicked } }),
    )
  // A message in front is only displayed and skips the writer below. The other two deliveries both
  // go through the writer, and an opened one is then sent a second time as clicked.
  if (delivery === 'isInFront') return tell('displayNotification', 'false')
  tell('pushJSONWriter', 'false')
  if (delivery === 'isOpened') tell('pushData', 'true')
}

/** As the bank could send them to whoever has signed in last. */
function samples(): PushMessage[] {
  const { masterUserID, corvaneUserCorporateId, customerInfo } = window.App.root.fields
  // Falls back to 'retail' while the app holds neither id.
  const userId = masterUserID || corvaneUserCorporateId || 'retail'
  // Without a credit card the sample still appears, with its number and amount undefined.
  const card = customerInfo?.ccList[0]
  return [
    {
      type: 1,
      userId,
      message: 'The bill for Home Power has come. Tap to pay it.',
      eventName: 'BillPayNotification',
      payload: { BillerNickName: 'Home Power' },
    },
    {
      type: 1,
      userId,
      message: 'Your credit card is due for payment. Tap to pay it.',
      eventName: 'payCreditCardNotification',
      cardDetails: { creditCardNumber: card?.creditCardNo, ccAmount: card?.amountDue, currencyCode: RUPEES },
    },
    {
      type: 1,
      userId,
      message: 'Your statement is ready',
      content: 'Please check its entries.',
      payload: { content: '<p>Please check its entries, and <b>tell us</b> if anything looks wrong.</p>' },
    },
    {
      type: 0,
      message: 'All branches stay closed on Friday. Tap to find an ATM.',
      eventName: 'onLocatorClick',
    },
    {
      type: 0,
      message: 'Learn how to bank safely',
      targettype: 'link',
      target: 'https://dravelinbank.example/safety',
    },
  ]
}

function showNotificationArea(): void {
  const words = texts()
  const messages = samples().map((message, at) => ({
    message,
    choice: element('input', { type: 'radio', name: 'message', checked: at === 0 }),
  }))
  // The button's name is also the delivery that it stands for and the key of its label.
  const button = (name: Delivery) =>
    element(
      'button',
      {
        name,
        onclick() {
          close()
          // The first radio button starts checked, and clicking can only move the choice within
          // the group, so one is always found.
          deliver({ delivery: name, message: messages.find(({ choice }) => choice.checked)!.message })
        },
      },
      words[name],
    )
  const close = showSheet({
    title: words.messages,
    content: messages.map(({ message, choice }) =>
      element('label', {}, choice, ' ', element('bdi', {}, message.message!)),
    ),
    buttons: [
      button('arrives'),
      button('isOpened'),
      button('isInFront'),
      element('button', { name: 'close', onclick: () => close() }, words.close),
    ],
    // `close` is assigned only when `showSheet` returns, so the handlers call it through a
    // function and not directly.
    back: () => close(),
  })
}

/** The phone can be sent messages by an event and, with `&push` in its address, by a tab at its upper edge. */
export function installPush(): void {
  document.addEventListener('pushmessage', ({ detail }) => deliver(detail))
  // The parameter's presence is enough, as in `?phone=ios&push`. Without it there is no tab, but
  // the event listener above still works.
  if (!new URLSearchParams(location.search).has('push')) return
  const tab = element('button', { type: 'button', onclick: showNotificationArea }, '•••')
  tab.style.cssText =
    'position: fixed; z-index: 99; inset: 0 50% auto auto; translate: 50%; padding: 0 1rem; min-block-size: 1.5rem; border: 0; border-radius: 0 0 0.75rem 0.75rem; color: #fff; background: #1b1b1f'
  tab.ariaLabel = texts().messages
  document.body.append(tab)
}
