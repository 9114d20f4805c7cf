/** The phone's own words, in English, Arabic and Spanish. */
const TEXTS = {
  cancel: ['Cancel', 'إلغاء', 'Cancelar'],
  close: ['Close', 'إغلاق', 'Cerrar'],
  fail: ['Simulate a failure', 'محاكاة عطل', 'Simular un fallo'],
  failed: ['The phone could not do this.', 'تعذّر على الهاتف تنفيذ ذلك.', 'El teléfono no ha podido hacerlo.'],

  camera: ['Camera', 'الكاميرا', 'Cámara'],
  shutter: ['Take the picture', 'التقاط الصورة', 'Hacer la foto'],
  choose: ['Choose a picture', 'اختيار صورة', 'Elegir una imagen'],
  cameraStarts: ['The camera is starting…', 'جارٍ تشغيل الكاميرا…', 'La cámara se está iniciando…'],
  noCamera: [
    'No camera can be used. Choose a picture instead.',
    'لا يمكن استخدام الكاميرا. اختر صورة بدلًا من ذلك.',
    'No se puede usar la cámara. Elija una imagen.',
  ],
  noPicture: ['This file is not a picture.', 'هذا الملف ليس صورة.', 'Este archivo no es una imagen.'],
  front: ['Front', 'الوجه الأمامي', 'Anverso'],
  back: ['Back', 'الوجه الخلفي', 'Reverso'],
  gallery: ['Photos', 'الصور', 'Fotos'],
  fromFiles: [
    'The pictures among your files are this phone’s photos.',
    'الصور الموجودة في ملفاتك هي صور هذا الهاتف.',
    'Las imágenes de sus archivos son las fotos de este teléfono.',
  ],
  tooSmall: [
    'The photo must have at least {} KB.',
    'يجب ألا يقل حجم الصورة عن {} كيلوبايت.',
    'La foto debe tener al menos {} KB.',
  ],
  tooLarge: [
    'The photo may have at most {} KB.',
    'يجب ألا يزيد حجم الصورة على {} كيلوبايت.',
    'La foto puede tener como máximo {} KB.',
  ],
  wrongFormat: [
    'The photo must be of the kind {}.',
    'يجب أن تكون الصورة بصيغة {}.',
    'La foto debe tener el formato {}.',
  ],
  scanner: ['Scan a QR code', 'مسح رمز QR', 'Escanear un código QR'],
  noCode: [
    'There is no QR code in this picture.',
    'لا يوجد رمز QR في هذه الصورة.',
    'No hay ningún código QR en esta imagen.',
  ],
  fixedAmount: ['A shop’s bill', 'فاتورة متجر', 'La cuenta de una tienda'],
  openAmount: ['A shop, any amount', 'متجر، أي مبلغ', 'Una tienda, cualquier importe'],
  tip: ['A tea house', 'مقهى شاي', 'Una casa de té'],
  cutShort: ['A damaged code', 'رمز تالف', 'Un código dañado'],
  bill: ['A power bill', 'فاتورة كهرباء', 'Un recibo de la luz'],

  contacts: ['Choose a contact', 'اختيار جهة اتصال', 'Elegir un contacto'],
  noName: ['No name', 'بلا اسم', 'Sin nombre'],
  noNumber: ['No number', 'بلا رقم', 'Sin número'],
  share: ['Share', 'مشاركة', 'Compartir'],
  copy: ['Copy', 'نسخ', 'Copiar'],
  send: ['Send with an app', 'إرسال عبر تطبيق', 'Enviar con una app'],
  save: ['Save', 'حفظ', 'Guardar'],

  billsOf: ['Bills of {}', 'فواتير {}', 'Facturas de {}'],
  noBills: ['There is no bill to pay.', 'لا توجد فواتير للدفع.', 'No hay facturas por pagar.'],
  payAgain: ['Pay again', 'الدفع مرة أخرى', 'Pagar de nuevo'],
  billPaid: ['The bill is paid', 'تم دفع الفاتورة', 'La factura está pagada'],
  billWaits: ['The bill waits for approval', 'الفاتورة بانتظار الموافقة', 'La factura espera aprobación'],
  fromAccount: ['From account', 'من الحساب', 'Desde la cuenta'],
  reference: ['Reference', 'الرقم المرجعي', 'Referencia'],

  fingerprint: ['Fingerprint', 'بصمة الإصبع', 'Huella digital'],
  touch: ['Touch the sensor', 'المس المستشعر', 'Toque el sensor'],
  wrongFinger: ['Use a wrong finger', 'استخدام إصبع خاطئ', 'Usar otro dedo'],
  notRecognised: [
    'Not recognised. Tries left: {}',
    'لم يتم التعرّف على البصمة. المحاولات المتبقية: {}',
    'No reconocida. Intentos restantes: {}',
  ],
  notEnrolled: [
    'No fingerprint is enrolled on this phone.',
    'لا توجد بصمة مسجّلة على هذا الهاتف.',
    'No hay ninguna huella registrada en este teléfono.',
  ],

  messages: ['Messages of the bank', 'رسائل البنك', 'Mensajes del banco'],
  arrives: ['Receive it', 'استلامها', 'Recibirlo'],
  isOpened: ['Receive and open it', 'استلامها وفتحها', 'Recibirlo y abrirlo'],
  isInFront: ['Show it over the app', 'إظهارها فوق التطبيق', 'Mostrarlo sobre la app'],
} satisfies Record<string, [string, string, string]>

/**
 * Has the keys of `TEXTS`, but one string for each instead of three. A new entry there is
 * available here at once, and a misspelt name fails to compile.
 */
export type Texts = Record<keyof typeof TEXTS, string>

/** The phone speaks the language of the app, unless a service is told another. */
export function texts(locale?: string | null): Texts {
  // `||` lets null, undefined and an empty string alike fall back to the language of the page. Two
  // letters are enough to drop a region: "ar-EG" becomes "ar". Case counts, so "AR" is not found
  // below and gets English.
  const language = (locale || document.documentElement.lang).slice(0, 2)
  // The order of this list must be that of the words in each entry of `TEXTS`. "es" gives 2, the
  // third word. An unknown language such as "fr", or a page without one, gives -1, which
  // `Math.max` raises to 0, English. A further language needs a place here, a word in each entry
  // and a longer tuple in the `satisfies` clause.
  const column = Math.max(['en', 'ar', 'es'].indexOf(language), 0)
  // Picks one word from each entry: with column 2, `cancel` becomes "Cancelar". The object is
  // built anew at each call, so a change of the page's language shows at the next call, while an
  // object fetched earlier keeps its words. The cast is needed because `Object.fromEntries`
  // forgets the names of the keys.
  return Object.fromEntries(Object.entries(TEXTS).map(([name, words]) => [name, words[column]])) as Texts
}

/**
 * Fills the first `{}` and no later one, so a text can carry a single value: "Bills of {}" with
 * "Ann" gives "Bills of Ann". A text without the mark comes back unchanged. Null would be shown as
 * the word "null".
 */
export const withValue = (text: string, value: unknown) => text.replace('{}', String(value))
