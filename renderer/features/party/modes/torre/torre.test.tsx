import { expect, test, vi } from 'vitest'
import { towerCourse } from '#shared/party/levels/tower.ts'
import { TOWER_ITEMS, type TowerItemId } from '#shared/party/tower-rules.ts'
import type { TowerMark, TowerView } from '#shared/party/views/tower.ts'
import { ANA, BRUNO, CAIO, testMode } from '../../../../../test/party.tsx'
import { usePartyHud } from '../../hud/store.ts'
import torre from './index.ts'

const TOWER: TowerView = {
  seed: 1,
  spawns: { [ANA]: 0, [BRUNO]: 4 },
  round: 1,
  rounds: 2,
  phase: 'play',
  startAt: 0,
  boxes: [],
  marks: [],
  held: {},
  conf: {},
  shield: {},
  on: {},
  score: {},
}
/** Open grass, with the island's edge 4 m toward +x. */
const LAWN = { x: 20, y: 0, z: 0 }
const holding = (k: TowerItemId) => ({ held: { [ANA]: { k, n: TOWER_ITEMS[k].uses } } })
const mark = (id: string, k: TowerMark['k'], more?: Partial<TowerMark>) => ({
  id,
  k,
  by: BRUNO,
  ...LAWN,
  ...more,
})

/** Ana stands on the lawn and looks along +z. */
async function open(first: Partial<TowerView> = {}) {
  let tower = { ...TOWER, ...first }
  const game = await testMode('torre', torre, { tower })
  const { walker, ctx } = game.mode.arena
  async function standAt({ x, y, z }: typeof LAWN): Promise<void> {
    walker.teleport(x, y, z)
    await game.play(100)
  }
  walker.yaw = 0
  await standAt(LAWN)
  return {
    ...game,
    walker,
    standAt,
    now: ctx.serverNow,
    show: (changes: Partial<TowerView>) => game.view({ tower: (tower = { ...tower, ...changes }) }),
    async click(): Promise<void> {
      game.mouse('down')
      game.mouse('up')
      await game.play(16)
    },
  }
}

test('keys count only in play; the top is reported; a fall and a new round lead back to the spawn', async () => {
  const game = await open({ phase: 'ready' })
  const { x, z } = towerCourse(1).spawns[0]
  const isAtSpawn = () => Math.hypot(game.walker.feet.x - x, game.walker.feet.z - z) < 0.01
  game.key('KeyW')
  await game.play(300)
  expect(game.walker.feet.z).toBeCloseTo(0)
  await game.show({ phase: 'play' })
  await game.play(300)
  game.key('KeyW', false)
  expect(game.poses.at(-1)!.z).toBeGreaterThan(1)
  await game.standAt({ x: 30, y: -13.9, z: 0 })
  expect(isAtSpawn()).toBe(true)
  await game.standAt({ x: 1, y: 3, z: 0 })
  expect(Math.hypot(game.walker.feet.x, game.walker.feet.z)).toBeCloseTo(5.6)
  await game.standAt({ x: 1, y: 14.1, z: 1 })
  await game.play(300)
  expect(game.sentTo('/tower/me').at(-1)).toEqual({ x: 1, y: 14, z: 1, top: true })
  await game.show({ round: 2, phase: 'ready' })
  expect(isAtSpawn()).toBe(true)
  expect(game.banners).toEqual(['Topo da Torre · rodada 1 de 2', 'JÁ!', 'Caiu da ilha!', 'Rodada 2 de 2'])
})

test('the tunnel can be walked through', async () => {
  const game = await open()
  await game.standAt({ x: 5, y: 6.35, z: 0 })
  game.walker.yaw = -Math.PI / 2
  game.key('KeyW')
  await game.play(1600)
  expect(game.walker.feet.x).toBeLessThan(-4.5)
  expect(game.walker.feet.y).toBeCloseTo(6.3, 1)
})

