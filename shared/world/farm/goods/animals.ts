import { idsOf, isIdOf } from '#shared/tables.ts'
import { HOUR_S } from './crops.ts'

/** Something that the barn or the factory makes. */
export interface GoodDef {
  name: string
  sell: number
  /** Of its icon. */
  color: string
}

const PRODUCTS = {
  ovo: { name: 'Ovo', sell: 46, color: '#fff3d6' },
  pelo: { name: 'Pelo de coelho', sell: 255, color: '#f3ece2' },
  la: { name: 'Lã', sell: 345, color: '#fbf7ee' },
  leite: { name: 'Leite', sell: 170, color: '#ffffff' },
  leiteCabra: { name: 'Leite de cabra', sell: 210, color: '#fdf6e8' },
  trufa: { name: 'Trufa', sell: 390, color: '#5a3a2a' },
  ovo_pato: { name: 'Ovo de pata', sell: 97, color: '#dfe9d6' },
  mel: { name: 'Mel', sell: 335, color: '#f2b632' },
  la_nobre: { name: 'Lã nobre', sell: 1150, color: '#efe1ff' },
  ovo_gigante: { name: 'Ovo gigante', sell: 1885, color: '#f5ecd2' },
} satisfies Record<string, GoodDef>

export type AnimalProductId = keyof typeof PRODUCTS

export const ANIMAL_PRODUCTS: Record<AnimalProductId, GoodDef> = PRODUCTS
export const ANIMAL_PRODUCT_IDS = idsOf(PRODUCTS)
export const isAnimalProduct = isIdOf(PRODUCTS)

export const EDIBLE_PRODUCTS: readonly AnimalProductId[] = [
  'ovo',
  'leite',
  'leiteCabra',
  'trufa',
  'ovo_pato',
  'mel',
  'ovo_gigante',
]

/** A day and a night of the barn, in connected hours. An animal's times count these days. */
export const ANIMAL_DAY_HOURS = 4
export const ANIMAL_DAY_S = ANIMAL_DAY_HOURS * HOUR_S

/** The portions of each kind of feed for which the feeder has room. */
export const FEEDER_SIZE = 600

export type AnimalModel = 'chicken' | 'rabbit' | 'sheep' | 'cow' | 'goat' | 'pig' | 'hive'

export interface AnimalDef {
  name: string
  /** The body that is drawn for it. */
  model: AnimalModel
  level: number
  price: number
  product: AnimalProductId
  /** Days between two products. */
  every: number
  /** Portions eaten a day. */
  feed: number
  life: number
  /** Days of gestation. */
  gest: number
  /** Days until a young one is adult. */
  grow: number
  /** Days of rest between two attempts at breeding. */
  breedEvery: number
  breedCost: number
  /** Sold only on the days of the animal fair. */
  fair?: true
}

// oxfmt-ignore
const ANIMALS = {
  galinha: { name: 'Galinha', model: 'chicken', level: 5, price: 650, product: 'ovo', every: 1, feed: 2, life: 45, gest: 1, grow: 1, breedEvery: 3, breedCost: 195 },
  pato: { name: 'Pato', model: 'chicken', level: 7, price: 1350, product: 'ovo_pato', every: 1, feed: 4, life: 50, gest: 2, grow: 2, breedEvery: 4, breedCost: 405 },
  coelho: { name: 'Coelho', model: 'rabbit', level: 9, price: 2250, product: 'pelo', every: 2, feed: 5, life: 60, gest: 3, grow: 3, breedEvery: 7, breedCost: 675 },
  ovelha: { name: 'Ovelha', model: 'sheep', level: 10, price: 3350, product: 'la', every: 2, feed: 7, life: 70, gest: 3, grow: 4, breedEvery: 10, breedCost: 1005 },
  vaca: { name: 'Vaca', model: 'cow', level: 12, price: 4800, product: 'leite', every: 1, feed: 7, life: 80, gest: 5, grow: 7, breedEvery: 14, breedCost: 1440 },
  colmeia: { name: 'Colmeia', model: 'hive', level: 13, price: 3700, product: 'mel', every: 3, feed: 2, life: 90, gest: 4, grow: 4, breedEvery: 14, breedCost: 1110 },
  cabra: { name: 'Cabra', model: 'goat', level: 15, price: 6400, product: 'leiteCabra', every: 1, feed: 8, life: 80, gest: 5, grow: 6, breedEvery: 12, breedCost: 1920 },
  porco: { name: 'Porco', model: 'pig', level: 18, price: 8800, product: 'trufa', every: 1.5, feed: 11, life: 90, gest: 6, grow: 8, breedEvery: 16, breedCost: 2640 },
  alpaca: { name: 'Alpaca', model: 'sheep', level: 24, price: 12800, product: 'la_nobre', every: 3, feed: 15, life: 120, gest: 7, grow: 10, breedEvery: 21, breedCost: 3840, fair: true },
  avestruz: { name: 'Avestruz', model: 'chicken', level: 30, price: 19200, product: 'ovo_gigante', every: 3, feed: 25, life: 150, gest: 6, grow: 12, breedEvery: 21, breedCost: 5760, fair: true },
} satisfies Record<string, AnimalDef>

export type AnimalId = keyof typeof ANIMALS

export const FARM_ANIMALS: Record<AnimalId, AnimalDef> = ANIMALS
export const ANIMAL_IDS = idsOf(ANIMALS)

/** One of a newer version stands in the barn, and no more is known of it. */
const UNKNOWN = { name: 'Bicho', model: 'unknown', price: 0, breedCost: 0 }

export function describeAnimal(species: AnimalId): Pick<AnimalDef, 'name' | 'price' | 'breedCost'> & {
  model: string
  product?: AnimalProductId
  makes: string
} {
  const known = FARM_ANIMALS[species] as AnimalDef | undefined
  return known ? { ...known, makes: ANIMAL_PRODUCTS[known.product].name } : { ...UNKNOWN, makes: 'Produto' }
}

export const ANIMAL_HEALTH_NAMES = { ok: 'Saudável', fraco: 'Fraco', doente: 'Doente' } as const
export type AnimalHealth = keyof typeof ANIMAL_HEALTH_NAMES

export const MAX_HEARTS = 10

/** The affection that both parents need. */
export const BREED_HEARTS = 5
export const BREED_CHANCE = 0.7

/** The share of its price that an adult sells for. */
export const ANIMAL_SELL_FACTOR = 0.5

export const ANIMAL_SUPPLIES = {
  racao: { name: 'Ração', price: 2, hint: 'Uma porção. Vai para o comedouro do celeiro.' },
  tonico: { name: 'Tônico', price: 40, hint: 'Cura o bicho fraco na hora.' },
  remedio: { name: 'Remédio', price: 120, hint: 'Cura o bicho doente na hora.' },
  racao_premium: {
    name: 'Ração premium',
    price: 4,
    hint: 'Uma porção. Vai para o comedouro e sobe a afeição mais rápido.',
  },
  racao_cria: {
    name: 'Ração de cria',
    price: 30,
    hint: 'Uma por tentativa de cria, além do custo do veterinário.',
  },
}

export type AnimalSupplyId = keyof typeof ANIMAL_SUPPLIES

export const ANIMAL_CURES = { fraco: 'tonico', doente: 'remedio' } as const satisfies Record<
  Exclude<AnimalHealth, 'ok'>,
  AnimalSupplyId
>

export const ANIMAL_SUPPLY_IDS = idsOf(ANIMAL_SUPPLIES)
