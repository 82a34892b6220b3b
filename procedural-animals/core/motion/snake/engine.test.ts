/*
 * Runs whole snakes and checks what shows from outside: where the joints lie, which events are
 * heard and how actions end. Two animals are built once and shared by the tests, while lay sets up
 * a new mover for each case. The engine is steered through its input and play, and tests that wait
 * for a promise advance with runAwaiting.
 */
import { Vector3 } from 'three'
import { describe, expect, test } from 'vitest'
import { movingAnimal } from '../../../../test/animals.ts'
import snake from '../../../species/snake/index.ts'
import { TAU } from '../../scalar.ts'
import { buildInThread } from '../../build/pipeline.ts'
import type { SnakeEngine } from './state.ts'

const build = (variant: string) => buildInThread(snake, { seed: 3, quality: 'crowd', variant })
const corn = build('corn')
const rattlesnake = build('rattlesnake')

function lay(data = corn, options: Parameters<typeof movingAnimal>[2] = {}) {
  const mover = movingAnimal(snake, data, options)
  return { ...mover, engine: mover.engine as SnakeEngine }
}

describe('a snake', () => {
  test.each([0, 2])('draws its whole body over the ground that its head passed, at level %i', (lod) => {
    const { engine, run } = lay(corn, { lod })
    engine.input.speed = engine.gears.slither
    const path: Vector3[] = []
    // Cloned, because the engine keeps writing into the same ground vector.
    const remember = () => void path.push(engine.joints[0].ground.clone())
    run(8, remember)
    engine.input.heading = 1
    run(4, remember)
    // Each joint needs some remembered point of the head's way close by. A body that cut the
    // corner after the change of heading would stray too far.
    for (const [at, { ground }] of engine.joints.entries()) {
      const off = Math.min(...path.map((point) => point.distanceTo(ground)))
      expect(off, `joint ${at}`).toBeLessThan(engine.body.widest / 2)
    }
  })

  test('winds itself up, turn beside or over turn, and lies so until it is told to move', async () => {
    const { engine, runAwaiting } = lay()
    void engine.play('coil')
    await runAwaiting(8)
    expect(engine.state.posture).toBe('coil')
    const middle = new Vector3()
    // The mean of the joints' places serves as the centre of the coil.
    for (const { ground } of engine.joints) middle.addScaledVector(ground, 1 / engine.joints.length)
    for (const joint of engine.joints) {
      expect(joint.ground.distanceTo(middle)).toBeLessThan(0.16 * engine.body.totalLength)
      for (const other of engine.joints) {
        const widths = joint.halfWidth + other.halfWidth
        // Leaves out the joint itself, its neighbours and those nearer the head, so a pair is
        // measured once. The centres include height, which lets a turn lie on top of another.
        if (other.along - joint.along < 4 * widths) continue
        expect(joint.centre.distanceTo(other.centre)).toBeGreaterThan(0.6 * widths)
      }
    }
    engine.input.speed = 0.2
    await runAwaiting(6)
    expect(engine.state).toMatchObject({ posture: 'stand', gait: 'slither' })
  })

  test('goes on winding itself up when it is told to sleep instead of sitting', async () => {
    const { engine, runAwaiting } = lay()
    void engine.play('sit')
    await runAwaiting(1)
    // Asked for while the coil is still being wound.
    const asleep = engine.play('sleep')
    await runAwaiting(7)
    expect(await asleep).toBe('done')
    // The turned angle is not wrapped to a single turn, so its difference between two segments
    // counts windings: 4π would be 2.
    const turns = (engine.segments[0].turned - engine.segments[49].turned) / TAU
    expect(Math.abs(turns)).toBeGreaterThan(2)
  })

  test('bites what it strikes at, and only a viper unfolds its fangs', () => {
    // The expected angles are in radians. The head swings a viper's fangs by up to 1.75, and keeps
    // the others' at 0.
    for (const [data, fangs] of [
      [corn, 0],
      [rattlesnake, 1.7],
    ] as const) {
      const { engine, run, joint, along, heard } = lay(data)
      run(1)
      const target = joint('head').addScaledVector(along('spine0'), -0.1).setY(0.05)
      void engine.play('attack', { target })
      // The largest angle counts, as the fangs fold back once the jaw closes.
      let unfolded = 0
      run(3, () => (unfolded = Math.max(unfolded, engine.skull.fang.x)))
      const bites = heard.filter((event) => event.type === 'attackHit')
      expect(bites).toHaveLength(1)
      expect(bites[0].time).toBeGreaterThan(1.7)
      expect(bites[0].time).toBeLessThan(1.9)
      expect(bites[0].position.distanceTo(target)).toBeLessThan(0.06)
      expect(Math.abs(unfolded - fangs)).toBeLessThan(0.2)
    }
  })

  test('strikes as low out of a raised coil as from the ground, but rises first from where it lies', async () => {
    for (const [posture, first] of [
      ['sit', 'strike'],
      ['lie', 'stand'],
    ]) {
      const { engine, runAwaiting, heard } = lay()
      void engine.play(posture)
      await runAwaiting(8)
      // Emptied in place, so that the first entry belongs to the strike. It is checked before any
      // time has run, so play itself must emit it.
      heard.length = 0
      const struck = engine.play('strike')
      expect(heard[0]).toMatchObject({ type: 'actionStart', name: first })
      await runAwaiting(5)
      expect(await struck).toBe('done')
      const bite = heard.find((event) => event.type === 'attackHit')!
      expect(bite.position.y).toBeLessThan(0.07)
      // Out of a coil it returns to the coil; after lying it stays up.
      expect(engine.state.posture).toBe(posture === 'sit' ? 'sit' : 'stand')
    }
  })

  test('leaves its meal to follow, but finishes it before it goes where it is sent', async () => {
    const { engine, runAwaiting } = lay()
    const eaten = engine.play('eat')
    // A wish for speed alone leaves the meal going and the snake in place. A target to follow ends
    // it, even one at the snake's own position.
    engine.input.speed = 0.2
    await runAwaiting(1)
    expect(engine.state).toMatchObject({ action: 'eat', speed: 0 })
    engine.input.follow = { position: engine.pos.clone() }
    await runAwaiting(1)
    expect(await eaten).toBe('interrupted')
  })
})
