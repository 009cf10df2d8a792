import antfu from '@antfu/eslint-config'

const literalCode = 'Literal[value=/^\\d$/]'
const strictCode = {
  selector: [
    `BinaryExpression[operator=/^[!=]==$/] > ${literalCode}`,
    `CallExpression[callee.property.name='includes'] > ${literalCode}`,
    `CallExpression[callee.property.name='includes'] > MemberExpression > ArrayExpression > ${literalCode}`,
  ].join(', '),
  message: 'A server may write this code as a number: compare it with is().',
}

const lookbehind = {
  selector: 'Literal[regex.pattern=/\\(\\?<[=!]/]',
  message: 'iPhones before iOS 16.4 can\'t load a file with a lookbehind, so the app would not start.',
}

/** Forbids what these files import, also with `import()`, which loads the pages of an area. */
function forbidImports(files, path, message) {
  const selector = `[source.value=/${path.replaceAll('/', '\\x2F')}/]`
  return { files: [`src/${files}`], rules: { 'no-restricted-syntax': ['error', strictCode, lookbehind, { selector, message }] } }
}

/** Each of these folders may only import from those before it. */
const layers = ['records', 'shell', 'device', 'ui', 'mobile']

const importRules = [
  ...layers.slice(0, -1).map((layer, index) => forbidImports(`${layer}/**`, `^(\\.\\./)+(${layers.slice(index + 1).join('|')})/`, `"${layer}" must not depend on this folder.`)),
  // The number of steps up that leads to the other areas is the depth of the file.
  ...[1, 2, 3].map(depth => forbidImports(`mobile/${'*/'.repeat(depth)}*`, `^(\\.\\./){${depth}}(?!\\.\\.)`, 'Areas must not import from each other: shared code belongs in "ui" or "records".')),
]

export default antfu({
  vue: {
    overrides: {
      // Pickers write into the record that they were given.
      'vue/no-mutating-props': 'off',
      // Pages have names in camel case, such as transDriverController.
      'vue/component-definition-name-casing': 'off',
      // A screen's parameters are its props.
      'vue/prop-name-casing': 'off',
      'vue/no-restricted-syntax': ['error', strictCode, lookbehind],
      // Texts from the servers must not run scripts.
      'vue/no-v-html': ['error', { ignorePattern: '^sanitized$' }],
    },
  },
  rules: {
    'no-alert': 'off',
    // Files are read from top to bottom: functions stand below the code that uses them.
    'no-use-before-define': 'off',
    'ts/no-use-before-define': ['error', { functions: false, classes: false, variables: false }],
    'no-console': ['error', { allow: ['warn', 'error'] }],
  },
}, {
  files: ['src/**'],
  rules: {
    'no-restricted-syntax': ['error', strictCode, lookbehind],
    // The app works on web views from version 85 on, and on iPhones from iOS 15 on.
    'no-restricted-globals': ['error', 'structuredClone'],
    'no-restricted-properties': ['error', { object: 'AbortSignal', property: 'timeout' }, { object: 'AbortSignal', property: 'any' }],
  },
}, {
  files: ['scripts/**', 'server/**'],
  rules: { 'no-console': 'off', 'antfu/no-top-level-await': 'off' },
}, {
  files: ['tests/**'],
  languageOptions: { parserOptions: { projectService: true } },
  // An `expect` without its `await` never fails.
  rules: { 'ts/no-floating-promises': 'error' },
}, ...importRules)
