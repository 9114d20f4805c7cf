import type { CSSOptions } from 'vite'

/**
 * The oldest web views that the app runs in: Android's, and that of iOS. Scripts and styles are written for them, and the
 * README names them.
 */
export const OLDEST_WEB_VIEWS = ['chrome105', 'safari15.5']

/** Some know a unit later than others: the height of the window without the browser's own bars. */
export const olderUnits: CSSOptions['postcss'] = {
  plugins: [
    {
      postcssPlugin: 'older-units',
      OnceExit(sheet) {
        sheet.walkDecls(rule => {
          if (rule.value.includes('dvh')) rule.cloneBefore({ value: rule.value.replaceAll('dvh', 'vh') })
        })
      },
    },
  ],
}
