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
})
