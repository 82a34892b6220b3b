// The signs of the farm, and what they say to who asks.
import type { BuildingKind } from '#shared/world/farm/land/buildings.ts'
import { BARN_FEEDER, HOUSE_SPOTS } from '#shared/world/farm/land/interiors.ts'
import { FARM_CHEST, FARM_HOUSE, FARM_POND, OWL_SPOT } from '#shared/world/farm/land/map.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { FarmPlace } from '../engine/farm-controller.ts'

export interface Hotspot {
  label: string
  at: Point
  /** Above the ground, in world units. */
  lift: number
  place: FarmPlace
  text: string
}

const inHouse = (spot: keyof typeof HOUSE_SPOTS, label: string, lift: number, text: string): Hotspot => ({
  label,
  at: HOUSE_SPOTS[spot],
  lift,
  place: 'house',
  text,
})

export const FARM_HOTSPOTS = {
  casa: {
    label: 'Casa',
    at: FARM_HOUSE,
    lift: 8.4,
    place: null,
    text: 'Sua casa. Ande até a porta da varanda para entrar: lá dentro tem a cama, o fogão e o rádio.',
  },
  bau: {
    label: 'Baú',
    at: FARM_CHEST,
    lift: 1.5,
    place: null,
    text: 'Chegue perto do baú para abrir: ele guarda o que não cabe na bolsa.',
  },
  lago: {
    label: 'Lago',
    at: { x: FARM_POND.x, y: FARM_POND.y - 0.4 * FARM_POND.ry },
    lift: 1.4,
    place: null,
    text: 'Com o regador na mão, chegue na beira e aperte Espaço (ou clique) para encher.',
  },
  coruja: {
    label: 'Sr. Coruja',
    at: OWL_SPOT,
    lift: 2.6,
    place: null,
    text: 'Chegue perto e clique para conversar.',
  },
  comedouro: {
    label: 'Comedouro',
    at: BARN_FEEDER,
    lift: 2.2,
    place: 'barn',
    text: 'Chegue perto e clique para pôr a ração da bolsa no comedouro.',
  },
  quadro: {
    label: 'Quadro',
    at: { x: BARN_FEEDER.x, y: BARN_FEEDER.y - 14 },
    lift: 6,
    place: 'barn',
    text: 'O quadro do celeiro: todos os bichos, o comedouro e as vagas.',
  },
  h_cama: inHouse('cama', 'Cama', 1.6, 'De noite, dormir adianta tudo que usa tempo.'),
  h_radio: inHouse('radio', 'Rádio', 2.2, 'Previsão do tempo e as notícias da roça.'),
  h_calendario: inHouse('calendario', 'Calendário', 3.4, 'O Dia da fazenda e as festas da Vila.'),
  h_fogao: inHouse('fogao', 'Fogão', 1.9, 'Comer devolve energia.'),
  h_geladeira: inHouse('geladeira', 'Geladeira', 2.9, 'O que está fresco na sua bolsa.'),
  h_estante: inHouse('estante', 'Almanaque', 3.4, 'Todas as culturas e a maestria de cada uma.'),
  h_mesa: inHouse('mesa', 'Mesa', 2, 'O caderno da fazenda.'),
} satisfies Record<string, Hotspot>

export type HotspotId = keyof typeof FARM_HOTSPOTS

interface BuildSign {
  lift: number
  text: string
}

/** Over what the user has built; beds and ornaments have none. */
export const BUILD_SIGNS: Partial<Record<BuildingKind, BuildSign>> = {
  celeiro: {
    lift: 9.2,
    text: 'Ande até a porta do celeiro para entrar: lá dentro ficam os bichos, o comedouro e o chocador.',
  },
  estufa: {
    lift: 5.2,
    text: 'Dentro da estufa a terra fica sempre molhada: are, plante e colha sem regador.',
  },
  fabrica: {
    lift: 6.6,
    text: 'Chegue perto e clique: a fábrica transforma o que a fazenda produz.',
  },
  pomar: {
    lift: 3.2,
    text: 'Só árvores se plantam aqui, com um quadrado livre entre elas. As mudas estão na Casa das Sementes.',
  },
  bau: { lift: 1.5, text: 'Chegue perto do baú para abrir (ou aperte E do lado dele).' },
  bateria: {
    lift: 2.6,
    text: 'Chegue perto e clique: ponha baterias e veja a carga das automações.',
  },
  botao: {
    lift: 1.9,
    text: 'Chegue perto e clique: o silo de sementes e o botão que faz os semeadores plantarem.',
  },
}
