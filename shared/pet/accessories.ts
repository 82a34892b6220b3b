import type { KitId } from './kits.ts'
import type { Rarity } from './rarities.ts'

export const ACCESSORY_SLOTS = [
  { id: 'cabeca', name: 'Cabeça' },
  { id: 'rosto', name: 'Rosto' },
  { id: 'pescoco', name: 'Pescoço' },
  { id: 'ouvidos', name: 'Ouvidos' },
  { id: 'costas', name: 'Costas' },
  { id: 'efeito', name: 'Efeito' },
] as const

export type AccessorySlot = (typeof ACCESSORY_SLOTS)[number]['id']

export interface AccessoryDef<Id extends string = AccessoryId> {
  id: Id
  name: string
  rarity: Rarity
  slot: AccessorySlot
  kit?: KitId
  /** Overrules the rarity where it is given: ask `isUniqueAccessory`, not this field. */
  unique?: boolean
}

const FIRST_ACCESSORIES = [
  { id: 'laco', name: 'Laço', rarity: 'comum', slot: 'cabeca' },
  { id: 'flor', name: 'Florzinha', rarity: 'comum', slot: 'cabeca' },
  { id: 'bone', name: 'Boné', rarity: 'comum', slot: 'cabeca' },
  { id: 'bandana', name: 'Bandana', rarity: 'comum', slot: 'cabeca' },
  { id: 'tiara', name: 'Tiara de flores', rarity: 'comum', slot: 'cabeca' },
  { id: 'gorro', name: 'Gorro de lã', rarity: 'comum', slot: 'cabeca' },
  { id: 'chef', name: 'Chapéu de chef', rarity: 'comum', slot: 'cabeca' },
  { id: 'orelhas-gato', name: 'Orelhinhas de gato', rarity: 'comum', slot: 'cabeca' },
  { id: 'orelhas-coelho', name: 'Orelhas de coelho', rarity: 'comum', slot: 'cabeca' },
  { id: 'chapeu', name: 'Chapéu de festa', rarity: 'raro', slot: 'cabeca' },
  { id: 'pirata', name: 'Chapéu de pirata', rarity: 'raro', slot: 'cabeca' },
  { id: 'cowboy', name: 'Chapéu de cowboy', rarity: 'raro', slot: 'cabeca' },
  { id: 'viking', name: 'Capacete viking', rarity: 'raro', slot: 'cabeca' },
  { id: 'girassol', name: 'Girassol', rarity: 'raro', slot: 'cabeca' },
  { id: 'capuz-ninja', name: 'Faixa ninja', rarity: 'raro', slot: 'cabeca' },
  { id: 'cartola', name: 'Cartola elegante', rarity: 'épico', slot: 'cabeca' },
  { id: 'astronauta', name: 'Capacete de astronauta', rarity: 'épico', slot: 'cabeca' },
  { id: 'diabinho', name: 'Chifrinhos de diabinho', rarity: 'épico', slot: 'cabeca' },
  { id: 'mago', name: 'Chapéu de mago', rarity: 'épico', slot: 'cabeca' },
  { id: 'coroa', name: 'Coroa', rarity: 'lendário', slot: 'cabeca' },
  { id: 'aureola', name: 'Auréola', rarity: 'lendário', slot: 'cabeca' },
  { id: 'diadema', name: 'Diadema cósmico', rarity: 'lendário', slot: 'cabeca' },
  { id: 'chama', name: 'Chama eterna', rarity: 'lendário', slot: 'cabeca' },
  { id: 'coroa-gelo', name: 'Coroa de gelo', rarity: 'lendário', slot: 'cabeca' },
  { id: 'chifres-dragao', name: 'Chifres de dragão', rarity: 'lendário', slot: 'cabeca' },
  { id: 'oculos-coracao', name: 'Óculos de coração', rarity: 'comum', slot: 'rosto' },
  { id: 'oculos-3d', name: 'Óculos 3D', rarity: 'comum', slot: 'rosto' },
  { id: 'bigode', name: 'Bigode de cavalheiro', rarity: 'comum', slot: 'rosto' },
  { id: 'oculos', name: 'Óculos escuros', rarity: 'raro', slot: 'rosto' },
  { id: 'monoculo', name: 'Monóculo', rarity: 'raro', slot: 'rosto' },
  { id: 'aviador', name: 'Óculos aviador', rarity: 'raro', slot: 'rosto' },
  { id: 'mascara-heroi', name: 'Máscara de herói', rarity: 'raro', slot: 'rosto' },
  { id: 'oculos-neon', name: 'Óculos neon', rarity: 'épico', slot: 'rosto' },
  { id: 'visor-cyber', name: 'Visor cibernético', rarity: 'épico', slot: 'rosto' },
  { id: 'mascara-baile', name: 'Máscara de baile', rarity: 'épico', slot: 'rosto' },
  { id: 'olhar-laser', name: 'Olhar laser', rarity: 'lendário', slot: 'rosto' },
  { id: 'gravata', name: 'Gravata-borboleta', rarity: 'comum', slot: 'pescoco' },
  { id: 'cachecol', name: 'Cachecol', rarity: 'comum', slot: 'pescoco' },
  { id: 'sino', name: 'Sininho', rarity: 'comum', slot: 'pescoco' },
  { id: 'lenco', name: 'Lenço de bolinhas', rarity: 'comum', slot: 'pescoco' },
  { id: 'colar-perolas', name: 'Colar de pérolas', rarity: 'raro', slot: 'pescoco' },
  { id: 'medalha', name: 'Medalha de ouro', rarity: 'raro', slot: 'pescoco' },
  { id: 'coleira-espinhos', name: 'Coleira de espinhos', rarity: 'raro', slot: 'pescoco' },
  { id: 'colar-diamante', name: 'Colar de diamante', rarity: 'épico', slot: 'pescoco' },
  { id: 'amuleto-cosmico', name: 'Amuleto cósmico', rarity: 'lendário', slot: 'pescoco' },
  { id: 'brincos', name: 'Brincos de argola', rarity: 'comum', slot: 'ouvidos' },
  { id: 'fone', name: 'Fone do Bramblo', rarity: 'raro', slot: 'ouvidos' },
  { id: 'headset', name: 'Headset gamer', rarity: 'raro', slot: 'ouvidos' },
  { id: 'fone-neon', name: 'Fones neon', rarity: 'épico', slot: 'ouvidos' },
  { id: 'mochila', name: 'Mochilinha', rarity: 'comum', slot: 'costas' },
  { id: 'capa', name: 'Capa de herói', rarity: 'raro', slot: 'costas' },
  { id: 'asas-borboleta', name: 'Asas de borboleta', rarity: 'raro', slot: 'costas' },
  { id: 'fada', name: 'Asinhas de fada', rarity: 'épico', slot: 'costas' },
  { id: 'asas-anjo', name: 'Asas de anjo', rarity: 'épico', slot: 'costas' },
  { id: 'asas-demonio', name: 'Asas de demônio', rarity: 'épico', slot: 'costas' },
  { id: 'jetpack', name: 'Mochila a jato', rarity: 'épico', slot: 'costas' },
  { id: 'asas-dragao', name: 'Asas de dragão', rarity: 'lendário', slot: 'costas' },
  { id: 'asas-fenix', name: 'Asas de fênix', rarity: 'lendário', slot: 'costas' },
  { id: 'bolhas', name: 'Bolhas de sabão', rarity: 'comum', slot: 'efeito' },
  { id: 'coracoes', name: 'Corações flutuantes', rarity: 'comum', slot: 'efeito' },
  { id: 'notas', name: 'Notas musicais', rarity: 'comum', slot: 'efeito' },
  { id: 'folhas', name: 'Folhinhas ao vento', rarity: 'comum', slot: 'efeito' },
  { id: 'brasas', name: 'Brasas', rarity: 'raro', slot: 'efeito' },
  { id: 'neve', name: 'Flocos de neve', rarity: 'raro', slot: 'efeito' },
  { id: 'vagalumes', name: 'Vagalumes', rarity: 'raro', slot: 'efeito' },
  { id: 'estrelinhas', name: 'Estrelas cadentes', rarity: 'raro', slot: 'efeito' },
  { id: 'petalas', name: 'Pétalas de sakura', rarity: 'raro', slot: 'efeito' },
  { id: 'confete', name: 'Chuva de confete', rarity: 'raro', slot: 'efeito' },
  { id: 'fogo', name: 'Aura de fogo', rarity: 'épico', slot: 'efeito' },
  { id: 'raios', name: 'Faíscas elétricas', rarity: 'épico', slot: 'efeito' },
  { id: 'brilho-magico', name: 'Brilho mágico', rarity: 'épico', slot: 'efeito' },
  { id: 'nevoa-sombria', name: 'Névoa sombria', rarity: 'épico', slot: 'efeito' },
  { id: 'circulo-runico', name: 'Círculo rúnico', rarity: 'épico', slot: 'efeito' },
  { id: 'bolhas-arcoiris', name: 'Bolhas arco-íris', rarity: 'épico', slot: 'efeito' },
  { id: 'chamas-fenix', name: 'Chamas da fênix', rarity: 'lendário', slot: 'efeito' },
  { id: 'galaxia', name: 'Galáxia orbitando', rarity: 'lendário', slot: 'efeito' },
  { id: 'aurora', name: 'Halo de aurora', rarity: 'lendário', slot: 'efeito' },
  { id: 'relampago-divino', name: 'Raios divinos', rarity: 'lendário', slot: 'efeito' },
  { id: 'espiritos', name: 'Espíritos flutuantes', rarity: 'lendário', slot: 'efeito' },
] as const satisfies readonly AccessoryDef<string>[]

