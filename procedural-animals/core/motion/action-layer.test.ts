/*
 * Drives the layer with stub rules and a bare engine, so that only its own bookkeeping is tested:
 * which action holds, what each promise resolves to and which events are heard. The tests steer it
 * through the airborne flag, which commits a jump, and through pass, which runs frames of 0.1 s.
 */
import { Vector3 } from 'three'
import { beforeEach, expect, test } from 'vitest'
import { ActionLayer } from './action-layer.ts'
import type { ActionPlan, ActionResult } from './actions.ts'

let heard: string[]
let airborne: boolean
let layer: ActionLayer<ActionPlan>
let results: Record<string, ActionResult>

/**
 * With frames of 0.1 s the weight moves by 0.2, so a posture is reached or left in five frames.
 */
const posture = { fadeIn: 0.5, fadeOut: 0.5, apply() {} }
const oneshot = { start() {}, update: ({ t }: { t: number }) => t > 1, apply() {} }

beforeEach(() => {
  heard = []
  results = {}
  airborne = false
  layer = new ActionLayer<ActionPlan>(
    {
      P: {},
      emit: (type, payload) => {
        const { name, reason } = payload as { name?: string; reason?: string }
        heard.push([type, name, reason].filter(Boolean).join(' '))
      },
      // Below 0.5, so a side that nobody chose is −1.
      rand: () => 0.2,
      pos: new Vector3(),
      heading: 0,
    },
    {
      names: [],
      postures: { sit: posture, lie: posture, sleep: posture, death: posture },
      oneshots: { jump: oneshot, eat: oneshot, hit: oneshot, wag: { ...oneshot, overlay: true } },
      tuning: {},
      idle: { w: 0 },
      lying: ['lie', 'sleep'],
      neutral() {},
      committed: ({ name }) => name === 'jump' && airborne,
      standsFirst: (name) => name === 'jump',
      idles: () => false,
      idleRise: 1,
      idleFall: 1,
      applyIdle() {},
      interrupted: () => false,
    },
  )
})

/**
 * Notes a result only once it is settled; an action that still runs has no entry in results.
 */
const play = (name: string, options = {}) =>
  void layer.play(name, options).then((result) => (results[name] = result))

async function pass(seconds: number) {
  for (let time = 0; time < seconds; time += 0.1) {
    layer.update(0.1)
    // Promises that follow one another need several turns.
    for (let turn = 0; turn < 5; turn++) await Promise.resolve()
  }
}

test('sits once, however often it is told to, and stands up again', async () => {
  expect(layer.play('sit')).toBe(layer.play('sit'))
  await pass(0.7)
  expect(layer.posture).toBe('sit')
  play('idle')
  // The published posture changes with the next update, but current() already tells of the request
  // to stand.
  expect([layer.posture, layer.current()]).toEqual(['sit', 'stand'])
  await pass(0.7)
  expect([layer.posture, results]).toEqual(['stand', { idle: 'done' }])
  expect(heard).toEqual(['actionStart sit', 'actionEnd sit', 'actionStart stand', 'actionEnd stand'])
})

test('falls asleep where it lies, on the same side', async () => {
  // Side 1 is not what rand would give, so finding it on the sleeper shows that it was taken over.
  play('lie', { side: 1 })
  await pass(0.3)
  const { w } = layer.postures[0]
  play('sleep')
  expect(layer.postures).toMatchObject([{ name: 'sleep', w, side: 1 }])
  await pass(0.1)
  expect(results).toEqual({ lie: 'interrupted' })
})

test('rises before it jumps, and is not stopped in the air', async () => {
  play('sit')
  await pass(1)
  play('jump')
  // About half of this goes into standing up; the jump starts after that.
  await pass(0.7)
  expect(layer.current()).toBe('jump')
  airborne = true
  for (const name of ['eat', 'lie', 'hit']) play(name)
  layer.stop()
  await pass(0.1)
  // The hit gets past the committed jump and is then ended by stop(). The jump has no entry, since
  // stop() spares it.
  expect(results).toEqual({ sit: 'done', eat: 'refused', lie: 'refused', hit: 'stopped' })
  expect(layer.current()).toBe('jump')
})

test('lets an overlay play beside other actions, which end one another', async () => {
  for (const name of ['eat', 'wag', 'hit']) play(name)
  await pass(2)
  // The hit ends eating, but not the overlay.
  expect(results).toEqual({ eat: 'interrupted', wag: 'done', hit: 'done' })
})

test.each([
  [new Vector3(1, 0, 0), -1],
  [new Vector3(-1, 0, 0), 1],
])('dies away from the blow, and stays dead', async (direction, side) => {
  play('death', { direction })
  expect(layer.postures[0].side).toBe(side)
  for (const name of ['sit', 'eat']) play(name)
  // Neither this nor a stop without a name raises the dead; only naming death does.
  layer.requestStand()
  layer.stop()
  await pass(1)
  expect([layer.posture, results]).toEqual(['dead', { death: 'done', sit: 'refused', eat: 'refused' }])
  layer.stop('death')
  await pass(1)
  expect(layer.posture).toBe('stand')
})

test('leaves nobody waiting when it is cleared', async () => {
  play('sit')
  await pass(1)
  // Sitting doesn't keep it from eating, while the jump waits for the standing up that clear()
  // cuts short.
  for (const name of ['eat', 'stand', 'jump']) play(name)
  layer.clear()
  await pass(0.1)
  expect(results).toEqual({ sit: 'done', eat: 'stopped', stand: 'stopped', jump: 'stopped' })
  await expect(layer.play('eat')).resolves.toBe('stopped')
})

test('names an action that it does not know', async () => {
  await expect(layer.play('fly')).rejects.toThrow('procedural-animals: unknown action "fly"')
})
