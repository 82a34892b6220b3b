import type { AnimalProductId } from './animals.ts'
import type { CropId } from './crops.ts'
import type { ArtisanId } from './factory.ts'

export interface Recipe<Id extends string = RecipeId> {
  id: Id
  /** The dish's name too. */
  name: string
  out: `p_${Id}`
  in: readonly (readonly [item: CropId | AnimalProductId | ArtisanId, count: number])[]
  /** The farm energy that eating it restores. */
  energy: number
  level: number
  color: string
}

// oxfmt-ignore
const ROWS = [
  { id: 'salada', name: 'Salada', out: 'p_salada', in: [['alface', 3], ['rabanete', 2]], energy: 30, level: 2, color: '#7ed957' },
  { id: 'sopa', name: 'Sopa de nabo', out: 'p_sopa', in: [['nabo', 3], ['cenoura', 2]], energy: 50, level: 4, color: '#d9b8f0' },
  { id: 'omelete', name: 'Omelete', out: 'p_omelete', in: [['ovo', 3], ['cebola', 2]], energy: 80, level: 5, color: '#ffd23f' },
  { id: 'pure', name: 'Purê com queijo', out: 'p_pure', in: [['batata', 4], ['leite', 1]], energy: 110, level: 8, color: '#f3e3b0' },
  { id: 'pao', name: 'Pão caseiro', out: 'p_pao', in: [['trigo', 3], ['ovo', 2]], energy: 140, level: 14, color: '#c98a3e' },
  { id: 'banquete', name: 'Banquete da roça', out: 'p_banquete', in: [['abobora', 2], ['milho', 4], ['queijo', 1]], energy: 220, level: 22, color: '#ff7a1a' },
] as const satisfies readonly Recipe<string>[]

export type RecipeId = (typeof ROWS)[number]['id']
export type DishId = `p_${RecipeId}`

export const RECIPES: readonly Recipe[] = ROWS
export const DISH_IDS: readonly DishId[] = RECIPES.map(({ out }) => out)

/** The percent of the pet's life that any dish restores. */
export const DISH_RESTORE_PCT = 45

export const findRecipe = (dish: string | null | undefined): Recipe | undefined =>
  RECIPES.find(({ out }) => out === dish)

export const isDish = (id: string | null | undefined): id is DishId => findRecipe(id) !== undefined
