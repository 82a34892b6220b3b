/*
 * Settles one blow at a rock. `hitRock` first checks fight, distance, pace and pickaxe, then
 * spends energy and counts the blow. Only the blow that breaks the rock brings goods and
 * experience and may uncover the ladder or wake a creature.
 */
import { hitRockSchema } from '#shared/protocol/requests/farm.ts'
import type { CaveHit } from '#shared/world/cave/answers.ts'
import { CAVE_FLOORS } from '#shared/world/cave/map.ts'
import { CAVE_ROCKS, caveFloorRocks, caveSwingEnergy, type RockKind } from '#shared/world/cave/rocks.ts'
import { toolName } from '#shared/world/farm/tools.ts'
import { found } from '../../core/failure.ts'
import { activePet, mustNotFight } from '../../pets/pet.ts'
import { gather } from '../farm/field.ts'
import type { CaveFloor } from '../farm/record.ts'
import { earnXp, keepPace, refuse, takes, type Turn, useTool } from '../farm/turn.ts'
import { wakeCreature } from './creatures.ts'
import { floorOf, mustBeAt } from './floors.ts'
import { BLOWS, LADDER } from './numbers.ts'

function blowsNeeded(kind: RockKind, spareTiers: number): number {
  // A vein takes 3 blows, but 2 with a pickaxe two tiers better than it asks for. More tiers save
  // nothing further.
  return (kind === 'pedra' ? BLOWS.pedra : BLOWS.vein) - (spareTiers >= BLOWS.spare ? 1 : 0)
}

function findLadder({ app, farm }: Turn, floor: CaveFloor, rock: number): boolean {
  if (floor.ladder >= 0 || farm.cave.floor >= CAVE_FLOORS) return false
  // `hitRock` has already added this rock to `broken`, so the twelfth one counts itself and needs
  // no luck.
  if (floor.broken.length < LADDER.surely && app.random() >= LADDER.chance) return false
  floor.ladder = rock
  return true
}

export const hitRock = takes(hitRockSchema, (turn, { id }): Omit<CaveHit, 'state'> => {
  const { app, farm, workerId } = turn
  const { cave, tools } = farm
  mustNotFight(app, activePet(app, workerId))
  const rock = found(caveFloorRocks(cave.floor, cave.day).rocks[id], 'Não há nada aí')
  mustBeAt(turn, rock, rock.r)
  keepPace(turn)
  const floor = floorOf(farm)
  if (floor.broken.includes(id)) throw refuse('Essa pedra já quebrou')
  const kind = CAVE_ROCKS[rock.kind]
  const spare = tools.picareta - kind.tier
  if (spare < 0) throw refuse(`${kind.name} pede ${toolName('picareta', kind.tier).toLowerCase()}`)

  // Every blow costs energy, also one that doesn't break the rock yet.
  const tired = useTool(turn, 'picareta', caveSwingEnergy(tools.picareta))
  const blows = (floor.blows.get(id) ?? 0) + 1
  if (blows < blowsNeeded(rock.kind, spare)) {
    floor.blows.set(id, blows)
    return { done: false, tired }
  }
  const drops = gather(turn, kind)
  floor.blows.delete(id)
  floor.broken.push(id)
  const ladder = findLadder(turn, floor, id)
  // The creature comes last, when rock, goods and ladder are settled, so a lost fight takes none
  // of them back.
  return { done: true, tired, drops, xp: earnXp(turn, kind.xp, tired), ladder, ...wakeCreature(turn) }
})
