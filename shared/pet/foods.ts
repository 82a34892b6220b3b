export interface PetFood<Id extends string = FoodId> {
  id: Id
  name: string
  price: number
  /** In points of the hunger's 100. */
  hungerReduction: number
  digestion: 'fast' | 'normal' | 'slow'
  description: string
}

const FOODS = [
  {
    id: 'biscoito',
    name: 'Biscoitinho',
    price: 3,
    hungerReduction: 30,
    digestion: 'fast',
    description: 'Some em duas mordidas. Engana a fome, mas ela logo percebe.',
  },
  {
    id: 'sanduba',
    name: 'Sanduba Natural',
    price: 5,
    hungerReduction: 60,
    digestion: 'normal',
    description: 'Um almoço honesto, com alface para aliviar a consciência.',
  },
  {
    id: 'banquete',
    name: 'Banquete Gourmet',
    price: 8,
    hungerReduction: 100,
    digestion: 'slow',
    description: 'Acaba com qualquer fome. Come-se de guardanapo no pescoço.',
  },
] as const satisfies readonly PetFood<string>[]

export type FoodId = (typeof FOODS)[number]['id']

export const PET_FOODS: readonly PetFood[] = FOODS
