import { expect, test, vi } from 'vitest'
import { isNew, markNewsSeen } from './news-dot.ts'
import { RELEASE_NOTES } from './release-notes.ts'
import { readRelease } from './versions.ts'

const HOUR = 3_600_000

test('a note is new for two days, or until it was seen', async () => {
  vi.useFakeTimers()
  const note = { id: 'nova', dot: true }
  expect([isNew(undefined), isNew({ id: 'nova' }), isNew(note)]).toEqual([false, false, true])
  vi.advanceTimersByTime(47 * HOUR)
  expect(isNew(note)).toBe(true)
  vi.advanceTimersByTime(2 * HOUR)
  expect(isNew(note)).toBe(false)
  expect(isNew({ id: 'outra', dot: true })).toBe(true)
  await markNewsSeen()
  expect(isNew({ id: RELEASE_NOTES[0]!.id, dot: true })).toBe(false)
})

test('a release is read with its version and its file, or not at all', () => {
  expect(readRelease("files: x\nversion: '1.4.2'\npath: Bramblo Setup 1.4.2.exe\nsha: a")).toEqual({
    version: '1.4.2',
    file: 'Bramblo Setup 1.4.2.exe',
  })
  expect(readRelease('version: 1.4.2')).toBeNull()
})
