import { BARN_LEVELS, TOOL_UPGRADES } from '#shared/world/farm/upgrades.ts'
import type { Point } from '#shared/world/geometry.ts'
import {
  type ShopId,
  VILLAGE_TO_CAVE,
  VILLAGE_TO_FARM,
  VILLAGE_TO_FIELD,
  type VillageRoadId,
} from '#shared/world/village.ts'

/** Below this level a shop's sign has a padlock; its panel tells what is locked. */
export const SHOP_UNLOCK_LEVELS: Partial<Record<ShopId, number>> = {
  ferreiro: TOOL_UPGRADES[1]!.level,
  animais: BARN_LEVELS[1].level,
  farmacia: BARN_LEVELS[1].level,
}

/** Called out to who is still far from the counter. */
export const KEEPER_GREETINGS: Record<ShopId, string> = {
  sementes: 'Seu Zeca: Chegue no balcão! Tem semente de graça todo dia, e eu compro a sua colheita.',
  caixa: 'Seu Tonico: Chegue no balcão: aqui suas Espigas viram moedas, no câmbio do dia.',
  ferreiro:
    'Seu Bento: Chegue no balcão com a ferramenta, os materiais e as Espigas, que eu deixo ela melhor!',
  animais:
    'Dona Marta: Chegue no balcão! Bichos do celeiro, as rações e, no fim de semana, a feira de animais.',
  farmacia: 'Dra. Lia: Chegue no balcão: tônico para bicho fraco e remédio para bicho doente.',
  marceneiro:
    'Seu Damião: Chegue no balcão! Horta, pomar, celeiro, estufa, fábrica e enfeite: eu construo, você escolhe o lugar.',
  museu: 'Dona Benta: Chegue no balcão! Gemas e fósseis da caverna têm lugar aqui, uma peça de cada.',
}

export const CAVE_LOCKED_TEXT =
  'Tábuas pregadas e um aviso: "Só fazendeiro de nível 4 para cima." O Seu Bento tira as tábuas quando você chegar lá.'

/** The roads end where another area begins. */
export const VILLAGE_EXITS: Record<VillageRoadId, { at: Point; label: string }> = {
  campo: { at: VILLAGE_TO_FIELD, label: 'Voltar ao campo' },
  fazenda: { at: VILLAGE_TO_FARM, label: 'Sua fazenda' },
  caverna: { at: VILLAGE_TO_CAVE, label: 'Descer a caverna' },
}
