import { ask } from './ask'
import { bytesOf, save } from './files'
import { loadTool } from './loadTool'
import { sendButtons } from './share'
import { texts } from './texts'

/** Shows the pages of a PDF, and offers to save it or send it on. A file that is no PDF fails. */
async function showPdf(content: BlobPart, name: string, purpose: 'open' | 'share' | 'write') {
  const file = new File([content], name, { type: 'application/pdf' })
  const pages = await (await loadTool('readPdf')).readPdf(file)
  return ask<string>(purpose === 'share' ? `${texts().share}: ${name}` : name, sheet => ({
    content: pages.map(({ picture, text }) =>
      // What stands inside a canvas is for screen readers.
      Object.assign(picture, { className: 'page', tabIndex: 0, textContent: text }),
    ),
    buttons: [
      sheet.button(
        'save',
        () => {
          save(file)
          sheet.answer('saved')
        },
        'main',
      ),
      ...sendButtons(sheet, { files: [file] }),
    ],
    leave: purpose === 'share' ? 'cancel' : 'close',
  }))
}

export async function openFile(base64: string, name: string, _locale: string, action: string | null) {
  return (await showPdf(bytesOf(base64), name, action === 'share' ? 'share' : 'open')) ?? 'closed'
}

/** The app says nothing of a document that it has written, so the phone shows it. Whoever closes it has seen it. */
export async function createPdf(html: string, path: string): Promise<string> {
  const pdf = await (await loadTool('writePdf')).writePdf(html)
  return (await showPdf(pdf, path.split('/').at(-1)!, 'write')) ?? 'written'
}
