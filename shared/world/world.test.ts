import { expect, test } from 'vitest'
import { AREA_IDS, areaPath, clampToArea, onAreaFloor, planWalk, type AreaMap } from './area-map.ts'
import { AREA_MAPS, caveArea, farmArea } from './areas.ts'
import { BOSS_SPOT, cartFloors } from './cave/map.ts'
import { caveFloorRocks } from './cave/rocks.ts'
import { dayNightAt } from './day-night.ts'
import { distance, rectangle, type Point } from './geometry.ts'
import { shopAt, shopCounter, shopPlace, VILLAGE_SHOPS, villageWalkable } from './village.ts'
import { joystickTarget, walkerPosition } from './walking.ts'

const at = (x: number, y: number): Point => ({ x, y })

test.each([
  ['2026-01-01T12:00:00Z', false, 1],
  ['2026-01-01T12:00:10Z', false, 0.5],
  ['2026-01-01T14:00:20Z', true, 1],
  ['2026-01-01T11:00:00Z', true, 1],
  ['2026-11-01T02:00:30-03:00', true, 1],
  ['2026-11-01T02:01:00-03:00', false, 0],
])('at %s night is %s, with a nightness of %d', (time, night, nightness) => {
  expect(dayNightAt(Date.parse(time))).toMatchObject({ night, nightness })
})

test.each([
  ['waits for a start that lies ahead', -500, 1, { x: 100, y: 100, moving: true, left: true, up: false }],
  ['runs', 500, 1.6, { x: 36, y: 100, moving: true, left: true, up: false }],
  ['keeps its side on a leg straight up', 1500, 1, { x: 20, y: 60, moving: true, left: true, up: true }],
  ['stands at the target', 9000, 1, { x: 20, y: 20, moving: false, left: true, up: true }],
])('a walker %s', (_, time, run, state) => {
  expect(
    walkerPosition(
      { x: 100, y: 100, via: [at(20, 100), at(20, 100.2)], tx: 20, ty: 20, since: 0, run },
      time,
    ),
  ).toEqual({ ...state, y: expect.closeTo(state.y, 0) })
})

test('the joystick goes up to a wall, slides along it, and gives nothing head-on', () => {
  const onFloor = ({ x, y }: Point) => x <= 10 && y <= 50
  expect(joystickTarget(onFloor, at(0, 0), 1, 0)).toEqual(at(10, 0))
  expect(joystickTarget(onFloor, at(10, 0), 1, 1)).toEqual(at(10, 50))
  expect(joystickTarget(onFloor, at(10, 0), 1, 0)).toBeNull()
  expect(joystickTarget(onFloor, at(0, 0), 0, 0)).toBeNull()
})

test.each(AREA_IDS)('in %s one arrives on the floor, and not within an exit', (id) => {
  const area = AREA_MAPS[id]
  const ways = Object.values(AREA_MAPS).flatMap(({ exits }) => exits.filter(({ to }) => to === id))
  for (const { arrive } of ways) {
    expect(onAreaFloor(area, arrive)).toBe(true)
    for (const exit of area.exits) expect(distance(arrive, exit.at)).toBeGreaterThan(exit.reach)
  }
  expect(onAreaFloor(area, area.spawn)).toBe(true)
  for (const exit of area.exits)
    expect(distance(clampToArea(area, exit.at), exit.at)).toBeLessThan(exit.reach)
})

test('a walk goes round a corner by the links, and stops at an obstacle where there are none', () => {
  const { feira, vila } = AREA_MAPS
  expect(planWalk(feira, at(130, 200), at(240, 0))).toEqual({ target: at(240, 98), via: [at(240, 151)] })
  expect(planWalk(feira, at(240, 200), at(240, 120))).toEqual({ target: at(240, 120), via: [] })
  expect(planWalk(vila, at(600, 600), at(600, 400))).toEqual({ target: at(600, 506), via: [] })

  const corridor: AreaMap = {
    ...feira,
    pieces: [0, 10, 20, 50].map((x) => rectangle(x, 0, x + 10, 10)),
    links: [
      { a: 0, b: 1, at: at(10, 5) },
      { a: 1, b: 2, at: at(20, 5) },
    ],
  }
  expect(areaPath(corridor, at(25, 5), at(5, 5))).toEqual([at(20, 5), at(10, 5)])
  expect(areaPath(corridor, at(5, 5), at(55, 5))).toEqual([])
})

test("a farm's map knows its buildings, and stays the same while they do", () => {
  const farm = { cleared: new Set<number>(), builds: [{ k: 'celeiro', x: 20, y: 20, r: 0 } as const] }
  expect(farmArea(farm)).toBe(farmArea(farm))
  expect(farmArea(farm).doors).toMatchObject([
    { id: 'casa' },
    { id: 'casa_sair' },
    { id: 'celeiro', at: at(615, 548) },
    { id: 'sair', arrive: at(615, 574) },
  ])
  for (const { arrive } of farmArea(farm).doors!.slice(0, 3))
    expect(onAreaFloor(farmArea(farm), arrive)).toBe(true)
  expect(clampToArea(farmArea(farm), at(3045, 527))).toEqual(at(3045, 559))
})

test('every counter of the village can be stood at, and no shop walked through', () => {
  expect(shopPlace(VILLAGE_SHOPS[0])).toMatchObject({
    x: expect.closeTo(820.6, 1),
    y: expect.closeTo(398.3, 1),
  })
  for (const shop of VILLAGE_SHOPS) {
    expect(shopAt(shopPlace(shop))).toBe(shop)
    expect(villageWalkable(shopCounter(shop))).toBe(true)
  }
  expect([at(600, 470), at(600, 700), at(600, 890)].map(villageWalkable)).toEqual([false, true, false])
})

test("a cave floor is the day's own, and a broken rock no longer blocks", () => {
  const { rocks } = caveFloorRocks(3, 'monday')
  // Enough other floors to make it be laid out again.
  for (let day = 0; day < 210; day++) caveFloorRocks(1, String(day))
  expect(caveFloorRocks(3, 'monday').rocks).toEqual(rocks)
  expect(caveFloorRocks(3, 'tuesday').rocks).not.toEqual(rocks)
  expect(new Set(rocks.map(({ kind }) => kind))).toEqual(new Set(['pedra', 'cobre']))

  const standsOnRock = (floor: number, broken: number[]) =>
    onAreaFloor(caveArea({ floor, day: 'monday', broken: new Set(broken) }), rocks[0])
  expect(standsOnRock(3, [])).toBe(false)
  expect(
    standsOnRock(
      3,
      rocks.map(({ id }) => id),
    ),
  ).toBe(true)
  expect(standsOnRock(0, [])).toBe(true)
})

test("the boss's floor has room for it, and no ladder", () => {
  const { rocks, pool } = caveFloorRocks(40, 'monday')
  expect(pool).toEqual([])
  expect(Math.min(...rocks.map((rock) => distance(rock, BOSS_SPOT)))).toBeGreaterThan(73)
})

test.each([
  [0, [1]],
  [12, [1, 5, 10]],
  [99, [1, 5, 10, 15, 20, 25, 30, 35, 39, 40]],
])('after floor %i the cart goes to %j', (deep, floors) => {
  expect(cartFloors(deep)).toEqual(floors)
})
