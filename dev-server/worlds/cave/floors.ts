/*
 * Moves a farmer between the floors of their cave and lights their torch. Ladder and cart each
 * check their own condition and then share `travel`, which changes the floor, puts the pet at the
 * entrance and, on the lowest floor, may call up the boss. What was done on a floor lives in a
 * record that `floorOf` makes on first use and `changeFloor` discards with the day.
 */
import { caveFloorSchema } from '#shared/protocol/requests/farm.ts'
import { CAVE_SPAWN } from '#shared/world/arrivals.ts'
import { cartFloors, CAVE_FLOORS } from '#shared/world/cave/map.ts'
import { caveFloorRocks, caveRockPos } from '#shared/world/cave/rocks.ts'
import { GEAR_ITEMS, isTorch } from '#shared/world/farm/goods/supplies.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { ableFighter } from '../../battles/fit.ts'
import { entry } from '../../core/data.ts'
import { activePet, mustNotFight } from '../../pets/pet.ts'
import type { CaveFloor, StoredFarm } from '../farm/record.ts'
import { type Action, refuse, takes, type Turn } from '../farm/turn.ts'
import { moveWithin, placeOf, positionOf } from '../rooms.ts'
import { meetBoss } from './creatures.ts'
import { REACH } from './numbers.ts'

export const floorOf = ({ cave }: StoredFarm): CaveFloor =>
  entry(cave.floors, cave.floor, () => ({ broken: [], ladder: -1, blows: new Map() }))

export function mustBeAt({ app, workerId }: Turn, point: Point, radius = 0): void {
  const place = placeOf(app, workerId)
  // The limit itself is already too far: with radius 0, a distance of 50 is refused and 49 will
  // do.
  if (place?.area !== 'caverna' || distance(positionOf(app, place), point) >= radius + REACH)
    throw refuse('Chegue mais perto')
}

/** The rocks change from day to day, but never around somebody's pet. */
export function changeFloor({ cave, today }: StoredFarm, floor: number): void {
  // All floors go at once, since their records hold rock ids that mean something only for that
  // day's rocks.
  if (cave.day !== today) Object.assign(cave, { day: today, floors: new Map() })
  cave.floor = floor
  cave.deep = Math.max(cave.deep, floor)
}

function travel(turn: Turn, floor: number): object {
  const { app, farm, workerId } = turn
  const isBossThere = floor === CAVE_FLOORS && !farm.cave.boss
  // Asked before the floor changes, because `meetBoss` starts its fight straight away.
  if (isBossThere) ableFighter(app, workerId)
  else mustNotFight(app, activePet(app, workerId))
  changeFloor(farm, floor)
  const room = moveWithin(app, workerId, CAVE_SPAWN)
  return isBossThere ? { room, boss: meetBoss(turn) } : { room }
}

export const goDown: Action = (turn) => {
  const { cave } = turn.farm
  // Before the ladder is found its id is -1, which gives no position. `findLadder` never sets one
  // on the lowest floor, so the step down can't lead past it.
  const ladder = caveRockPos(caveFloorRocks(cave.floor, cave.day), floorOf(turn.farm).ladder)
  if (!ladder) throw refuse('Ache a escada primeiro')
  mustBeAt(turn, ladder)
  return travel(turn, cave.floor + 1)
}

export const takeCart = takes(caveFloorSchema, (turn, { n }) => {
  if (placeOf(turn.app, turn.workerId)?.area !== 'caverna') throw refuse('O carrinho fica na caverna')
  if (!cartFloors(turn.farm.cave.deep).includes(n)) throw refuse('O carrinho ainda não chega nesse andar')
  return travel(turn, n)
})

export const lightTorch: Action = ({ farm }) => {
  const torch = farm.equip[1]
  if (farm.torch) throw refuse('Já tem uma tocha acesa.')
  if (!torch || !isTorch(torch.id)) throw refuse('Não há tocha na vaga de tochas')
  farm.torch = { k: torch.id, left: GEAR_ITEMS[torch.id].burnS! }
  // The last of a stack leaves `null`, an empty slot, and not a stack of 0.
  farm.equip[1] = torch.n > 1 ? { ...torch, n: torch.n - 1 } : null
}
