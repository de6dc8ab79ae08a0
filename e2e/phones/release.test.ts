import { spawnSync } from 'node:child_process'
import { bundleCommand } from './bundles'
import { expect, test } from './test'

test('a release build stops unless its settings are named', ({ platform }, { outputDir }) => {
  const { status, stderr } = spawnSync(process.execPath, bundleCommand(platform, outputDir), {
    env: { ...process.env, CONFIG: '' },
    encoding: 'utf8',
  })
  expect(stderr).toContain('A release build needs CONFIG')
  expect(status).not.toBe(0)
})
