import { element, showSheet, type Sheet } from './sheet'
import { texts, type Texts } from './texts'

/** What a service does with its sheet while it is open. */
export interface Asking<Answer> {
  answer(answer: Answer): void
  fail(error: unknown): void
  /** Tells the customer something, and stays open. */
  say(text: string): void
  /** Named after its text, so that a journey finds it in any language. When what it does fails, the service fails. */
  button(name: keyof Texts, press: () => unknown, className?: string): HTMLButtonElement
  /** Aborted when the sheet closes. */
  open: AbortSignal
}

type Filling = Partial<Pick<Sheet, 'content' | 'buttons'>> & { leave?: 'cancel' | 'close' }

/** The sheet of a service. Each can be cancelled, which answers nothing, and made to fail. */
export function ask<Answer>(title: string, fill: (asking: Asking<Answer>) => Filling) {
  const opened = new AbortController()
  const status = element('p', { role: 'status' })
  let close: (() => void) | undefined

  return new Promise<Answer | undefined>((answer, fail) => {
    const button: Asking<Answer>['button'] = (name, press, className = '') =>
      element(
        'button',
        { name, className, onclick: () => new Promise(done => done(press())).catch(fail) },
        texts()[name],
      )
    const say = (text: string) => void (status.textContent = text)
    const back = () => answer(undefined)
    const {
      content = [],
      buttons = [],
      leave = 'cancel',
    } = fill({ answer, fail, say, button, open: opened.signal })
    const always = [button(leave, back), button('fail', () => fail(new Error(texts().failed)))]
    close = showSheet({ title, content, status, buttons: [...buttons, ...always], back })
  }).finally(() => {
    close?.()
    opened.abort()
  })
}
