import { expect, test } from 'vitest'
import { runnerChunk, type RunnerObstacle } from '#shared/party/levels/runner.ts'
import { spanOf } from '#shared/party/levels/runner-lookup.ts'
import { type Death, Racer } from './racer.ts'

const SEED = 7
const SPEED = 8
const OBSTACLES = Array.from({ length: 200 }, (_, index) => runnerChunk(SEED, index).obs).flat()

/** The first of its kind with nothing else near it. */
const alone = (isIt: (obstacle: RunnerObstacle) => boolean) =>
  OBSTACLES.find(
    (it) => isIt(it) && OBSTACLES.every((other) => other === it || Math.abs(other.x - it.x) > 11),
  )!

const CRATE = alone((it) => it.k === 'box' && it.h === 1)
const GAP = alone((it) => it.k === 'gap' && it.w < 4)
const GLASS = alone((it) => it.k === 'glass')
const SAW = alone((it) => it.k === 'saw' && it.y < 0.2)
const DUCT = alone((it) => it.k === 'plat' && it.w > 4.5)
const WINDOW = alone((it) => it.k === 'hole')

/** What the player does, by the metres before the obstacle at which they do it. */
type Plan = [before: number, act: 'jump' | 'roll'][]

function runAt(obstacle: RunnerObstacle, plan: Plan, invincible = false): Racer {
  const nothing = () => {}
  const racer = new Racer(SEED, {
    stepped: nothing,
    landedHard: nothing,
    smashed: nothing,
    died: nothing,
    downed: nothing,
  })
  const [left, right] = spanOf(obstacle)
  Object.assign(racer, { x: left - 5, vx: SPEED })
  const acts = [...plan]
  while (!racer.dead && racer.x < right + 1) {
    if (acts.length && racer.x >= left - acts[0][0]) racer[acts.shift()![1]]()
    racer.run(1 / 60, { speed: SPEED, boosted: false, invincible, raceMs: 0 })
  }
  return racer
}

test.each<[string, RunnerObstacle, Plan, Death | null]>([
  ['running into a crate', CRATE, [], 'box'],
  ['landing on a crate', CRATE, [[4.5, 'jump']], null],
  ['running into a gap', GAP, [], 'fall'],
  ['jumping just after the ledge', GAP, [[-0.4, 'jump']], null],
  ['rolling into a saw', SAW, [[2, 'roll']], 'saw'],
  ['jumping a saw', SAW, [[2, 'jump']], null],
  ['jumping at glass', GLASS, [[2, 'jump']], 'glass'],
  [
    'dropping from a jump into a roll under glass',
    GLASS,
    [
      [4.5, 'jump'],
      [2.5, 'roll'],
    ],
    null,
  ],
  ['a roll that runs out under a duct', DUCT, [[3.5, 'roll']], null],
  ['jumping upright at a window', WINDOW, [[2.5, 'jump']], 'box'],
  [
    'flipping through a window',
    WINDOW,
    [
      [3.2, 'jump'],
      [2.3, 'jump'],
    ],
    null,
  ],
])('%s', (_, obstacle, plan, death) => {
  expect(runAt(obstacle, plan).dead).toBe(death)
})

test.each([CRATE, GAP, GLASS, SAW, DUCT, WINDOW])('the invincible run through a $k', (obstacle) => {
  const { dead, y, broken } = runAt(obstacle, [], true)
  expect([dead, y, broken.size]).toEqual([null, 0, obstacle === GAP ? 0 : 1])
})

test('a round that ends in the middle of a jump lets the racer down', () => {
  const racer = runAt(CRATE, [[3, 'jump']])
  const { x, y } = racer
  expect(y).toBeGreaterThan(0.5)
  for (let frame = 0; frame < 60; frame++) racer.rest(1 / 60)
  expect([racer.x, racer.y, racer.shown.y, racer.dead]).toEqual([x, 0, 0, null])
})
