/*
 * Defines what can be built on a farm and works out what the next copy of a building costs. The
 * kind list fixes the shop's order and the key type, and the table holds size, limit, prices and
 * beauty for each kind. A placed building stores its kind, place and turn but not its size or
 * price, which are looked up by kind. The number already owned picks the step in the price lists,
 * and counting takes in both standing buildings and kits. Beauty turns into energy at two points
 * for one, up to 75. The functions change nothing: they only read the table and their arguments.
 */
import { clamp } from '#shared/numbers.ts'
import type { Materials } from '../goods/materials.ts'
import type { UpgradeCost } from '../upgrades.ts'

/** In the shop's order. */
export const BUILDING_KINDS = [
  'horta',
  'celeiro',
  'estufa',
  'pomar',
  'fabrica',
  'bau',
  'bateria',
  'botao',
  'banco',
  'canteiro',
  'poste',
  'catavento',
  'fonte',
  'coreto',
  'estatua',
  'espantalho',
  'espantalho_palha',
] as const

/**
 * Derived from the list, so a kind added there stops `BUILDINGS` from compiling until it has an
 * entry.
 */
export type BuildingKind = (typeof BUILDING_KINDS)[number]

export interface BuildingDef {
  name: string
  /**
   * Player text. Some hints repeat figures of their entry, such as "12 por 4 quadrados" for the
   * `w` and `d` of the horta, and have to follow when those change.
   */
  hint: string
  /** Works, storage or ornament. */
  group: 'obra' | 'guarda' | 'enfeite'
  /** Tiles across and deep, before it is turned. */
  w: number
  d: number
  door: boolean
  /** What of it stops a walker. */
  solid: 'none' | 'walls' | 'all'
  /** The most that a farm may own. */
  max: number
  /** Both by how many the farm owns already; the last entry holds for all further ones. */
  level: readonly number[]
  /**
   * This list and `level` may differ in length, since `buildCost` limits the index for each on its
   * own. The bau has one level and four prices: with two owned, the next needs level 5 and costs
   * 7500. Neither list may be empty, or the cost would come out undefined.
   */
  espigas: readonly number[]
  /**
   * Unlike the level and the Espigas, this doesn't depend on how many are owned: the first bau and
   * the tenth both take 50 madeira and 5 cobre. Left out when no materials are needed.
   */
  mats?: Materials
  /**
   * Points on the scale that `beautyEnergy` reads: the 20 of a fonte are worth 10 energy on their
   * own, while points beyond a total of 150 add nothing.
   */
  beauty: number
}

/**
 * The order of the entries here carries no meaning, and it differs from `BUILDING_KINDS`, which
 * gives the shop's order. Where each copy has its own price, the lists run from the first copy on:
 * the horta starts with 0 Espigas at level 1 and ends with 70000 at level 28 for the sixth.
 */
