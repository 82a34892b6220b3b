import { expect, test, vi } from 'vitest'
import type { CrimeView } from '#shared/party/views/crime.ts'
import { exchanged, ROOM_PROP_KINDS } from '#shared/party/views/room-props.ts'
import { settle } from '../../../../../test/dom.tsx'
import { ANA, BRUNO, testMode } from '../../../../../test/party.tsx'
import { partySynth } from '../../sound/synth.ts'
import crime from './index.ts'
import { CRIME_TARGETS } from './places.ts'

const BOARD = [...ROOM_PROP_KINDS.keys(), -1, -1, -1, -1]
const CRIME: CrimeView = {
  phase: 'guess',
  round: 1,
  rounds: 3,
  villain: BRUNO,
  items: ROOM_PROP_KINDS.map((k) => ({ k, c: 1 })),
  board: BOARD,
  totals: {},
}

async function open(first: Partial<CrimeView>) {
  const game = await testMode('crime', crime, (now) => ({
    endsAt: now + 9000,
    crime: { ...CRIME, ...first },
  }))
  await game.play(16)
  async function drag(from: number, to: number): Promise<void> {
    for (const [what, place] of [
      ['down', from],
      ['up', to],
    ] as const) {
      const { x, y } = CRIME_TARGETS[place].heart.clone().project(game.mode.camera)
      game.mouse(what, (x + 1) * 400, (1 - y) * 250)
    }
    await settle()
  }
  return {
    ...game,
    drag,
    show: (changes: Partial<CrimeView>) => game.view({ crime: { ...CRIME, ...first, ...changes } }),
  }
}

test('a detective exchanges at once, goes back when refused, and stops after three', async () => {
  const game = await open({})
  await game.drag(0, 17)
  expect([game.banners.at(-1), game.mode.board]).toEqual(['Sem conexão', BOARD])

  game.answers['/crime/move'] = () => ({ ok: true })
  await game.drag(17, 0)
  const board = exchanged(BOARD, 0, 17)
  expect(game.mode.board).toEqual(board)
  await game.show({ board, moves: { [ANA]: 2 } })
  expect(game.hud.textContent).toContain('Ponha de volta (1 troca)')
  await game.show({ board, moves: { [ANA]: 3 } })
  await game.drag(1, 2)
  expect(game.sentTo('/crime/move')).toEqual([
    { a: 0, b: 17 },
    { a: 17, b: 0 },
  ])
})

test('the villain uses no place twice', async () => {
  const game = await open({ phase: 'hide', villain: ANA, swaps: [[0, 1]] })
  await game.drag(0, 5)
  await game.drag(5, 1)
  expect(game.banners.slice(1)).toEqual(['Essa já foi trocada', 'Essa já foi trocada'])
  await game.drag(5, 6)
  expect(game.sentTo('/crime/swap')).toEqual([{ a: 5, b: 6 }])
})

test('in the dark a detective sees no object', async () => {
  const game = await open({ phase: 'look' })
  const shown = () => ROOM_PROP_KINDS.filter((kind) => game.mode.scene.getObjectByName(kind)!.visible)
  expect(shown()).toHaveLength(14)
  await game.show({ phase: 'hide', board: undefined })
  expect(shown()).toEqual([])
  expect(game.hud.textContent).toContain('Olhos fechados!')
})

test.each([
  [6, 'fanfare'],
  [1, 'point'],
  [0, 'wrong'],
] as const)('the reveal waits in a pause, then answers %i points with %s', async (points, sound) => {
  const heard = vi.spyOn(partySynth.fxs, sound)
  const mine = exchanged(BOARD, 0, 1)
  const game = await open({ phase: 'reveal', mine, swaps: [[0, 1]], res: { [ANA]: points } })
  await game.pause(3000)
  await game.play(1000)
  expect(game.mode.board).toEqual(mine)
  await game.play(1000)
  expect(game.mode.board).toEqual(BOARD)
  expect(heard).toHaveBeenCalledOnce()
})
