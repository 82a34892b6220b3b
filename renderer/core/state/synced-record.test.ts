/*
 * Checks a record that shows changes at once but saves them one save at a time. Where a save
 * matters, the test makes a change, lets a turn pass so that the save starts, then settles it by
 * hand and compares what was sent with what is shown.
 */
import { expect, test } from 'vitest'
import { syncedRecord } from './synced-record.ts'

interface Settings {
  theme: string
  sounds: { on: boolean; volume: number }
}
const START: Settings = { theme: 'dark', sounds: { on: true, volume: 1 } }

function setUp() {
  // Each save stays open until the test calls done or fail, so the test decides what happens
  // meanwhile.
  const saves: { whole: Settings; done: () => void; fail: () => void }[] = []
  let shown = START
  const record = syncedRecord<Settings>(
    (whole) =>
      new Promise((resolve, reject) => {
        saves.push({ whole, done: () => resolve(whole), fail: () => reject(new Error('recusado')) })
      }),
    (now) => void (shown = now),
    START,
  )
  return { saves, record, shown: () => shown }
}
/**
 * A timer fires after the pending promise steps. A change starts its save through such steps, so
 * right after the call the list is still without it.
 */
const turn = () => new Promise((resolve) => setTimeout(resolve))

test('changes show at once, wait for the running save and go out together', async () => {
  const { saves, record, shown } = setUp()
  const first = record.change({ theme: 'light' })
  await turn()
  // Both changes wait for the same next save, so the volume of 0.5 is never sent.
  void record.change({ sounds: { on: true, volume: 0.5 } })
  const second = record.change({ sounds: { on: true, volume: 0.2 } })
  expect(shown()).toEqual({ theme: 'light', sounds: { on: true, volume: 0.2 } })
  expect(saves).toHaveLength(1)
  saves[0]!.done()
  await first
  await turn()
  expect(saves[1]!.whole).toEqual({ theme: 'light', sounds: { on: true, volume: 0.2 } })
  saves[1]!.done()
  await second
  expect(saves).toHaveLength(2)
})

test('a refused save takes back only what it changed', async () => {
  const { saves, record, shown } = setUp()
  const refused = record.change({ theme: 'light', sounds: { on: false, volume: 1 } })
  await turn()
  // Sounds are already shown as off, so only the volume counts as changed here. That is why the
  // refusal can turn them on again and still leave 0.5.
  const kept = record.change({ sounds: { on: false, volume: 0.5 } })
  saves[0]!.fail()
  await expect(refused).rejects.toThrow('recusado')
  expect(shown()).toEqual({ theme: 'dark', sounds: { on: true, volume: 0.5 } })
  await turn()
  saves[1]!.done()
  await kept
  expect(saves[1]!.whole).toEqual({ theme: 'dark', sounds: { on: true, volume: 0.5 } })
})

test('news from elsewhere come under the changes that are not saved yet', async () => {
  const { saves, record, shown } = setUp()
  const mine = record.change({ theme: 'light' })
  await turn()
  record.confirm({ theme: 'system', sounds: { on: false, volume: 1 } })
  expect(shown()).toEqual({ theme: 'light', sounds: { on: false, volume: 1 } })
  saves[0]!.fail()
  await mine.catch(() => {})
  expect(shown().theme).toBe('system')
})

test('a late answer does not touch the next owner’s record', async () => {
  const { saves, record, shown } = setUp()
  const old = record.change({ theme: 'light' })
  await turn()
  record.reset({ ...START, theme: 'system' })
  // The reset came while this save was open, so its answer of "light" belongs to the former owner
  // and is dropped.
  saves[0]!.done()
  await old
  expect(shown().theme).toBe('system')
})

test('a field that the keeper doesn’t know keeps its first value', () => {
  const { record, shown } = setUp()
  record.confirm({ theme: 'light', sounds: { on: false } } as never)
  expect(shown()).toEqual({ theme: 'light', sounds: { on: false, volume: 1 } })
  record.confirm(undefined)
  expect(shown()).toEqual(START)
})