export const BUILDINGS: Record<BuildingKind, BuildingDef> = {
  horta: {
    name: 'Horta',
    hint: 'Terra de arar, 12 por 4 quadrados. Só se planta nas hortas (e na estufa).',
    group: 'obra',
    w: 12,
    d: 4,
    door: false,
    solid: 'none',
    max: 6,
    level: [1, 5, 10, 16, 22, 28],
    espigas: [0, 2500, 9000, 25000, 45000, 70000],
    beauty: 0,
  },
  celeiro: {
    name: 'Celeiro',
    hint: 'Os bichos moram aqui, cada um no seu cercadinho. Depois dá para aumentar as vagas no Marceneiro.',
    group: 'obra',
    w: 11,
    d: 9,
    door: true,
    solid: 'all',
    max: 1,
    level: [5],
    espigas: [3000],
    mats: { madeira: 60, pedra: 40 },
    beauty: 0,
  },
  estufa: {
    name: 'Estufa',
    hint: 'Casa de vidro com 60 quadrados de terra por dentro, sempre molhados: nem regador, nem chuva.',
    group: 'obra',
    w: 12,
    d: 8,
    door: true,
    solid: 'walls',
    max: 1,
    level: [15],
    espigas: [30000],
    mats: { madeiraBoa: 30, pedra: 80, ferro: 10 },
    beauty: 10,
  },
  pomar: {
    name: 'Pomar',
    hint: 'Terra para árvores frutíferas, 6 por 6 quadrados. Demoram para pegar e dão fruta por muito tempo.',
    group: 'obra',
    w: 6,
    d: 6,
    door: false,
    solid: 'none',
    max: 2,
    level: [10, 22],
    espigas: [6000, 30000],
    mats: { madeira: 40 },
    beauty: 4,
  },
  fabrica: {
    name: 'Fábrica',
    hint: 'Transforma ovo em maionese, leite em queijo, uva em vinho: vale de 2,5 a 3 vezes mais.',
    group: 'obra',
    w: 8,
    d: 6,
    door: false,
    solid: 'all',
    max: 1,
    level: [20],
    espigas: [30000],
    mats: { madeiraBoa: 30, pedra: 100, ferro: 20 },
    beauty: 0,
  },
  bau: {
    name: 'Baú',
    hint: 'Mais um baú para pôr onde quiser na fazenda, com nome e as vagas das reformas.',
    group: 'guarda',
    w: 2,
    d: 1,
    door: false,
    solid: 'all',
    max: 60,
    level: [5],
    espigas: [3000, 5000, 7500, 10000],
    mats: { madeira: 50, cobre: 5 },
    beauty: 0,
  },
  bateria: {
    name: 'Armazém de bateria',
    hint: 'Guarda a carga das baterias (que o Marceneiro também vende). Sem ele, nenhuma automação funciona: nem o comedouro automático, nem os semeadores.',
    group: 'obra',
    w: 2,
    d: 2,
    door: false,
    solid: 'all',
    max: 1,
    level: [16],
    espigas: [15000],
    mats: { ferro: 20, ouro: 5, pedra: 60 },
    beauty: 0,
  },
  botao: {
    name: 'Botão do semeador',
    hint: 'Vem com o silo de sementes do lado (3 pacotes). Um aperto e todos os semeadores plantam em volta deles, com a semente do silo. Gasta 1 de carga do Armazém de bateria.',
    group: 'obra',
    w: 2,
    d: 1,
    door: false,
    solid: 'all',
    max: 1,
    level: [16],
    espigas: [6000],
    mats: { ferro: 5, cobre: 10 },
    beauty: 0,
  },
  espantalho_palha: {
    name: 'Espantalho de palha',
    hint: 'Sem espantalho, um corvo come uma planta madura por semana.',
    group: 'enfeite',
    w: 1,
    d: 1,
    door: false,
    solid: 'all',
    max: 2,
    level: [3],
    espigas: [250],
    mats: { fibra: 15, madeira: 5 },
    beauty: 1,
  },
  banco: {
    name: 'Banco de praça',
    hint: 'Para sentar e ver a roça crescer.',
    group: 'enfeite',
    w: 2,
    d: 1,
    door: false,
    solid: 'all',
    max: 6,
    level: [1],
    espigas: [400],
    mats: { madeira: 10 },
    beauty: 2,
  },
  canteiro: {
    name: 'Canteiro de flores',
    hint: 'Flores de todas as cores, cercadas de pedrinha.',
    group: 'enfeite',
    w: 2,
    d: 2,
    door: false,
    solid: 'all',
    max: 8,
    level: [2],
    espigas: [600],
    mats: { pedra: 10, fibra: 10 },
    beauty: 3,
  },
  poste: {
    name: 'Lampião',
    hint: 'Acende de noite.',
    group: 'enfeite',
    w: 1,
    d: 1,
    door: false,
    solid: 'all',
    max: 8,
    level: [4],
    espigas: [900],
    mats: { cobre: 2 },
    beauty: 2,
  },
  catavento: {
    name: 'Catavento',
    hint: 'Gira com o vento, que nem o moinho grande.',
    group: 'enfeite',
    w: 2,
    d: 2,
    door: false,
    solid: 'all',
    max: 2,
    level: [6],
    espigas: [3000],
    mats: { madeira: 30 },
    beauty: 8,
  },
  fonte: {
    name: 'Fonte',
    hint: 'Fonte de pedra com água correndo.',
    group: 'enfeite',
    w: 3,
    d: 3,
    door: false,
    solid: 'all',
    max: 1,
    level: [10],
    espigas: [15000],
    mats: { pedra: 60 },
    beauty: 20,
  },
  coreto: {
    name: 'Coreto',
    hint: 'Coreto branco de telhado vermelho, para as festas da roça.',
    group: 'enfeite',
    w: 4,
    d: 4,
    door: false,
    solid: 'all',
    max: 1,
    level: [18],
    espigas: [40000],
    mats: { madeiraBoa: 20 },
    beauty: 30,
  },
  estatua: {
    name: 'Estátua do Sr. Coruja',
    hint: 'Homenagem de bronze ao carteiro mais pontual da Vila.',
    group: 'enfeite',
    w: 2,
    d: 2,
    door: false,
    solid: 'all',
    max: 1,
    level: [25],
    espigas: [90000],
    mats: { ouro: 10 },
    beauty: 40,
  },
  espantalho: {
    name: 'Espantalho dourado',
    hint: 'Só para quem chegou ao topo. Os corvos fogem só de olhar.',
    group: 'enfeite',
    w: 1,
    d: 1,
    door: false,
    solid: 'all',
    max: 1,
    level: [35],
    espigas: [250000],
    mats: { ouro: 20, iridio: 5 },
    beauty: 50,
  },
}

