/*
 * Defines the goods a farmer buys rather than grows: field supplies, automation items and gear to
 * equip, each with a price, a farmer level and sometimes materials on top. For field supplies and
 * automation items the id tuples come first, the id types are derived from them, and the tables
 * keyed by those types must then cover every id. Gear goes the other way: its type is written by
 * hand and its id list is read from the table. The guards narrow loose strings to these ids, so
 * that the tables can be indexed with them.
 */
import { idsOf, isIdOf } from '#shared/tables.ts'
import type { Materials } from './materials.ts'

/** Something that a village shop sells from a farmer level on. */
export interface SupplyDef {
  name: string
  price: number
  level: number
  /** Paid on top of the price. */
  mats?: Materials
  /**
   * Player text that spells out figures kept elsewhere as numbers, such as 23 minutes for a
   * `burnS` of 1380 (23 * 60), so both have to change together.
   */
  hint: string
}

/**
 * Without `as const` the types derived below would widen to plain `string`, and the tables would
 * no longer be checked for missing ids.
 */
export const FERTILISER_IDS = ['adubo', 'adubo_bom', 'acelerador'] as const
export const SPRINKLER_IDS = ['aspersor', 'aspersor_bom'] as const
export const FIELD_SUPPLY_IDS = [...FERTILISER_IDS, ...SPRINKLER_IDS] as const

export type FertiliserId = (typeof FERTILISER_IDS)[number]
export type SprinklerId = (typeof SPRINKLER_IDS)[number]
export type FieldSupplyId = FertiliserId | SprinklerId

export const FIELD_SUPPLIES: Record<FieldSupplyId, SupplyDef> = {
  adubo: { name: 'Adubo', price: 10, level: 3, hint: 'Na planta: mais chance de colheita prata e ouro.' },
  adubo_bom: {
    name: 'Adubo bom',
    price: 30,
    level: 12,
    hint: 'Na planta: muito mais chance de prata e ouro.',
  },
  acelerador: { name: 'Acelerador', price: 20, level: 6, hint: 'Na planta: cresce 25% mais rápido.' },
  aspersor: {
    name: 'Aspersor',
    price: 900,
    level: 8,
    hint: 'Num quadrado sem arar: rega sozinho os 8 em volta.',
  },
  aspersor_bom: {
    name: 'Aspersor bom',
    price: 3500,
    level: 18,
    hint: 'Num quadrado sem arar: rega sozinho os 24 em volta (5x5).',
  },
}

/** On the growing time of a plant that got the `acelerador`. */
export const ACCELERATOR_FACTOR = 0.75

/** The work area that each sprinkler keeps wet. */
export const SPRINKLER_AREAS: Record<SprinklerId, number> = { aspersor: 2, aspersor_bom: 4 }

/**
 * Compares one by one because `includes` on this tuple would accept only its own literal ids as an
 * argument, not any string. Null and undefined match nothing and give false.
 */
export const isFertiliser = (id: string | null | undefined): id is FertiliserId =>
  FERTILISER_IDS.some((fertiliser) => fertiliser === id)
export const isSprinkler = isIdOf(SPRINKLER_AREAS)

export interface AutomationDef extends SupplyDef {
  /** The charges that a battery adds. */
  uses?: number
}

export const BATTERY_IDS = ['bat_curta', 'bat_media', 'bat_forte'] as const
/**
 * The batteries are spread in, so a new one in `BATTERY_IDS` becomes an `AutomationId` too, and
 * `AUTOMATION_ITEMS` won't compile until it has an entry.
 */
export const AUTOMATION_IDS = ['semeador', ...BATTERY_IDS] as const

export type BatteryId = (typeof BATTERY_IDS)[number]
export type AutomationId = (typeof AUTOMATION_IDS)[number]

export const AUTOMATION_ITEMS: Record<AutomationId, AutomationDef> = {
  semeador: {
    name: 'Semeador automático',
    price: 1800,
    level: 16,
    mats: { ferro: 2, madeiraBoa: 2 },
    hint: 'Vai num canto entre quatro quadrados da horta. O Botão faz ele plantar nos quatro, com a semente do silo.',
  },
  bat_curta: {
    name: 'Bateria curta',
    price: 900,
    level: 16,
    uses: 30,
    hint: '30 usos no Armazém de bateria.',
  },
  bat_media: {
    name: 'Bateria média',
    price: 2500,
    level: 16,
    uses: 100,
    hint: '100 usos no Armazém de bateria.',
  },
  bat_forte: {
    name: 'Bateria forte',
    price: 6000,
    level: 20,
    uses: 300,
    hint: '300 usos no Armazém de bateria.',
  },
}

export const isAutomationItem = isIdOf(AUTOMATION_ITEMS)

export interface GearDef extends SupplyDef {
  /** A torch's seconds of light. */
  burnS?: number
  /** No creature of the cave attacks while it burns. */
  guard?: true
}

/**
 * A new torch id has to be added to `isTorch` by hand: the compiler doesn't check that the guard
 * covers this whole type.
 */
export type TorchId = 'tocha' | 'tocha_forte'
export type GearId = 'botas' | TorchId

export const GEAR_ITEMS: Record<GearId, GearDef> = {
  botas: {
    name: 'Botas de andarilho',
    price: 18000,
    level: 15,
    mats: { ferro: 10, fibra: 40 },
    hint: 'Calçadas, Shift faz andar bem mais rápido na fazenda, na Vila e na caverna. Não quebram nunca.',
  },
  tocha: {
    name: 'Tocha',
    price: 90,
    level: 20,
    burnS: 1380,
    hint: 'Na caverna escura (andar 35 em diante), ilumina tudo por 23 minutos. Só queima lá embaixo.',
  },
  tocha_forte: {
    name: 'Tocha de cristal',
    price: 600,
    level: 25,
    burnS: 1380,
    guard: true,
    hint: 'Ilumina por 23 minutos e nenhum bicho da caverna ataca enquanto ela queima. Só queima do andar 35 para baixo.',
  },
}

export const GEAR_IDS = idsOf(GEAR_ITEMS)
export const isGearItem = isIdOf(GEAR_ITEMS)
/**
 * Decides stack size and equipment slot as well: a torch stacks to 5 in `stackMax` and fits only
 * slot 1 in `equipSlotAccepts`.
 */
export const isTorch = (id: string | null | undefined): id is TorchId =>
  id === 'tocha' || id === 'tocha_forte'

/** The first equipment slot is for the boots, the second for torches. */
export const equipSlotAccepts = (slot: number, id: string): boolean =>
  (slot === 0 && id === 'botas') || (slot === 1 && isTorch(id))