const LATER_ACCESSORIES = [
  { id: 'coroa-aniversario', name: 'Coroa de aniversariante', rarity: 'comum', slot: 'cabeca', kit: 'festa' },
  { id: 'chapeu-palha', name: 'Chapéu de palha', rarity: 'comum', slot: 'cabeca', kit: 'praia' },
  { id: 'kanzashi', name: 'Kanzashi de flor', rarity: 'comum', slot: 'cabeca', kit: 'zen' },
  { id: 'antenas-alien', name: 'Antenas de alien', rarity: 'comum', slot: 'cabeca', kit: 'espacial' },
  { id: 'chapeu-bruxa', name: 'Chapéu de bruxa', rarity: 'raro', slot: 'cabeca', kit: 'assombrada' },
  { id: 'chifres-rena', name: 'Chifres de rena', rarity: 'raro', slot: 'cabeca', kit: 'inverno' },
  { id: 'lingua-sogra', name: 'Língua de sogra', rarity: 'comum', slot: 'rosto', kit: 'festa' },
  { id: 'dentes-vampiro', name: 'Dentinhos de vampiro', rarity: 'comum', slot: 'rosto', kit: 'assombrada' },
  { id: 'tapa-olho', name: 'Tapa-olho', rarity: 'comum', slot: 'rosto', kit: 'pirata' },
  { id: 'borboleta-nariz', name: 'Borboleta no nariz', rarity: 'comum', slot: 'rosto', kit: 'jardim' },
  { id: 'oculos-redondos', name: 'Óculos redondos', rarity: 'comum', slot: 'rosto' },
  { id: 'oculos-mergulho', name: 'Óculos de mergulho', rarity: 'raro', slot: 'rosto', kit: 'praia' },
  {
    id: 'mascara-kitsune',
    name: 'Máscara de kitsune',
    rarity: 'épico',
    slot: 'rosto',
    kit: 'zen',
    unique: false,
  },
  { id: 'colar-havaiano', name: 'Colar havaiano', rarity: 'comum', slot: 'pescoco', kit: 'praia' },
  { id: 'protetor-orelha', name: 'Protetor de orelhas', rarity: 'comum', slot: 'ouvidos', kit: 'inverno' },
  { id: 'fones-gato', name: 'Fones de gatinho', rarity: 'raro', slot: 'ouvidos' },
  { id: 'baloes-costas', name: 'Balões amarrados', rarity: 'raro', slot: 'costas', kit: 'festa' },
  {
    id: 'capa-vampiro',
    name: 'Capa de vampiro',
    rarity: 'épico',
    slot: 'costas',
    kit: 'assombrada',
    unique: false,
  },
  { id: 'papagaio', name: 'Papagaio no ombro', rarity: 'épico', slot: 'costas', kit: 'pirata', unique: true },
  { id: 'serpentinas', name: 'Serpentinas', rarity: 'comum', slot: 'efeito', kit: 'festa' },
  { id: 'borboletas', name: 'Borboletas', rarity: 'raro', slot: 'efeito', kit: 'jardim' },
  { id: 'morceguinhos', name: 'Morceguinhos', rarity: 'raro', slot: 'efeito', kit: 'assombrada' },
  {
    id: 'planetinhas',
    name: 'Planetinhas orbitando',
    rarity: 'épico',
    slot: 'efeito',
    kit: 'espacial',
    unique: false,
  },
  {
    id: 'fogo-fatuo',
    name: 'Fogo-fátuo',
    rarity: 'lendário',
    slot: 'efeito',
    kit: 'assombrada',
    unique: true,
  },
  { id: 'chapeu-furado', name: 'Chapéu de palha furado', rarity: 'comum', slot: 'cabeca', kit: 'colheita' },
  { id: 'lenco-xadrez', name: 'Lenço xadrez', rarity: 'comum', slot: 'pescoco', kit: 'colheita' },
  { id: 'capacete-mineiro', name: 'Capacete de mineiro', rarity: 'raro', slot: 'cabeca', kit: 'colheita' },
  { id: 'cesto-colheita', name: 'Cesto da colheita', rarity: 'raro', slot: 'costas', kit: 'colheita' },
  { id: 'abelhinhas', name: 'Abelhinhas', rarity: 'raro', slot: 'efeito', kit: 'colheita' },
  {
    id: 'coroa-espigas',
    name: 'Coroa de espigas',
    rarity: 'épico',
    slot: 'cabeca',
    kit: 'colheita',
    unique: false,
  },
  {
    id: 'aura-colheita',
    name: 'Aura da colheita',
    rarity: 'épico',
    slot: 'efeito',
    kit: 'colheita',
    unique: false,
  },
  {
    id: 'asas-trigo',
    name: 'Asas de trigo dourado',
    rarity: 'lendário',
    slot: 'costas',
    kit: 'colheita',
    unique: true,
  },
  {
    id: 'coroa-colono',
    name: 'Coroa do Primeiro Colono',
    rarity: 'lendário',
    slot: 'cabeca',
    kit: 'colheita',
    unique: true,
  },
  {
    id: 'coroa-imperial',
    name: 'Coroa Imperial',
    rarity: 'lendário',
    slot: 'cabeca',
    kit: 'luxo',
    unique: false,
  },
  { id: 'manto-real', name: 'Manto Real', rarity: 'lendário', slot: 'costas', kit: 'luxo', unique: false },
  { id: 'chapeu-abobora', name: 'Chapéu de abóbora', rarity: 'comum', slot: 'cabeca', kit: 'bruxas' },
  { id: 'chifrinhos', name: 'Chifrinhos de diabinho', rarity: 'raro', slot: 'cabeca', kit: 'bruxas' },
  { id: 'fantasminhas', name: 'Fantasminhas', rarity: 'épico', slot: 'efeito', kit: 'bruxas', unique: false },
] as const satisfies readonly AccessoryDef<string>[]

