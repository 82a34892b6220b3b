import type { AccessoryId } from '#shared/pet/accessories.ts'
import type { FurnitureId } from '#shared/pet/furniture/catalog.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { ANIMAL_IDS } from '../goods/animals.ts'
import { CROP_IDS } from '../goods/crops.ts'
import { FARM_DEBRIS } from '../land/debris.ts'
import { diaryProgress } from './progress.ts'
import {
  allAnimals,
  allCleared,
  allHarvests,
  animals,
  beauty,
  cleared,
  cropsHarvested,
  deepestFloor,
  farmerLevel,
  harvests,
  placed,
  reach,
  stat,
  tilledTiles,
  toolsOfTier,
  type Goal,
} from './goals.ts'
import { FARM_MAX_LEVEL } from '../levels.ts'
import type { FarmState } from '../state.ts'

export const FEAT_STAGES = [
  { id: 'comeco', name: 'Primeiros calos', hint: 'Sai nos primeiros dias de roça.' },
  { id: 'meio', name: 'Fazenda de respeito', hint: 'Para quem já tem celeiro e foi fundo na caverna.' },
  { id: 'fim', name: 'Lá no topo', hint: 'Coisa de semanas de dedicação.' },
  { id: 'lenda', name: 'Lendas da roça', hint: 'O diário inteiro e os feitos mais absurdos.' },
  {
    id: 'primeiro',
    name: 'Primeiro do mundo',
    hint: 'Existe uma só de cada. Quem cumprir primeiro leva, e acabou.',
  },
] as const

export type FeatStageId = (typeof FEAT_STAGES)[number]['id']

/** A feat has the id of the piece of furniture or the accessory that it gives. */
type Prize =
  | { kind: 'item'; id: FurnitureId; variant: string }
  | { kind: 'accessory'; id: AccessoryId; variant?: undefined }

export type FeatDef = Prize & {
  stage: FeatStageId
  /** Only the first farm in the world that meets it gets the prize. */
  first?: true
  hint: string
  goal: Goal
}

const speciesInBarn = (farm: FarmState) => ANIMAL_IDS.filter((species) => animals(species)(farm) > 0).length