test('a watcher sends nothing, follows a player and has no item slot', async () => {
  const game = await open({ spawns: { [BRUNO]: 0, [CAIO]: 1 } })
  expect([game.sent, game.poses, usePartyHud.getState().spec]).toEqual([[], [], BRUNO])
  expect(game.hud.textContent).not.toContain('Mão vazia')
})

test('a refused box is asked for again; a dropped one only after stepping out and in', async () => {
  const game = await open({ boxes: [{ id: '1', ...LAWN }] })
  game.answers['/tower/pick'] = () => ({ ok: true })
  await game.play(1000)
  expect(game.sentTo('/tower/pick').map(({ id }) => id)).toEqual(['1', '1'])
  await game.show({ boxes: [{ id: '2', ...LAWN, d: true }] })
  await game.play(500)
  expect(game.sentTo('/tower/pick')).toHaveLength(2)
  await game.standAt({ ...LAWN, z: 2 })
  await game.standAt(LAWN)
  expect(game.sentTo('/tower/pick').at(-1).id).toBe('2')
})

test('an own peel waits, a trampoline throws at once, and a portal takes who steps in', async () => {
  const game = await open({ marks: [mark('1', 'banana', { by: ANA })] })
  await game.play(1200)
  expect(game.sentTo('/tower/step')).toEqual([])
  await game.play(400)
  expect(game.sentTo('/tower/step')).toEqual([{ id: '1' }])

  const ends = [
    mark('2', 'portal', { by: ANA, pair: '3' }),
    mark('3', 'portal', { by: ANA, pair: '2', x: 0, y: 14 }),
  ]
  await game.show({ marks: ends })
  await game.play(1500)
  expect(game.walker.feet.x).toBeCloseTo(LAWN.x)
  await game.standAt({ ...LAWN, z: 2 })
  await game.standAt(LAWN)
  await game.play(200)
  expect(game.poses.at(-1)).toMatchObject({ x: 0, y: 14, z: 1.3 })

  await game.show({ marks: [mark('4', 'trampolim')] })
  await game.standAt(LAWN)
  expect(game.walker.vel.y).toBeGreaterThan(15)
  expect(game.sentTo('/tower/bounce')).toEqual([{ id: '4' }])
})

test.each([
  [ANA, false, 14],
  [BRUNO, true, 1.4],
])('smoke of %s: veil %s, sight %f m', async (by, smoke, far) => {
  const game = await open({ marks: [mark('1', 'fumaca', { by })] })
  expect(usePartyHud.getState().smoke).toBe(smoke)
  expect(game.mode.scene.fog).toMatchObject({ far: expect.closeTo(far) })
})

test('clicks punch and shoot whom they face, no faster than allowed', async () => {
  const game = await open()
  game.pose(BRUNO, { ...LAWN, z: 2 })
  await game.play(200)
  await game.click()
  await game.click()
  expect(game.sentTo('/tower/punch')).toEqual([{ to: BRUNO, dx: 0, dz: 1 }])
  await game.show(holding('pistola'))
  // Level, and so at the face.
  game.walker.pitch = 0
  await game.play(16)
  await game.click()
  await game.click()
  game.look(200)
  await game.play(500)
  await game.click()
  expect(game.sentTo('/tower/use').map(({ to }) => to)).toEqual([BRUNO, undefined])
})

test('a peel needs free ground within reach', async () => {
  const game = await open(holding('banana'))
  await game.click()
  await game.show({ marks: [mark('1', 'banana', { z: 1.5 })] })
  await game.click()
  game.walker.yaw = Math.PI / 2
  await game.standAt({ ...LAWN, x: 23.5 })
  await game.click()
  expect(game.sentTo('/tower/use')).toEqual([{ k: 'banana', ...LAWN, z: 1.5 }])
  expect(game.banners.slice(-2)).toEqual(['Tem alguém (ou alguma coisa) aí', 'Mire no chão mais perto'])
})

