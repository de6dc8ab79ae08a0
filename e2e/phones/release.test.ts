import { spawnSync } from 'node:child_process'
import { expect, test } from '@playwright/test'
import { bundleCommand, type Platform } from './bundles'

test('a release build stops unless its settings are named', () => {
  const { project, outputDir } = test.info()
  const { status, stderr } = spawnSync(
    process.execPath,
    bundleCommand(project.name as Platform, outputDir),
    { env: { ...process.env, CONFIG: '' }, encoding: 'utf8' }
  )
  expect(stderr).toContain('A release build needs CONFIG')
  expect(status).not.toBe(0)
})