type AccessoryRow = (typeof FIRST_ACCESSORIES | typeof LATER_ACCESSORIES)[number]
export type AccessoryId = AccessoryRow['id']
export type AccessoryIdIn<Slot extends AccessorySlot> = Extract<AccessoryRow, { slot: Slot }>['id']

/** In the order in which screens list them. */
export const ACCESSORIES: readonly AccessoryDef[] = [...FIRST_ACCESSORIES, ...LATER_ACCESSORIES]

const BY_ID = new Map<string, AccessoryDef>(ACCESSORIES.map((accessory) => [accessory.id, accessory]))

export const findAccessory = (id: string): AccessoryDef | undefined => BY_ID.get(id)
export const accessorySlot = (id: string): AccessorySlot | undefined => BY_ID.get(id)?.slot
export const accessoryKit = (id: string): KitId | undefined => BY_ID.get(id)?.kit

/** Tagged "Novidade" while the kits are new. */
export const NEW_ACCESSORIES: ReadonlySet<string> = new Set(
  LATER_ACCESSORIES.map(({ id }) => id).filter((id) => accessoryKit(id) !== 'luxo'),
)

/** A pet wears one accessory in each slot. The new one comes last, so that it is drawn on top. */
export function wearAccessory<Id extends string>(worn: readonly Id[], id: Id): Id[] {
  const slot = accessorySlot(id)
  return [...worn.filter((other) => accessorySlot(other) !== slot), id]
}
