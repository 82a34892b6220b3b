import { expect, test } from 'vitest'
import { floorTileAt, floorTileCenter } from '#shared/party/floor-rules.ts'
import type { PisoView } from '#shared/party/views/floor.ts'
import { ANA, BRUNO, testMode } from '../../../../../test/party.tsx'
import floor from './index.ts'

/** Ana stands on tile 12, at the left edge. */
const PISO: PisoView = {
  ...{ phase: 'pick', round: 1, rounds: 1, turn: 1, roundAt: 0, word: 0, ink: 1, mine: null },
  ...{ holes: [], out: [], spots: {}, cuts: [], marks: {}, marked: [], prog: {} },
  spawns: { [ANA]: 12, [BRUNO]: 13 },
  alive: [ANA, BRUNO],
  surv: { [ANA]: 0, [BRUNO]: 0 },
  tiles: Array.from({ length: 36 }, (_, tile) => tile % 6),
}

async function open(first: Partial<PisoView>, leftMs = 4500) {
  const game = await testMode('piso', floor, (now) => ({ endsAt: now + leftMs, piso: { ...PISO, ...first } }))
  await game.play(16)
  async function hold(code: string, ms: number): Promise<void> {
    game.key(code)
    await game.play(ms)
    game.key(code, false)
  }
  return {
    ...game,
    hold,
    pos: game.mode.player.walker.pos,
    sees: (id: string) => game.mode.cast.botOf(id).bot.root.visible,
    next: (changes: Partial<PisoView>, ms = 3200) =>
      game.view((now) => ({ endsAt: now + ms, piso: { ...PISO, ...first, ...changes } })),
  }
}

test('in a pick nobody is seen, the word goes at half time, and the end freezes and reports', async () => {
  const game = await open({})
  expect([game.sees(ANA), game.sees(BRUNO)]).toEqual([true, false])
  expect(game.hud.textContent).toContain('VERMELHO')
  await game.hold('KeyD', 800)
  await game.play(1500)
  await game.view()
  expect(game.hud.textContent).toContain('?????')

  await game.play(2300)
  const reports = game.sentTo('/piso')
  await game.hold('KeyD', 400)
  expect(game.sentTo('/piso')).toEqual(reports)
  expect([reports.at(-1), game.pos].map(({ x, z }) => floorTileAt(x, z))).toEqual([14, 14])
  expect(game.sees(BRUNO)).toBe(true)

  await game.next({ phase: 'drop', alive: [BRUNO], out: [ANA], spots: { [ANA]: floorTileCenter(14) } })
  await game.play(3000)
  expect(game.mode.tiles.map(({ mesh }) => mesh.visible)).toEqual(PISO.tiles!.map((color) => color === 0))
  expect([game.banners, game.sees(ANA)]).toEqual([['Caiu!'], false])
  await game.next({ phase: 'mark', alive: [BRUNO] })
  expect(game.banners.at(-1)).toBe('Quem ficou escolhe o que cai!')
})

test('who runs off the edge is back after two seconds of play, beside a spawn that is a hole', async () => {
  const game = await open({ holes: [12] })
  expect(game.mode.tiles[12].mesh.visible).toBe(false)
  await game.hold('KeyA', 600)
  expect(game.sentTo('/piso').at(-1).fell).toBe(true)
  await game.pause(5000)
  await game.play(1000)
  expect(game.pos.y).toBeLessThan(-1)
  await game.play(1600)
  expect(game.pos).toEqual({ ...floorTileCenter(6), y: 0 })
  expect(game.sentTo('/piso').at(-1).fell).toBe(false)
})

test.each([
  { phase: 'show', isBack: true },
  { phase: 'pick', isBack: false },
] as const)('who would return as the $phase ends: back $isBack', async ({ phase, isBack }) => {
  const game = await open({ phase }, 2000)
  await game.hold('KeyA', 600)
  await game.play(2600)
  expect(game.pos.y === 0).toBe(isBack)
})

test('a sequence counts the steps, starts again at a wrong colour, and sends its trail', async () => {
  const tiles = [...Array(13).fill(-1), 2, 5, 2, 3, ...Array(19).fill(-1)]
  const game = await open({ ev: 'seq', tiles, seq: [2, 3].map((w) => ({ w, i: 0 })) }, 7000)
  await game.hold('KeyD', 1600)
  expect(game.banners).toEqual(['Cor errada!', 'Salvo!'])
  expect(game.sentTo('/piso').at(-1)).toMatchObject({ n: 5, t: [12, 13, 14, 15, 16] })
  expect(game.hud.querySelectorAll('.is-done')).toHaveLength(2)
})

test('a click chooses the tile under the pointer, and again after a refusal', async () => {
  const game = await open({ phase: 'mark', ev: 'corte', holes: [35] })
  async function clickOn(tile: number): Promise<void> {
    const { x, y } = game.mode.tiles[tile].home.clone().project(game.mode.camera)
    game.mouse('down', (x + 1) * 400, (1 - y) * 250)
    await game.view()
  }
  game.answers['/piso/mark'] = () => Promise.reject(new Error('Agora não dá'))
  for (const tile of [35, 0, 20]) await clickOn(tile)
  expect(game.sentTo('/piso/mark')).toEqual([{ i: 0 }, { i: 20 }])
})

test('in a brawl a punch finds who is near, and one taken pushes the user off for good', async () => {
  const game = await open({ ev: 'briga', tiles: Array(36).fill(0) })
  await game.next({ phase: 'drop' }, 5000)
  game.pose(BRUNO, { x: game.pos.x, z: game.pos.z - 1 })
  await game.play(200)
  await game.hold('KeyF', 16)
  game.mouse('down')
  expect(game.sentTo('/piso/punch')).toMatchObject([{ to: BRUNO, dz: -1 }])

  await game.fx({ k: 'soco', by: BRUNO, to: ANA, dx: -1, dz: 0 })
  await game.play(3500)
  expect(game.banners.at(-1)).toBe('Caiu!')
  expect(game.sentTo('/piso').at(-1).fell).toBe(true)
})
