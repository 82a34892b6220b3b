import { expect, test, vi } from 'vitest'

const load = () => import('./quality.ts')

test.each([
  [{ hardwareConcurrency: 4, deviceMemory: 16 }, 'medio'],
  [{ hardwareConcurrency: 8 }, 'alto'],
  [{ hardwareConcurrency: 8, deviceMemory: 4 }, 'medio'],
  [{}, 'medio'],
])('a computer with %o gets the level %s by itself', async (computer, level) => {
  vi.stubGlobal('navigator', computer)
  const { resolveGraphicsQuality } = await load()
  expect(resolveGraphicsQuality('auto')).toBe(level)
})

test.each([
  ['alto', 'alto'],
  ['Alto', 'auto'],
  ['auto', 'auto'],
])('a stored "%s" is read as %s', async (stored, choice) => {
  vi.resetModules()
  localStorage.setItem('kiv.gfx', stored)
  const { useGraphicsQuality } = await load()
  expect(useGraphicsQuality.getState().choice).toBe(choice)
})
