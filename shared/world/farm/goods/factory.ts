import { idsOf, isIdOf } from '#shared/tables.ts'
import type { AnimalProductId, GoodDef } from './animals.ts'
import type { CropId } from './crops.ts'

const GOODS = {
  maionese: { name: 'Maionese', sell: 130, color: '#fff3c4' },
  queijo: { name: 'Queijo', sell: 470, color: '#f7cf52' },
  queijo_cabra: { name: 'Queijo de cabra', sell: 580, color: '#f6efd5' },
  tecido: { name: 'Tecido', sell: 950, color: '#cfe0f5' },
  tecido_nobre: { name: 'Tecido nobre', sell: 3200, color: '#d8b6ff' },
  hidromel: { name: 'Hidromel', sell: 920, color: '#e8a820' },
  vinho: { name: 'Vinho', sell: 100, color: '#7a2146' },
  geleia: { name: 'Geleia', sell: 26, color: '#d8324e' },
  molho: { name: 'Molho de tomate', sell: 15, color: '#c92f22' },
  chocolate: { name: 'Chocolate', sell: 170, color: '#5e3517' },
  farinha: { name: 'Farinha', sell: 80, color: '#f3ead2' },
  cafe_torrado: { name: 'Café torrado', sell: 50, color: '#3e2413' },
  perfume: { name: 'Perfume', sell: 150, color: '#c7a6f2' },
} satisfies Record<string, GoodDef>

export type ArtisanId = keyof typeof GOODS

export const ARTISAN_GOODS: Record<ArtisanId, GoodDef> = GOODS
export const ARTISAN_IDS = idsOf(GOODS)
export const isArtisanGood = isIdOf(GOODS)

/** Each does one job at a time. */
export const FACTORY_MACHINES = 4

/** Turns `n` of `in` into one `out`, in `s` connected seconds. */
export interface FactoryJob {
  id: ArtisanId
  in: CropId | AnimalProductId
  n: number
  out: ArtisanId
  s: number
  level: number
}

export const FACTORY_JOBS: readonly FactoryJob[] = [
  { id: 'maionese', in: 'ovo', n: 1, out: 'maionese', s: 7200, level: 20 },
  { id: 'molho', in: 'tomate', n: 1, out: 'molho', s: 3600, level: 20 },
  { id: 'geleia', in: 'morango', n: 1, out: 'geleia', s: 7200, level: 20 },
  { id: 'queijo', in: 'leite', n: 1, out: 'queijo', s: 14400, level: 20 },
  { id: 'farinha', in: 'trigo', n: 1, out: 'farinha', s: 7200, level: 20 },
  { id: 'cafe_torrado', in: 'cafe', n: 1, out: 'cafe_torrado', s: 7200, level: 21 },
  { id: 'queijo_cabra', in: 'leiteCabra', n: 1, out: 'queijo_cabra', s: 14400, level: 22 },
  { id: 'vinho', in: 'uva', n: 1, out: 'vinho', s: 21600, level: 22 },
  { id: 'tecido', in: 'la', n: 1, out: 'tecido', s: 21600, level: 23 },
  { id: 'perfume', in: 'lavanda', n: 1, out: 'perfume', s: 18000, level: 24 },
  { id: 'hidromel', in: 'mel', n: 1, out: 'hidromel', s: 28800, level: 25 },
  { id: 'chocolate', in: 'cacau', n: 1, out: 'chocolate', s: 21600, level: 28 },
  { id: 'tecido_nobre', in: 'la_nobre', n: 1, out: 'tecido_nobre', s: 43200, level: 30 },
]
