/*
 * Defines a fixed-price catalogue of luxury goods and the types that tie each item to what it
 * grants. A grant is a union told apart by its kind, and an item is such a grant plus an id, a
 * price and display text. The item table is checked against those types first, then the id type is
 * derived from the table, so the data is the source of the valid ids. Callers read the widened
 * list or look an item up by id.
 */
import type { AvatarFrame } from '#shared/protocol/records.ts'
import type { AccessoryId } from './accessories.ts'
import type { FurnitureId } from './furniture/catalog.ts'

/**
 * With as const the entries stay literal, so this one array serves both as a runtime list and as
 * the source of the type below. A value added here also becomes valid as the trail of an item.
 */
export const LUX_TRAILS = ['lava', 'brilho', 'gelo', 'ouro'] as const
/**
 * Indexing the tuple by number gives the union of its elements: 'lava' | 'brilho' | 'gelo' |
 * 'ouro'.
 */
export type LuxuryTrail = (typeof LUX_TRAILS)[number]

/**
 * The satisfies clause rejects a value that isn't an AvatarFrame, yet the literal tuple type
 * survives. It has to say readonly, because an as const array can't be assigned to a mutable one.
 * The grant type accepts the full AvatarFrame, so being in this list isn't what makes a frame
 * valid in an item.
 */
export const LUX_FRAMES = [
  'ouro',
  'chamas',
  'gelo',
  'neon',
  'realeza',
] as const satisfies readonly AvatarFrame[]

/** What a purchase gives. With `call`, the pet stands in for its owner's picture in calls. */
type LuxuryGrant =
  | { kind: 'furniture'; item: FurnitureId }
  | { kind: 'accessory'; accessory: AccessoryId }
  | { kind: 'call' }
  | { kind: 'trail'; trail: LuxuryTrail }
  | { kind: 'frame'; frame: AvatarFrame }

/**
 * Read off the union, so a new grant variant extends it without an edit here.
 */
export type LuxuryKind = LuxuryGrant['kind']

/**
 * The intersection spreads over the grant union, so checking kind still narrows an item: after
 * kind === 'trail', trail is available and item is not. Id defaults to the known ids, but the
 * parameter lets the table below be checked with plain string. Without that, the table's type
 * would depend on ids that are themselves derived from the table.
 */
export type LuxuryDef<Id extends string = LuxuryId> = LuxuryGrant & {
  /**
   * Must be unique across the table, because a lookup returns the first match. It is separate from
   * the granted value: 'moldura-gelo' grants the frame 'gelo', and 'rastro-gelo' the trail 'gelo'.
   */
  id: Id
  /**
   * The type admits any number; the entries below use whole amounts from 1000 to 3600.
   */
  price: number
  /**
   * Display text that the lookup doesn't read. It need not mirror the id: 'rastro-ouro' is shown
   * as 'Rastro de Moedas'.
   */
  name: string
  /** What Madame Solange says of it. */
  pitch: string
}

/**
 * Here as const keeps each id a literal, which the id type below depends on, while satisfies
 * checks that each kind comes with its own payload field. A 'furniture' entry needs item and an
 * 'accessory' entry needs accessory, but 'call' carries none. For furniture and accessories the id
 * repeats the granted id, so both strings have to change together.
 */
