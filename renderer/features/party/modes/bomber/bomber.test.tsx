import { act } from 'react'
import { expect, test } from 'vitest'
import { type BomberPlayer, type BomberView, isPillar } from '#shared/party/views/bomber.ts'
import { ANA, BRUNO, testMode } from '../../../../../test/party.tsx'
import { GridWalker } from './grid-walker.ts'
import bomber from './index.ts'

const NEVER = 9e15
const PLAYER = { alive: true, b: 1, f: 2, sp: 0, heart: 0, wu: 0, curse: null, cu: 0, inv: 0 } as BomberPlayer
const GRID: string[] = Array.from({ length: 25 }, (_, cell) =>
  isPillar(cell % 5, Math.floor(cell / 5)) ? '1' : '0',
)
const BOMB = { id: 'b', x: 2, y: 0, at: 0, fuse: null }
const BRICKS = GRID.with(2, '2').with(3, '2').join('')

const arena = (changes: Partial<BomberView> = {}, me: Partial<BomberPlayer> = {}): BomberView => ({
  round: 1,
  rounds: 2,
  phase: 'play',
  w: 5,
  h: 5,
  spawns: { [ANA]: 0, [BRUNO]: 24 },
  players: { [ANA]: { ...PLAYER, ...me }, [BRUNO]: PLAYER },
  grid: GRID.join(''),
  items: [],
  bombs: [],
  blasts: [],
  winner: null,
  sdAt: NEVER,
  wins: {},
  pts: {},
  ...changes,
})

test.each<[string, BomberView, from: [number, number], stopsAt: number]>([
  ['the edge', arena(), [0, 0], 4.12],
  ['a pillar met squarely', arena(), [0, 1], 0.12],
  ['the edge, after slipping round a pillar', arena(), [0, 0.6], 4.12],
  ['a bomb', arena({ bombs: [BOMB] }), [0, 0], 1.12],
  ['the edge, through a bomb with the pass', arena({ bombs: [BOMB] }, { bpass: true }), [0, 0], 4.12],
  [
    'the edge, through bricks with the pass',
    arena({ grid: BRICKS }, { wpass: true, wu: NEVER }),
    [0, 0],
    4.12,
  ],
  ['the next brick, once the pass has run out', arena({ grid: BRICKS }, { wpass: true }), [2, 0], 2.12],
  ['a cell whose turn to close has come', arena({ sdAt: -400 }), [0, 2], 3.12],
])('walking right ends at %s', (_, v, [x, y], stopsAt) => {
  const walker = new GridWalker(v, 0)
  Object.assign(walker.pos, { x, y })
  walker.walk({ v, me: v.players[ANA], now: 1000 }, [1, 0], 9)
  expect(walker.pos.x).toBeCloseTo(stopsAt)
})

test('the newest key steers, an own bomb lets the robot off but not back, and is kicked once', async () => {
  const game = await testMode('bomber', bomber, { bomber: arena({}, { kick: true }) })
  const { pos } = game.mode.round!.walker
  game.key('Space')
  await game.play(16)
  expect(game.sentTo('/bomber/bomb')).toEqual([{ x: 0, y: 0 }])
  await game.view({ bomber: arena({ bombs: [{ ...BOMB, x: 0 }] }, { kick: true }) })

  game.key('KeyA')
  game.key('KeyD')
  await game.play(320)
  expect(pos.x).toBeCloseTo(1.15)
  game.key('KeyD', false)
  await game.play(320)
  expect(pos.x).toBeCloseTo(0.88)
  expect(game.sentTo('/bomber/kick')).toEqual([{ id: 'b', dx: -1, dy: 0 }])

  await game.view({ bomber: arena({}, { curse: 'inv', cu: NEVER }) })
  await game.play(320)
  expect(pos.x).toBeCloseTo(2.03)
  expect(Math.round(game.sentTo('/bomber/me').at(-1).x)).toBe(2)
})

test('a bomb lies there at once, gives way to the server’s own, and goes when it is refused', async () => {
  const game = await testMode('bomber', bomber, { bomber: arena({}, { b: 2 }) })
  const shown = () => game.mode.bombs.group.children.filter(({ visible }) => visible).length
  let refuse: (reason?: Error) => void
  game.answers['/bomber/bomb'] = () => new Promise((_, reject) => (refuse = reject))
  game.key('Space')
  await game.play(16)
  expect(shown()).toBe(1)
  await game.view({ bomber: arena({ bombs: [{ ...BOMB, x: 0 }] }, { b: 2 }) })
  expect(shown()).toBe(1)

  game.key('KeyD')
  await game.play(320)
  game.key('Space', false)
  game.key('Space')
  await game.play(16)
  expect(shown()).toBe(2)
  await act(async () => refuse(new Error('Agora não dá')))
  expect(shown()).toBe(1)
})

test('each view announces one thing, and a new round brings the robot back', async () => {
  const game = await testMode('bomber', bomber, { bomber: arena({ items: [[2, 'skull']] }) })
  for (const me of [
    { b: 2, heart: 1 },
    { b: 3, heart: 0 },
    { b: 4, curse: 'slow' as const, cu: NEVER },
    { alive: false },
  ])
    await game.view({ bomber: arena({ blasts: [{ id: '1', c: [0, 1] }] }, me) })
  game.key('Space')
  await game.play(100)
  expect(game.sent).toEqual([])
  expect(game.hud.textContent).toContain('Você explodiu: agora é torcer!')

  await game.view({ bomber: arena({ round: 2, phase: 'ready' }) })
  await game.play(16)
  expect(game.poses).toMatchObject([{ x: 0, z: 0 }])
  expect(game.banners.slice(2)).toEqual([
    'Mais bomba + Coração',
    'O coração segurou!',
    'Caveira!',
    'Você explodiu!',
    'Rodada 2 de 2',
  ])
})

test('the walls stop falling when the round is over', async () => {
  let sdAt = 0
  const game = await testMode('bomber', bomber, (now) => ({ bomber: arena({ sdAt: (sdAt = now + 100) }) }))
  await game.play(1100)
  await game.view({ bomber: arena({ sdAt, phase: 'over' }) })
  await game.play(2000)
  expect(game.mode.round!.board.wallMesh.count).toBe(5)
  expect(game.banners.slice(2)).toEqual(['A arena está fechando!', 'Ninguém sobrou!'])
})

test('the panel shows what is held, and the glove before the remote', async () => {
  const { hud } = await testMode('bomber', bomber, (now) => ({
    bomber: arena(
      { sdAt: now + 14_500 },
      { sp: 2, glove: true, remote: true, wpass: true, wu: now + 19_200 },
    ),
  }))
  const badges = [...hud.querySelectorAll('.bomber-badge')].map(({ textContent }) => textContent)
  expect(badges).toEqual(['1', '2', '+2', '', '', '20s'])
  expect(hud.textContent).toMatch(/As paredes caem em 15 s.*E arremessar/)
})
