/*
 * Sets the lint rules for scripts and Vue files. Beside the shared presets, two lists of syntax
 * selectors hold the project's own rules: one keeps raw markup away from the page, the other keeps
 * casts and derived types from vouching for a reply. Entries apply in order to the files that they
 * match, so a later one can override an earlier one.
 */
import vue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'

const USE_THE_CLEANER = 'Markup gets on screen through cleanMarkup or SafeMarkup.vue only.'
/**
 * Tested against identifiers and string literals alike, so both element.innerHTML and
 * element['innerHTML'] are reported.
 */
const MARKUP_SINKS =
  '/^(innerHTML|outerHTML|srcdoc|insertAdjacentHTML|setHTMLUnsafe|parseHTMLUnsafe|createContextualFragment|DOMParser)$/'
const unclean = [
  `Identifier[name=${MARKUP_SINKS}]`,
  `Literal[value=${MARKUP_SINKS}]`,
  'MemberExpression[object.name="document"][property.name=/^write(ln)?$/]',
  ':matches(ImportDeclaration, ImportExpression, ExportNamedDeclaration, ExportAllDeclaration)[source.value=/^dompurify/]',
].map(selector => ({ selector, message: USE_THE_CLEANER }))
/**
 * Attributes in a template are nodes of the Vue parser, which the selectors for scripts don't
 * match. The optional hyphen catches inner-html too.
 */
const uncleanAttribute = {
  selector: 'VIdentifier[name=/^(inner-?html|outer-?html|srcdoc)$/i]',
  message: USE_THE_CLEANER,
}

// The compiler believes whatever it is told about a reply. `firstOf` and `read` make it true.
const unread = [
  'TSInterfaceHeritage[expression.name=/^(ResponseRecord|EngineReply)$/]',
  'TSIntersectionType > TSTypeReference[typeName.name=/^(ResponseRecord|EngineReply)$/]',
  'TSAsExpression > .expression[name=/^(records?|reply)$/]',
  'TSAsExpression > .expression[object.name=/^(records?|reply)$/]',
  'TSAsExpression Identifier[name=/^(responsesList|successResponse|errorResponse|invocationResult)$/]',
].map(selector => ({ selector, message: 'Read a reply into a blank: see utils/connection/blanks.ts.' }))

/**
 * Options of a rule are replaced by a later entry, not merged. That is why the last entry repeats
 * unclean beside unread: with unread alone, scripts in viewModels, navigation, components and
 * extensions would lose the ban on markup sinks.
 */
export default tseslint.config(
  { ignores: ['dist/', 'dist-*/', 'node_modules/'] },
  tseslint.configs.recommended,
  vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: tseslint.parser } },
  },
  {
    // Interfaces that others fill.
    files: [
      'src/globalProperties.d.ts',
      'src/navigation/Feature.ts',
      'src/navigation/features.ts',
      '**/extensions/navigation/*/feature.ts',
      'simulator/bank/adapters.ts',
    ],
    rules: {
      '@typescript-eslint/no-empty-object-type': 'off',
      '@typescript-eslint/no-unsafe-declaration-merging': 'off',
    },
  },
  {
    rules: {
      'no-eval': 'error',
      'no-implied-eval': 'error',
      'no-new-func': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      // Page files carry the names that the pages document gives them.
      'vue/no-undef-components': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts', 'src/utils/documents/purify.ts'],
    rules: {
      'no-restricted-syntax': ['error', ...unclean],
      'vue/no-restricted-syntax': ['error', ...unclean, uncleanAttribute],
    },
  },
  {
    files: ['src/{viewModels,navigation,components,extensions}/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    rules: { 'no-restricted-syntax': ['error', ...unclean, ...unread] },
  },
)
