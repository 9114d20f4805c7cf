/**
 * Sample documents for the gallery: a long HTML receipt with an embedded picture, and a one-line
 * PDF that is put together by hand and encoded as Base64.
 */
const LOGO = `<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64"><circle cx="32" cy="32" r="32" fill="teal"/>
  <path d="M22 18h10a14 14 0 0 1 0 28H22z" fill="white"/></svg>`

/**
 * 24 instalments of 5,000 make the 1,20,000 that the receipt names. The HTML parser closes the
 * open cells and rows.
 */
const instalments = Array.from(
  { length: 24 },
  (_, index) => `<tr><td>Instalment ${index + 1}<td class="right">₹ 5,000.00`,
)

/** A page such as the app hands to the phone's converter. It is too long for one sheet. */
export const RECEIPT = `
  <style>
    table { width: 100%; border-collapse: collapse; margin-block: 20px }
    td { width: 50%; height: 30px; padding: 0 8px; border: 1px solid }
    .dashed td { border: 1px dashed grey }
    .centre { text-align: center }
    .right { text-align: right }
  </style>
  <div class="centre"><img src="data:image/svg+xml;base64,${btoa(LOGO)}"></div>
  <div style="padding: 30px">
    <p class="centre"><font size="4"><b>RECURRING DEPOSIT RECEIPT</b></font></p>
    <p>This is to certify that&nbsp;<u>Meera Pillai</u>&nbsp;has opened a recurring deposit of <u>₹ 1,20,000.00</u>,
      which is paid in the <i>monthly instalments</i> that are listed below.</p>
    <table>
      <tr><td><b>Deposit account</b><td class="right">501006119027
      <tr><td><b>Nominee</b><td class="right">ليلى حسن
    </table>
    <table class="dashed"><tr><td colspan="2" class="centre" bgcolor="#eeeeee">Instalments${instalments.join('')}</table>
    <p>This is a computer generated receipt and needs no signature.</p>
  </div>`

/** The smallest PDF that says one line. */
function pdfSaying(line: string): string {
  // The line goes in as it is, so a backslash or an unpaired bracket would break the PDF string.
  const drawing = `BT /F 18 Tf 60 760 Td (${line}) Tj ET`
  // The order counts: an object's number is its index plus one, and references such as "4 0 R"
  // rely on it.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ]
  let body = '%PDF-1.4\n'
  let places = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`
  for (const [index, object] of objects.entries()) {
    // Noted before the object is added, so it is where the object begins: 9 for the first, after
    // the header. Lengths equal bytes only as long as the text is ASCII.
    places += `${String(body.length).padStart(10, '0')} 00000 n \n`
    body += `${index + 1} 0 obj\n${object}\nendobj\n`
  }
  // The table follows the body directly, so the body's length is also the table's offset.
  return `${body}${places}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF`
}

/** A file such as the bank sends, as Base64 text. */
export const STATEMENT = btoa(pdfSaying('Statement for March: nothing was booked.'))