test('smoke flies at the release, not too near, and not when the pointer was lost', async () => {
  const game = await open(holding('fumaca'))
  game.walker.pitch = -1.4
  game.mouse('down')
  await game.play(300)
  expect(game.sentTo('/tower/use')).toEqual([])
  game.mouse('up')
  await game.play(16)
  game.mouse('down')
  await game.play(300)
  document.exitPointerLock()
  await game.play(16)
  expect(game.sentTo('/tower/use')).toEqual([{ k: 'fumaca', ...LAWN, z: 2.5 }])
})

test('an anvil waits in a pause and then hits, unless a shield is up', async () => {
  const game = await open()
  const rain = () => game.fx({ k: 'bigorna', by: BRUNO, drops: [{ x: 21, z: 0, at: game.now() + 1000 }] })
  await game.show({ shield: { [ANA]: game.now() + 1500 } })
  await rain()
  await game.play(1100)
  await rain()
  await game.pause(3000)
  await game.play(900)
  expect(game.walker.speed).toBeCloseTo(0)
  expect(game.banners).not.toContain('BIGORNADA!')
  await game.play(120)
  expect(game.walker.vel.x).toBeLessThan(-30)
  expect(game.banners.at(-1)).toBe('BIGORNADA!')
})

test('a blow throws back; confusion turns keys and mouse round, and walks off alone', async () => {
  const game = await open()
  await game.fx({ k: 'soco', by: BRUNO, to: ANA, dx: 0, dz: 1, b: true })
  await game.fx({ k: 'soco', by: BRUNO, to: ANA, dx: -1, dz: 0 })
  expect(game.walker.vel.toArray()).toEqual([expect.closeTo(-9), expect.closeTo(6.3), expect.closeTo(0)])
  await game.play(600)
  await game.standAt(LAWN)
  await game.show({ conf: { [ANA]: game.now() + 6000 } })
  game.look(10)
  game.key('KeyW')
  await game.play(200)
  game.key('KeyW', false)
  expect(game.walker.yaw).toBeGreaterThan(0)
  expect(game.walker.feet.z).toBeLessThan(0)
  await game.play(1900)
  expect(game.walker.speed).toBeCloseTo(0)
  vi.spyOn(Math, 'random').mockReturnValue(0)
  await game.play(400)
  expect(game.walker.speed).toBeGreaterThan(4)
})

test('items and their effects leave nothing behind', async () => {
  const game = await open()
  async function useAll() {
    for (const k of ['pistola', 'trampolim'] as const) {
      await game.show({
        held: { [ANA]: { k, n: 1 }, [BRUNO]: { k, n: 1 } },
        boxes: [{ id: k, ...LAWN, z: 3 }],
      })
      for (const blow of ['luva', 'tiro']) await game.fx({ k: blow, by: ANA, to: BRUNO, dx: 0, dz: 1 })
      await game.play(48)
      game.hands.draw()
    }
    await game.show({ held: {}, boxes: [] })
    await game.play(1100)
    return game.hands.draw()[0].geometries
  }
  expect(await useAll()).toBe(await useAll())
})

test('the HUD tells what matters now', async () => {
  const game = await open({ score: { [ANA]: 12_340 } })
  const now = game.now()
  const cases: [Partial<TowerView>, string][] = [
    [{ startAt: now - 1800 }, '12,3Itens em 4 s'],
    [{ startAt: now - 5000 }, 'Ninguém no topo! Corre!'],
    [{ on: { [ANA]: now, [BRUNO]: now - 20_000 } }, 'No topo: bruno, ana1ºbruno20,02ºana12,3'],
    [{ ot: true }, 'Corre pro topo!OVER TIMEEmpate! Quem fizer 0,1 s a mais no topo ganha'],
    [{ held: { [ANA]: { k: 'banana', n: 2 } } }, 'Bananas x2'],
    [{ ...holding('portal'), marks: [mark('1', 'portal', { by: ANA })] }, 'Agora ponha a saída!'],
    [{ shield: { [ANA]: now + 2460 } }, 'Escudo 2,5s'],
  ]
  for (const [changes, text] of cases) {
    await game.show(changes)
    expect(game.hud.textContent).toContain(text)
  }
})
