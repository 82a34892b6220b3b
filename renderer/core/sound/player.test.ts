/*
 * Checks the player with a fake context and a renderer that returns one silent sample, so what
 * counts is which sources start and stop, and when. By default `open` preloads the cues, which
 * makes a play start its source within the call. Tests that pass false for `ready` cover the time
 * while a cue is still being rendered.
 */
import { expect, test, vi } from 'vitest'
import { FakeAudioContext } from '../../../test/fake-audio.ts'
import { createCuePlayer, type CuePlayerOptions } from './player.ts'

/**
 * One timer turn, enough for the pending promises of the stub renderer to settle.
 */
const soon = () => new Promise((resolve) => setTimeout(resolve))
const silence = async (_pack: string, _cue: string, sampleRate: number) => {
  const samples = new Float32Array(1)
  return { sampleRate, duration: 0, left: samples, right: samples, peak: 0 }
}

/** A player whose cues are rendered, unless told otherwise. */
async function open(options: CuePlayerOptions = {}, ready = true) {
  // Options come last in the spread, so a test can bring its own `render`. `started` is the
  // context's own array and keeps growing.
  const context = new FakeAudioContext()
  const player = createCuePlayer({ context: context as unknown as AudioContext, render: silence, ...options })
  if (ready) await player.preload()
  return { context, player, started: context.started }
}

test('a voice too many takes the place of the oldest that does not loop', async () => {
  const { player, started } = await open({ maxVoices: 3 })
  player.play('loading')
  for (let i = 0; i < 4; i++) player.play('press', { retrigger: 'overlap' })
  // The loop and two presses fill the three places. The third press stops the first, the fourth
  // stops the second, and the loop stays; both late ones wait 0.018 s after the fake clock's 1.
  expect(started.map((source) => source.stopAt !== null)).toEqual([false, true, true, false, false])
  expect(started.map((source) => source.startAt)).toEqual([0, 0, 0, 1.018, 1.018])
})

test('in its cooldown a cue gives the running sound, or nothing once that has ended', async () => {
  const { player, started } = await open()
  const clock = vi.spyOn(performance, 'now').mockReturnValue(1000)
  const first = player.play('hover')
  // 59 ms after the start is inside the cooldown of 60 ms; at 1060 it is over.
  clock.mockReturnValue(1059)
  expect(player.play('hover')).toBe(first)
  started[0]!.end()
  expect(player.play('hover')).toBeNull()
  clock.mockReturnValue(1060)
  expect(player.play('hover')).not.toBeNull()
  expect(started).toHaveLength(2)
})

test('a repeated cue starts again, a loop goes on, and overlapping plays leave each other alone', async () => {
  const { player, started } = await open()
  expect(player.play('loading')).toBe(player.play('loading'))
  for (let i = 0; i < 3; i++) player.play('info', { retrigger: 'overlap' })
  player.play('info')
  player.play('info')
  // The first plain `info` finds no earlier one to stop, since overlapping plays aren't
  // remembered; the second stops the first, at index 4.
  expect(started.map((source) => source.stopAt !== null)).toEqual([false, false, false, false, true, false])
})

test('another pack takes over a loop without a gap, and lets other cues end', async () => {
  const { player, started } = await open()
  const loop = player.play('loading')!
  player.play('complete')
  player.setPack('zen')
  expect(started[0]!.stopAt).toBeNull()
  await soon()
  expect(started.map((source) => source.stopAt !== null)).toEqual([true, false, false])
  // The replaced source ending must not end the loop, which now sounds through the third source.
  started[0]!.end()
  loop.stop()
  expect(started[2]!.stopAt).not.toBeNull()
  started[2]!.end()
  await loop.ended
})

test('a cue sounds as soon as it is rendered, unless it was stopped before', async () => {
  const { player, started } = await open({}, false)
  player.play('send')
  const stopped = player.play('error')!
  expect(started).toHaveLength(0)
  stopped.stop()
  await stopped.ended
  await soon()
  expect(started).toHaveLength(1)
})

test('a cue that could not be rendered ends, and is tried again the next time', async () => {
  const render = vi.fn(silence).mockRejectedValueOnce(new Error('out of memory'))
  const { player, started } = await open({ render }, false)
  await player.play('send')!.ended
  player.play('send')
  await soon()
  expect(started).toHaveLength(1)
})

test('preferences are kept, and invalid ones are ignored field by field', async () => {
  // The unknown pack and the text for `enabled` give way to the defaults; the volume of 3 is
  // clamped to 1.
  const kept = new Map([['uisfx:preferences', '{"pack":"nope","volume":3,"enabled":"yes"}']])
  const storage = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => void kept.set(key, text),
  }
  const { player } = await open({ preferences: { storage } }, false)
  expect([player.getPack(), player.getVolume(), player.isEnabled()]).toEqual(['minimal', 1, true])
  player.setPack('glass')
  player.setVolume(NaN)
  player.setEnabled(false)
  expect(player.play('press')).toBeNull()
  const next = await open({ preferences: { storage } }, false)
  expect([next.player.getPack(), next.player.getVolume(), next.player.isEnabled()]).toEqual([
    'glass',
    1,
    false,
  ])
})
