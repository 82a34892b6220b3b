import { expect, test } from 'vitest'
import { fireMs, type MiraView } from '#shared/party/views/blind-aim.ts'
import { ANA, BRUNO, CAIO, testMode } from '../../../../../test/party.tsx'
import mira from './index.ts'

/** A step from the rim, and facing it. */
const AIM: MiraView = { phase: 'aim', round: 1, r: 9, me: { x: 0, z: 8, yaw: 0 }, alive: [ANA, BRUNO] }

const open = (leftMs: number, changes?: Partial<MiraView>) =>
  testMode('mira', mira, (now) => ({ endsAt: now + leftMs, mira: { ...AIM, ...changes } }))

test('the spot is reported until it locks, and only watchers get the pose', async () => {
  const game = await open(1000)
  game.look(100)
  game.pose(BRUNO, { x: 1 })
  await game.play(1100)
  const reports = game.sentTo('/mira')
  expect(reports.at(-1)).toEqual({ x: 0, z: 8, yaw: -0.22 })
  expect(game.hud.textContent).toContain('tiroteio 1 · 2 vivos')
  expect(game.hud.textContent).toContain('Travado!')
  expect(game.core.input.locked).toBe(false)

  game.key('KeyS')
  await game.play(600)
  expect([game.sentTo('/mira'), game.mode.walker.pos.z]).toEqual([reports, 8])
  expect(new Set(game.poses.map(({ to }) => String(to)))).toEqual(new Set([CAIO]))
  expect([...game.mode.shooters.actors.keys()]).toEqual([ANA])
})

test.each([
  [10_000, 'Voltou!', { x: 0, z: 8, yaw: 0 }],
  [2500, 'Não deu tempo de voltar', { fell: true }],
])('a fall with %i ms on the clock waits in a pause, then: %s', async (leftMs, banner, lastReport) => {
  const game = await open(leftMs)
  game.key('KeyW')
  await game.play(500)
  game.key('KeyW', false)
  await game.pause(5000)
  await game.play(1500)
  expect(game.banners).toEqual(['Você caiu!'])
  await game.play(1000)
  expect(game.banners).toEqual(['Você caiu!', banner])
  expect(game.sentTo('/mira').at(-1)).toMatchObject(lastReport)
})

test('shots fall one by one, also after a pause, and a robot that was hit stands again in the next round', async () => {
  const shots = [{ by: ANA }, { by: BRUNO, hit: ANA }]
  const spots = { [ANA]: AIM.me!, [BRUNO]: { x: 0, z: 0, yaw: 0 }, [CAIO]: { ...AIM.me!, fell: true } }
  const game = await open(fireMs(shots), { phase: 'fire', spots, shots })
  const { actors } = game.mode.shooters
  await game.play(1000)
  await game.pause(5000)
  await game.play(1400)
  expect([game.banners, [...actors.keys()]]).toEqual([['Errou!'], [ANA, BRUNO]])
  await game.play(2000)
  expect(game.banners.at(-1)).toBe('Você foi atingido!')
  const { root } = actors.get(ANA)!.bot
  expect(root.position.z).toBeGreaterThan(9)

  const rnd = { n: 2, of: 2, wins: {}, extra: 0 }
  await game.view((now) => ({ endsAt: now + 10_000, rnd, mira: { ...AIM, round: 2 } }))
  await game.play(100)
  expect([root.position.z, root.scale.x, root.rotation.x]).toEqual([8, 1, 0])
  expect([game.banners.at(-1), actors.get(BRUNO)!.bot.root.visible]).toEqual(['Rodada 2 de 2', false])
})

test('a watcher sees the living once their poses come, and sends nothing', async () => {
  const game = await open(10_000, { me: undefined, alive: [BRUNO, CAIO] })
  await game.play(16)
  game.pose(BRUNO, { x: 2 })
  await game.play(200)
  const shown = [...game.mode.shooters.actors.values()].filter(({ bot }) => bot.root.visible)
  expect(shown.map(({ id, bot }) => [id, bot.root.position.x])).toEqual([[BRUNO, 2]])
  expect([game.sent, game.poses]).toEqual([[], []])
})
