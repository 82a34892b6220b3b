/*
 * Makes up an ownerless fighter of a given level from a randomly drawn egg, which decides its
 * appearance, species and palette. Its skills are the usual ones for these, each at rank 1.
 */
import { speciesById } from '#shared/pet/species.ts'
import { appearanceIn, drawEgg } from '../pets/life.ts'
import type { FighterSpec } from './engine/fighter.ts'
import { usualSkills } from './trained.ts'

/** A pet that belongs to nobody. `name` is given its species' name. */
export function stranger(
  random: () => number,
  level: number,
  name: (species: string) => string,
): FighterSpec {
  const egg = drawEgg(random)
  const appearance = appearanceIn(egg)
  const { species } = appearance
  const { palette } = egg
  return {
    appearance,
    species,
    palette,
    level,
    name: name(speciesById(species).name),
    skills: usualSkills(species, palette, level).map((id) => ({ id, rank: 1 })),
  }
}
