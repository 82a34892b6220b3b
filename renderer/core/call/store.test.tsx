import { beforeEach, expect, test, vi } from 'vitest'

const KEY = 'kiv.voice.selfAudio'
const freshCall = async () => (await import('./store.ts')).useCall
beforeEach(() => {
  vi.resetModules()
  localStorage.clear()
})

test.each([
  [null, false, false],
  ['null', false, false],
  ['{"muted":', false, false],
  ['{"muted":"yes","deafened":1}', false, false],
  ['{"muted":true,"deafened":false}', true, false],
  ['{"muted":false,"deafened":true}', true, true],
])('a stored %s starts the call with muted %s, deafened %s', async (stored, muted, deafened) => {
  if (stored) localStorage.setItem(KEY, stored)
  expect((await freshCall()).getState()).toMatchObject({ muted, deafened })
})