const ITEMS = [
  {
    id: 'estatua-ouro',
    kind: 'furniture',
    item: 'estatua-ouro',
    price: 3600,
    name: 'Estátua de Ouro do seu mascote',
    pitch: 'Seu mascote em ouro maciço, sobre um pedestal. Pela primeira vez na vida, ele vai ficar parado.',
  },
  {
    id: 'trono-luxo',
    kind: 'furniture',
    item: 'trono-luxo',
    price: 3500,
    name: 'Trono Real',
    pitch:
      'Fica no meio do cômodo, e o mascote senta nele. Quem manda na casa você já sabia; agora as visitas também.',
  },
  {
    id: 'lareira-cristal',
    kind: 'furniture',
    item: 'lareira-cristal',
    price: 2480,
    name: 'Lareira de Cristal',
    pitch: 'O fogo arde na cor que você escolher. Laranja, meu bem, qualquer fogueira tem.',
  },
  {
    id: 'retrato-real',
    kind: 'furniture',
    item: 'retrato-real',
    price: 2400,
    name: 'Retrato a Óleo',
    pitch: 'Seu mascote pintado a óleo, com ar de quem herdou terras. O artista só levou duas mordidas.',
  },
  {
    id: 'cofre-particular',
    kind: 'furniture',
    item: 'cofre-particular',
    price: 2600,
    name: 'Cofre Particular',
    pitch: 'Por fora, aço e ouro. Por dentro, o que sobrar depois de você pagar por ele.',
  },
  {
    id: 'lustre-imperial',
    kind: 'furniture',
    item: 'lustre-imperial',
    price: 2200,
    name: 'Lustre Imperial',
    pitch: 'Ilumina tanto quanto uma lâmpada, mas ninguém nunca suspirou por uma lâmpada.',
  },
  {
    id: 'janela-cobertura',
    kind: 'furniture',
    item: 'janela-cobertura',
    price: 1900,
    name: 'Vista da Cobertura',
    pitch: 'A cidade inteira aos seus pés, mesmo que você more no térreo.',
  },
  {
    id: 'piso-imperial',
    kind: 'furniture',
    item: 'piso-imperial',
    price: 1400,
    name: 'Mármore Imperial',
    pitch: 'Tão polido que dá para ajeitar o penteado olhando para baixo. Não corra de meias.',
  },
  {
    id: 'parede-palacio',
    kind: 'furniture',
    item: 'parede-palacio',
    price: 1400,
    name: 'Parede de Palácio',
    pitch: 'Veludo do rodapé ao teto. Se as paredes têm ouvidos, que ao menos andem bem-vestidas.',
  },
  {
    id: 'coroa-imperial',
    kind: 'accessory',
    accessory: 'coroa-imperial',
    price: 3200,
    name: 'Coroa Imperial',
    pitch: 'Pesa um pouco na cabeça e muito no extrato. O império é vendido separadamente.',
  },
  {
    id: 'manto-real',
    kind: 'accessory',
    accessory: 'manto-real',
    price: 2700,
    name: 'Manto Real',
    pitch: 'Transforma qualquer ida ao pote de ração em um cortejo.',
  },
  {
    id: 'mascote-call',
    kind: 'call',
    price: 2900,
    name: 'Mascote na Call',
    pitch:
      'Seu mascote aparece grandão no lugar da sua foto na call e mexe a boca quando você fala. Enfim, um porta-voz.',
  },
  {
    id: 'rastro-lava',
    kind: 'trail',
    trail: 'lava',
    price: 1620,
    name: 'Rastro de Lava',
    pitch: 'Deixa brasas por onde o mascote anda, para todo mundo ver. Isso é que é chegar causando.',
  },
  {
    id: 'rastro-gelo',
    kind: 'trail',
    trail: 'gelo',
    price: 1620,
    name: 'Rastro de Gelo',
    pitch:
      'Cristais de geada brotam a cada passo, à vista de todos. Frieza, quando é cara, chama-se elegância.',
  },
  {
    id: 'rastro-brilho',
    kind: 'trail',
    trail: 'brilho',
    price: 1620,
    name: 'Rastro de Brilho',
    pitch: 'Seu mascote passa, a poeira de estrelas fica e a vizinhança inteira vira o pescoço.',
  },
  {
    id: 'rastro-ouro',
    kind: 'trail',
    trail: 'ouro',
    price: 2200,
    name: 'Rastro de Moedas',
    pitch: 'Caem moedas por onde ele caminha. São de enfeite: todos veem, ninguém consegue pegar.',
  },
  {
    id: 'moldura-ouro',
    kind: 'frame',
    frame: 'ouro',
    price: 1000,
    name: 'Moldura de Ouro',
    pitch:
      'Ouro em volta da sua foto na lista de membros, no chat e na call. Um clássico não precisa se explicar.',
  },
  {
    id: 'moldura-chamas',
    kind: 'frame',
    frame: 'chamas',
    price: 1000,
    name: 'Moldura de Chamas',
    pitch: 'Sua foto pega fogo onde quer que apareça. Para quem tem opiniões quentes.',
  },
  {
    id: 'moldura-gelo',
    kind: 'frame',
    frame: 'gelo',
    price: 1000,
    name: 'Moldura de Gelo',
    pitch: 'Cerca sua foto de gelo em todo lugar. Ideal para visualizar e não responder.',
  },
  {
    id: 'moldura-neon',
    kind: 'frame',
    frame: 'neon',
    price: 1000,
    name: 'Moldura Neon',
    pitch: 'Sua foto acesa feito letreiro, do chat à call. Discrição nós não temos em estoque.',
  },
  {
    id: 'moldura-realeza',
    kind: 'frame',
    frame: 'realeza',
    price: 1000,
    name: 'Moldura da Realeza',
    pitch: 'Sua foto com honras de monarca em toda parte. Até o seu "kkk" vira decreto.',
  },
] as const satisfies readonly LuxuryDef<string>[]

/**
 * Adding or removing an entry above updates this union, and code that names a removed id through
 * it stops compiling.
 */
export type LuxuryId = (typeof ITEMS)[number]['id']

/**
 * The same array under a wider type, not a copy. Callers see uniform LuxuryDef elements rather
 * than a tuple of exact literals, and readonly keeps them from changing the shared table through
 * this name.
 */
export const LUXURY_ITEMS: readonly LuxuryDef[] = ITEMS

/**
 * Takes any string, so an id from outside the type system can be tried directly. The match is
 * exact and case-sensitive: 'rastro-lava' finds the item priced 1620, while 'lava' or an empty
 * string gives undefined, which the caller has to handle before reading price or kind.
 */
export const findLuxury = (id: string): LuxuryDef | undefined => LUXURY_ITEMS.find((item) => item.id === id)
