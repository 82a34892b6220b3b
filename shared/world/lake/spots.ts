import { boundingBox, points, type CornerRect, type Point, type Polygon } from '../geometry.ts'
import type { BiomeId } from './biomes.ts'
import type { FishRarity } from './fish-kinds.ts'
import { blob, ribbon, roundBlob, smoothPath } from './shapes.ts'
import type { RodId } from './tackle.ts'

export interface FishingSpot<Id extends string = SpotId> {
  id: Id
  name: string
  biome: BiomeId
  kind: 'agua' | 'lava'
  /** Shown to whoever arrives. */
  about: string
  polys: readonly Polygon[]
  /** A river's centre line. */
  line?: readonly Point[]
  /** From `min` (or 0) at the shore to `max`, over the distance `ramp`. */
  depth: { ramp: number; max: number; min?: number }
  /** A factor on the wait for a bite. */
  bite?: number
  /** Factors on the rarities' chances. */
  boost?: Partial<Record<FishRarity, number>>
  minRod?: RodId
  sign: Point
  /** Around all its polygons. */
  box: CornerRect
}

const THAW_STREAM = smoothPath(points([790, 290], [870, 345], [930, 440], [990, 560], [1020, 670]))
const GENTLE_RIVER = smoothPath(points([1020, 800], [990, 870], [960, 930], [925, 1010]))

