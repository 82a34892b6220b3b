/*
 * Plays the hot potato mode through a test harness and checks what the user would notice: banners,
 * HUD text, requests sent, pointer lock and where the walker stands. Most tests call `open`, which
 * starts a round with Ana as the user and holder, then send mouse events, time or new views. The
 * last one needs no mode: it builds the playroom and asks the sight functions directly.
 */
import { Ray, Vector3 } from 'three'
import { expect, test } from 'vitest'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import type { PotView } from '#shared/party/views/potato.ts'
import { render } from '../../../../../test/dom.tsx'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { ANA, BRUNO, CAIO, testMode } from '../../../../../test/party.tsx'
import { usePartyHud } from '../../hud/store.ts'
import batata from './index.ts'
import { buildPlayroom } from './playroom/playroom.ts'
import { findTarget, inSight } from './sight.ts'

/**
 * The base for every view here; tests spread it and change single fields. An id missing from
 * `spawns` is out of the round.
 */
const POT: PotView = {
  phase: 'play',
  round: 1,
  spawns: { [ANA]: 0, [BRUNO]: 1, [CAIO]: 2 },
  holder: ANA,
  from: null,
  since: null,
  held: 0,
  peek: null,
  fly: null,
  burns: {},
}

/** Ana has just got the potato, and looks at Bruno three metres away. */
async function open(changes?: Partial<PotView>) {
  // `since` comes from the harness, and `changes` is spread last so that a test can override it
  // too.
  const game = await testMode('batata', batata, (since) => ({ pot: { ...POT, since, ...changes } }))
  await game.play(16)
  game.pose(BRUNO, { z: 10 })
  // One whole press. The 32 ms after the release give the mode time to handle it before the test
  // looks.
  async function aimFor(ms: number): Promise<void> {
    game.mouse('down')
    await game.play(ms)
    game.mouse('up')
    await game.play(32)
  }
  return { ...game, aimFor }
}

// Having Bruno as `from` makes him the one who threw it, so the longer wait for a throw straight
// back applies.
test('a throw waits for the hold and for the way back, goes once, and again after a refusal', async () => {
  const game = await open({ from: BRUNO })
  // Removes itself before it throws, so only the first request is refused.
  game.answers['/pot'] = () => {
    delete game.answers['/pot']
    throw new Error('Longe demais')
  }
  // 300 ms is too short for any throw; the next 800 ms satisfy the hold but not the way back. Each
  // release gives its own banner and sends nothing.
  await game.aimFor(300)
  await game.aimFor(800)
  expect(game.banners.slice(-2)).toEqual(['Segura mais um pouquinho!', 'Espere o anel encher para devolver!'])
  expect(game.sent).toEqual([])
  // The first press sends the throw that is refused, the second sends it again, and the third must
  // add nothing. Presses of 100 ms suffice because the waits do not start anew with each press.
  for (const ms of [1000, 100, 100]) await game.aimFor(ms)
  expect(game.sentTo('/pot')).toEqual(Array(2).fill({ to: BRUNO, d: 3 }))
})

// Each new round asks for the pointer lock again, which must not take the mouse from an open
// dialog.
test('a new round leaves the mouse to the dialog that was opened over the last one', async () => {
  const game = await open()
  await render(<Modal label="Clipe" onClose={() => {}} />)
  await game.play(16)
  await game.view({ pot: { ...POT, phase: 'ready', round: 2 } })
  expect([game.banners.at(-1), document.pointerLockElement]).toEqual(['Rodada 2 de 1', null])
})

test('neither a pause nor a lost pointer lock throws the potato', async () => {
  const game = await open()
  // Both interruptions run in one game, so the second pass also proves that aiming works again
  // after a pause. The HUD text is checked first, to be sure that a release at that moment would
  // have thrown.
  for (const interrupt of [() => game.pause(500), async () => document.exitPointerLock()]) {
    game.mouse('down')
    await game.play(800)
    expect(game.hud.textContent).toContain('Solte para jogar em bruno!')
    await interrupt()
    game.mouse('up')
    await game.play(100)
  }
  expect(game.sent).toEqual([])
})

// Ana leaves `spawns` after the explosion, so she watches Bruno, charred. In round 2 she is back
// at spawn 2, whose x is 14, and Bruno, now missing from `spawns`, has no robot.
test('who burns watches the rest of the round, and plays whole again in the next', async () => {
  const game = await open({ phase: 'boom', burned: ANA })
  const state = () => [game.mode.robots.get(ANA)!.bot.charred, usePartyHud.getState().spec]
  await game.view({ pot: { ...POT, holder: CAIO, spawns: { [BRUNO]: 1, [CAIO]: 2 } } })
  await game.play(100)
  expect(state()).toEqual([true, BRUNO])
  await game.view({
    pot: { ...POT, phase: 'ready', round: 2, holder: null, spawns: { [ANA]: 2, [CAIO]: 0 } },
  })
  await game.play(100)
  expect(state()).toEqual([false, null])
  expect([game.mode.walker.feet.x, game.mode.robots.get(BRUNO)]).toEqual([14, undefined])
})

test('both ramps and the ramp of the north-east platform can be walked up', async () => {
  const game = await open()
  game.key('KeyW')
  // Each row is a start, the direction to walk in and the height to reach; one decimal of
  // precision allows an error of less than 0.05.
  for (const [x, z, yaw, top] of [
    [0, 11, Math.PI, 2.49],
    [0, -11, 0, 2.49],
    [11, 0.5, Math.PI, 3],
  ]) {
    game.mode.walker.place({ x, z, yaw }, 0)
    await game.play(2000)
    expect(game.mode.walker.feet.y).toBeCloseTo(top, 1)
  }
})

// Seeing and targeting are separate questions: a name may show over a low wall that still blocks
// the throw.
test('a bush hides a name and stops no throw; a wall does both, a low one only for who crouches', () => {
  drawBlind()
  const map = buildPlayroom(false)
  // The columns are the eye's x and z, the other's x and z, how far the other crouches, and
  // whether they are seen and can be targeted. The last pair is 12.5 apart in the open: seen, but
  // out of reach.
  const cases = [
    ['in the open', [3, 12], [3, 10.5], 0, true, true],
    ['behind a bush', [4, 10.5], [4, 5], 0, false, true],
    ['out of a bush', [4.7, 7.5], [9, 8], 0, true, true],
    ['behind the maze', [-9, -4], [-9, -10], 0, false, false],
    ['over the low wall', [-12, 17], [-12, 11], 0, true, false],
    ['crouching behind it', [-12, 17], [-12, 11], 1, false, false],
    ['too far', [-8, 17], [4.5, 17], 0, true, false],
  ] as const
  for (const [name, from, to, crouch, isSeen, isTarget] of cases) {
    const eye = new Vector3(from[0], 1.42, from[1])
    const other = { feet: new Vector3(to[0], 0, to[1]), crouch }
    // The gaze goes to 1 above the other's feet even when they crouch, so a miss comes from the
    // map or the distance and not from bad aim.
    const gaze = new Ray(eye).lookAt(other.feet.clone().setY(1))
    expect([inSight(map, eye, other), findTarget(map, gaze, [other]) === other], name).toEqual([
      isSeen,
      isTarget,
    ])
  }
})