/**
 * Carries no size of its own: `w` and `d` come from `BUILDINGS[k]`, so the kind is needed to know
 * which tiles it covers.
 */
export interface PlacedBuild {
  k: BuildingKind
  /** The column and row of its top left tile. */
  x: number
  y: number
  /** Quarter turns, 0 to 3. */
  r: number
  /** A chest's number, from 1 on: 0 is the one beside the house. */
  c?: number
  /** Its index among the farm's buildings, where those of a newer version are left out. */
  at?: number
}

/** In Espigas. */
export const BUILD_MOVE_COST = 95

/** The price of one more, for a farm that has `owned` of them. */
export function buildCost(kind: BuildingKind, owned: number): UpgradeCost {
  // A kind without materials gets an empty object here, so callers can go through `mats` without
  // checking for undefined. `max` isn't read: a farm that already has the most it may own still
  // gets a price back.
  const { level, espigas, mats = {} } = BUILDINGS[kind]
  // `owned` serves directly as the index, as the next copy's entry stands right after those
  // already paid for: two hortas owned gives index 2, so level 10 and 9000 Espigas. Past the end
  // the last entry holds: with seven baús the price stays at 10000. `owned` must be a whole number
  // from 0 up, since a negative one finds no entry.
  const entry = (list: readonly number[]) => list[Math.min(owned, list.length - 1)]
  // For kinds that have materials, `mats` is the table's own object and not a copy, so writing to
  // the result would change the price for every later call.
  return { level: entry(level), espigas: entry(espigas), mats }
}

/** Those that stand, and those that wait as kits. */
export const buildCount = (
  kind: BuildingKind,
  builds: readonly PlacedBuild[],
  kits: readonly BuildingKind[] = [],
): number => builds.filter(({ k }) => k === kind).length + kits.filter((kit) => kit === kind).length

/** The extra energy that a farm's beauty gives. */
export const beautyEnergy = (beauty: number): number => Math.floor(clamp(beauty, 0, 150) / 2)
