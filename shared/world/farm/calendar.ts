import { isRainingIn } from '../lake/biomes.ts'
import { CROP_IDS, CROPS, type CropId } from './goods/crops.ts'

const DAY_MS = 86_400_000

/** The farm's days turn at midnight UTC−3, wherever the player lives. */
const ZONE_OFFSET_MS = 10_800_000

/** Read it with the UTC getters. */
export const farmDate = (time: number): Date => new Date(time - ZONE_OFFSET_MS)

/** The date as the farm's records name it: "2026-01-31". */
export const farmDateKey = (time: number): string => farmDate(time).toISOString().slice(0, 10)

export interface FarmFestival {
  id: 'colheita' | 'abobora' | 'estrelas'
  name: string
  text: string
  /** On everything that pays. */
  mult: number
  /** Its first and last day of every month. */
  from: number
  to: number
}

export const FARM_FESTIVALS: readonly FarmFestival[] = [
  {
    id: 'colheita',
    name: 'Festa da Colheita',
    text: 'Bandeirinhas na Vila, Estrelinha à venda e tudo paga 10% a mais.',
    mult: 1.1,
    from: 1,
    to: 3,
  },
  {
    id: 'abobora',
    name: 'Feira da Abóbora',
    text: 'A Vila inteira atrás de abóbora: Estrelinha à venda e tudo paga 10% a mais.',
    mult: 1.1,
    from: 10,
    to: 12,
  },
  {
    id: 'estrelas',
    name: 'Noite das Estrelas',
    text: 'Todo mundo olhando para cima: Estrelinha à venda e tudo paga 10% a mais.',
    mult: 1.1,
    from: 20,
    to: 22,
  },
]

export function farmFestivalAt(time: number): FarmFestival | null {
  const day = farmDate(time).getUTCDate()
  return FARM_FESTIVALS.find(({ from, to }) => day >= from && day <= to) ?? null
}

export const WEEKLY_CROPS: readonly CropId[] = CROP_IDS.filter((id) => !CROPS[id].event && !CROPS[id].safra)

/** On the price of the crop of the week. */
export const WEEKLY_CROP_FACTOR = 1.15

/** Day 0 was a Thursday, and weeks begin on Monday. */
export const farmWeek = (time: number): number => Math.floor(((time - ZONE_OFFSET_MS) / DAY_MS + 3) / 7)

export const weeklyCrop = (time: number): CropId => WEEKLY_CROPS[farmWeek(time) % WEEKLY_CROPS.length]

/** What the animal fair sells to one farmer a week. */
export const FAIR_ANIMALS = 2

/** The animal fair is held on Saturdays and Sundays. */
export const isFairDay = (time: number): boolean => [6, 0].includes(farmDate(time).getUTCDay())

export const isRainingOnFarm = (time: number): boolean => isRainingIn('prado', time)

/** How far a night's sleep moves everything on the farm that runs on time. */
export const SLEEP_SKIP_S = 3600

/** The Espigas that the owl sends, by the farm's day. */
export const ANNIVERSARY_GIFTS: ReadonlyMap<number, number> = new Map([
  [30, 1000],
  [60, 2500],
  [100, 5000],
  [200, 10000],
])

export const anniversaryLetter = (day: number, espigas: number) => ({
  id: `aniv_${day}`,
  day,
  sender: 'Sr. Coruja',
  subject: `Dia ${day} da fazenda`,
  body: `Passei voando e contei: já são ${day} amanheceres aí. A Dona Quitéria ia ficar de queixo caído. Mandei uma ajudinha para o que você quiser inventar.`,
  espigas,
})
