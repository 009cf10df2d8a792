import antfu from '@antfu/eslint-config'

export default antfu({
  vue: {
    overrides: {
      // Pickers write into the record that they were given.
      'vue/no-mutating-props': 'off',
    },
  },
  rules: {
    'no-alert': 'off',
    'no-console': ['error', { allow: ['warn', 'error'] }],
  },
}, {
  files: ['scripts/**', 'server/**'],
  rules: { 'no-console': 'off' },
})