export const FEATS: readonly FeatDef[] = [
  {
    id: 'chapeu-furado',
    stage: 'comeco',
    kind: 'accessory',
    hint: 'Faça a primeira colheita da sua vida.',
    goal: reach(1, allHarvests),
  },
  {
    id: 'lenco-xadrez',
    stage: 'comeco',
    kind: 'accessory',
    hint: 'Venda 10 coisas ao Seu Zeca, na Casa das Sementes.',
    goal: reach(10, stat('sold')),
  },
  {
    id: 'piso-terra-batida',
    stage: 'comeco',
    kind: 'item',
    variant: 'batida',
    hint: 'Are 12 quadrados de terra.',
    goal: reach(12, tilledTiles),
  },
  {
    id: 'espantalho-pano',
    stage: 'comeco',
    kind: 'item',
    variant: 'remendado',
    hint: 'Corte 30 matos do terreno.',
    goal: reach(30, cleared('mato')),
  },
  {
    id: 'parede-tabua-roca',
    stage: 'comeco',
    kind: 'item',
    variant: 'cru',
    hint: 'Tire 60 obstáculos do terreno.',
    goal: reach(60, allCleared),
  },
  {
    id: 'caixote-rabanete',
    stage: 'comeco',
    kind: 'item',
    variant: 'madeira',
    hint: 'Colha 25 rabanetes.',
    goal: reach(25, harvests('rabanete')),
  },
  {
    id: 'regador-margaridas',
    stage: 'comeco',
    kind: 'item',
    variant: 'lata',
    hint: 'Regue 100 vezes.',
    goal: reach(100, stat('watered')),
  },
  {
    id: 'picareta-pendurada',
    stage: 'comeco',
    kind: 'item',
    variant: 'ferro',
    hint: 'Chegue ao andar 4 da caverna.',
    goal: reach(4, deepestFloor),
  },
  {
    id: 'placa-galinha-brava',
    stage: 'comeco',
    kind: 'item',
    variant: 'tabua',
    hint: 'Compre a primeira galinha com a Dona Marta.',
    goal: reach(1, animals('galinha')),
  },
  {
    id: 'parede-celeiro',
    stage: 'meio',
    kind: 'item',
    variant: 'vermelho',
    hint: 'Construa o celeiro.',
    goal: reach(1, (farm) => farm.barn.level),
  },
  {
    id: 'rolos-feno',
    stage: 'meio',
    kind: 'item',
    variant: 'dourado',
    hint: 'Recolha 30 produtos dos bichos no celeiro.',
    goal: reach(30, stat('collected')),
  },
  {
    id: 'galinheiro-mini',
    stage: 'meio',
    kind: 'item',
    variant: 'pintado',
    hint: 'Tenha 4 galinhas ao mesmo tempo.',
    goal: reach(4, animals('galinha')),
  },
  {
    id: 'piso-feno',
    stage: 'meio',
    kind: 'item',
    variant: 'palha',
    hint: 'Tenha 6 bichos no celeiro.',
    goal: reach(6, allAnimals),
  },
  {
    id: 'capacete-mineiro',
    stage: 'meio',
    kind: 'accessory',
    hint: 'Chegue ao andar 10 da caverna.',
    goal: reach(10, deepestFloor),
  },
  {
    id: 'carrinho-aboboras',
    stage: 'meio',
    kind: 'item',
    variant: 'madeira',
    hint: 'Colha 10 abóboras.',
    goal: reach(10, harvests('abobora')),
  },
  {
    id: 'restia-milho',
    stage: 'meio',
    kind: 'item',
    variant: 'seco',
    hint: 'Colha 100 milhos.',
    goal: reach(100, harvests('milho')),
  },
  {
    id: 'janela-moinho',
    stage: 'meio',
    kind: 'item',
    variant: 'tarde',
    hint: 'Tenha 3 hortas no terreno.',
    goal: reach(3, placed('horta')),
  },
  {
    id: 'abelhinhas',
    stage: 'meio',
    kind: 'accessory',
    hint: 'Enfeite a fazenda até 40 de beleza.',
    goal: reach(40, beauty),
  },
  {
    id: 'cesto-colheita',
    stage: 'meio',
    kind: 'accessory',
    hint: 'Faça 300 colheitas.',
    goal: reach(300, allHarvests),
  },
  {
    id: 'moinho-vento',
    stage: 'fim',
    kind: 'item',
    variant: 'branco',
    hint: 'Limpe o terreno inteiro, até o último toco.',
    goal: reach(FARM_DEBRIS.length, allCleared),
  },
  {
    id: 'quadro-rebanho',
    stage: 'fim',
    kind: 'item',
    variant: 'moldura',
    hint: 'Tenha um bicho de cada espécie ao mesmo tempo.',
    goal: reach(ANIMAL_IDS.length, speciesInBarn),
  },
  {
    id: 'piso-horta',
    stage: 'fim',
    kind: 'item',
    variant: 'canteiros',
    hint: 'Tenha 4 hortas e a estufa.',
    goal: reach(5, (farm) => Math.min(placed('horta')(farm), 4) + Math.min(placed('estufa')(farm), 1)),
  },
  {
    id: 'parede-campo-dourado',
    stage: 'fim',
    kind: 'item',
    variant: 'trigal',
    hint: 'Faça 100 colheitas de qualidade ouro.',
    goal: reach(100, stat('golds')),
  },
  {
    id: 'aura-colheita',
    stage: 'fim',
    kind: 'accessory',
    hint: 'Chegue ao nível 28 de fazendeiro.',
    goal: reach(28, farmerLevel),
  },
  {
    id: 'veio-iridio',
    stage: 'fim',
    kind: 'item',
    variant: 'violeta',
    hint: 'Chegue ao andar 40, o fundo da caverna.',
    goal: reach(40, deepestFloor),
  },
  {
    id: 'ferramentas-iridio',
    stage: 'fim',
    kind: 'item',
    variant: 'iridio',
    hint: 'Tenha as 5 ferramentas de irídio.',
    goal: reach(5, toolsOfTier(4)),
  },
  {
    id: 'trator-vermelho',
    stage: 'fim',
    kind: 'item',
    variant: 'vermelho',
    hint: 'Faça 3.000 colheitas.',
    goal: reach(3000, allHarvests),
  },
  {
    id: 'coroa-espigas',
    stage: 'fim',
    kind: 'accessory',
    hint: 'Chegue ao nível máximo de fazendeiro.',
    goal: reach(FARM_MAX_LEVEL, farmerLevel),
  },
  {
    id: 'diario-dourado',
    stage: 'lenda',
    kind: 'item',
    variant: 'ouro',
    hint: 'Complete 100% do diário da fazenda.',
    goal: diaryProgress,
  },
  {
    id: 'poleiro-coruja',
    stage: 'lenda',
    kind: 'item',
    variant: 'carteiro',
    hint: 'Complete 100% do diário: o Sr. Coruja se muda para o seu quarto.',
    goal: diaryProgress,
  },
  {
    id: 'estufa-cristal',
    stage: 'lenda',
    kind: 'item',
    variant: 'cristal',
    hint: 'Enfeite a fazenda até 150 de beleza.',
    goal: reach(150, beauty),
  },
  {
    id: 'parede-quatro-estacoes',
    stage: 'lenda',
    kind: 'item',
    variant: 'ano',
    hint: 'Colha 100 de cada uma das culturas do jogo.',
    goal: reach(
      CROP_IDS.length,
      cropsHarvested((count) => count >= 100),
    ),
  },
  {
    id: 'piso-ouro-vivo',
    stage: 'primeiro',
    kind: 'item',
    variant: 'vivo',
    first: true,
    hint: 'Seja a primeira pessoa a lotar o celeiro com 12 bichos.',
    goal: reach(12, allAnimals),
  },
  {
    id: 'asas-trigo',
    stage: 'primeiro',
    kind: 'accessory',
    first: true,
    hint: 'Seja a primeira pessoa a limpar o terreno inteiro.',
    goal: reach(FARM_DEBRIS.length, allCleared),
  },
  {
    id: 'coracao-montanha',
    stage: 'primeiro',
    kind: 'item',
    variant: 'iridio',
    first: true,
    hint: 'Seja a primeira pessoa a chegar ao andar 40 da caverna.',
    goal: reach(40, deepestFloor),
  },
  {
    id: 'lua-colheita',
    stage: 'primeiro',
    kind: 'item',
    variant: 'cheia',
    first: true,
    hint: 'Seja a primeira pessoa a fazer 500 colheitas de ouro.',
    goal: reach(500, stat('golds')),
  },
  {
    id: 'trono-colheita',
    stage: 'primeiro',
    kind: 'item',
    variant: 'ouro',
    first: true,
    hint: 'Seja a primeira pessoa a chegar ao nível máximo de fazendeiro.',
    goal: reach(FARM_MAX_LEVEL, farmerLevel),
  },
  {
    id: 'coroa-colono',
    stage: 'primeiro',
    kind: 'accessory',
    first: true,
    hint: 'Seja a primeira pessoa a completar 100% do diário.',
    goal: diaryProgress,
  },
]

export const findFeat = (id: string): FeatDef | undefined => FEATS.find((feat) => feat.id === id)

/** What it gives. */
export const featPiece = ({ kind, id, variant }: FeatDef): PetPiece =>
  kind === 'item' ? { kind, item: id, variant } : { kind, accessory: id }

export function featMet(feat: FeatDef, farm: FarmState): boolean {
  const [have, need] = feat.goal(farm)
  return have >= need
}