const SPOTS = [
  {
    id: 'sereno',
    name: 'Lago Sereno',
    biome: 'prado',
    kind: 'agua',
    about: 'Raso na beira, abismo no meio. Da ponta do píer dá para pescar de tudo um pouco.',
    polys: [blob(900, 1180, 260, 190, 1.3, 0.07, 40)],
    depth: { ramp: 260, max: 1 },
    sign: { x: 820, y: 1430 },
  },
  {
    id: 'juncos',
    name: 'Remanso dos Juncos',
    biome: 'prado',
    kind: 'agua',
    about: 'Água rasa e peixe com fome: morde rápido, mas quase sempre é dos comuns.',
    polys: [blob(420, 1290, 120, 75, 4.1, 0.08)],
    depth: { ramp: 80, max: 0.3 },
    bite: 0.8,
    boost: { comum: 1.2 },
    sign: { x: 470, y: 1420 },
  },
  {
    id: 'cascata',
    name: 'Poço da Cascata',
    biome: 'bosque',
    kind: 'agua',
    about: 'Fundo e barulhento. O peixe demora a ouvir a isca, só que vêm mais raros.',
    polys: [blob(1020, 760, 85, 65, 2.2, 0.07)],
    depth: { ramp: 50, max: 0.78 },
    bite: 1.15,
    boost: { raro: 1.15 },
    sign: { x: 1140, y: 800 },
  },
  {
    id: 'buracos',
    name: 'Buracos no Gelo',
    biome: 'neve',
    kind: 'agua',
    about: 'Debaixo do gelo já é abismo. A espera é longa e rende mais raros e épicos.',
    polys: [roundBlob(480, 300, 22, 1), roundBlob(605, 362, 22, 2), roundBlob(655, 268, 22, 3)],
    depth: { ramp: 1, max: 0.62, min: 0.62 },
    bite: 1.2,
    boost: { raro: 1.12, epico: 1.08 },
    sign: { x: 540, y: 420 },
  },
  {
    id: 'glacial',
    name: 'Lagoa Glacial',
    biome: 'neve',
    kind: 'agua',
    about: 'Gelada, funda e transparente. Os épicos gostam do sossego daqui.',
    polys: [blob(1180, 230, 140, 90, 5.5, 0.07)],
    depth: { ramp: 90, max: 0.85 },
    boost: { epico: 1.08 },
    sign: { x: 1240, y: 360 },
  },
  {
    id: 'caldeirao',
    name: 'Caldeirão de Lava',
    biome: 'lava',
    kind: 'lava',
    about: 'Lava! Só peixes de fogo, e só a Vara das Almas aguenta o calor.',
    polys: [blob(1900, 430, 220, 150, 3.7, 0.07, 40)],
    depth: { ramp: 150, max: 0.95 },
    boost: { raro: 0.5, epico: 1.5, lendario: 2.2 },
    minRod: 'almas',
    sign: { x: 1960, y: 640 },
  },
  {
    id: 'termas',
    name: 'Fontes Termais',
    biome: 'lava',
    kind: 'agua',
    about: 'Rasinho e quentinho. Peixe relaxado morde sem pensar duas vezes.',
    polys: [roundBlob(1560, 720, 38, 4), roundBlob(1630, 795, 30, 5), roundBlob(1515, 805, 28, 6)],
    depth: { ramp: 30, max: 0.3 },
    bite: 0.75,
    sign: { x: 1690, y: 720 },
  },
  {
    id: 'obsidiana',
    name: 'Lagoa de Obsidiana',
    biome: 'lava',
    kind: 'agua',
    about: 'Um espelho preto que desce até o abismo. Boa pedida para quem quer um épico.',
    polys: [blob(2170, 760, 110, 80, 6.2, 0.07)],
    depth: { ramp: 70, max: 0.9 },
    boost: { epico: 1.12 },
    sign: { x: 2060, y: 880 },
  },
  {
    id: 'atoleiro',
    name: 'Atoleiro',
    biome: 'brejo',
    kind: 'agua',
    about: 'Mais lama que água. A fisgada vem logo, e os incomuns adoram a sujeira.',
    polys: [
      blob(1620, 1190, 70, 45, 7.1, 0.07),
      blob(1590, 1400, 60, 42, 8.3, 0.07),
      blob(1790, 1420, 65, 40, 9.2, 0.07),
    ],
    depth: { ramp: 40, max: 0.3 },
    bite: 0.9,
    boost: { incomum: 1.15 },
    sign: { x: 1680, y: 1250 },
  },
  {
    id: 'ruinas',
    name: 'Ruínas Afogadas',
    biome: 'brejo',
    kind: 'agua',
    about: 'Tem uma cidade inteira lá no fundo, e os raros ficaram com as melhores casas.',
    polys: [blob(2060, 1180, 170, 120, 2.9, 0.07, 36)],
    depth: { ramp: 110, max: 0.75 },
    boost: { raro: 1.1 },
    sign: { x: 1840, y: 1230 },
  },
  {
    id: 'almas',
    name: 'Poço das Almas',
    biome: 'brejo',
    kind: 'agua',
    about: 'Ninguém nunca achou o fundo. Tenha paciência: épicos e lendários rondam por aqui.',
    polys: [blob(1900, 1560, 95, 80, 1.9, 0.06)],
    depth: { ramp: 45, max: 1 },
    bite: 1.25,
    boost: { epico: 1.1, lendario: 1.05 },
    sign: { x: 1760, y: 1600 },
  },
  {
    id: 'degelo',
    name: 'Riacho do Degelo',
    biome: 'neve',
    kind: 'agua',
    about: 'Raso, ligeiro e de doer os dedos. Com esse frio, o peixe custa a abrir a boca.',
    polys: [ribbon(THAW_STREAM, 36)],
    line: THAW_STREAM,
    depth: { ramp: 14, max: 0.25 },
    bite: 1.2,
    sign: { x: 830, y: 420 },
  },
  {
    id: 'manso',
    name: 'Rio Manso',
    biome: 'bosque',
    kind: 'agua',
    about: 'Corre sem pressa e mal cobre o joelho. Bom lugar para os incomuns.',
    polys: [ribbon(GENTLE_RIVER, 44)],
    line: GENTLE_RIVER,
    depth: { ramp: 18, max: 0.3 },
    boost: { incomum: 1.2 },
    sign: { x: 870, y: 960 },
  },
] as const satisfies readonly Omit<FishingSpot<string>, 'box'>[]

export type SpotId = (typeof SPOTS)[number]['id']

export const FISHING_SPOTS: readonly FishingSpot[] = SPOTS.map((spot) => ({
  ...spot,
  box: boundingBox(spot.polys.flat()),
}))

export const FISHING_SPOT_BY_ID = Object.fromEntries(FISHING_SPOTS.map((spot) => [spot.id, spot])) as Record<
  SpotId,
  FishingSpot
>
