/** A themed set of furniture and accessories. */
export interface FurnitureKit<Id extends string = KitId> {
  id: Id
  name: string
  desc: string
  /** Its pieces are only offered during this event. */
  event?: 'halloween'
  /** Its pieces come from their own source alone, and can't be traded or auctioned. */
  earned?: true
  /** Sold in the luxury shop. */
  shop?: true
}

const KITS = [
  { id: 'festa', name: 'Festa', desc: 'Bolo, balões, bandeirinhas e confete para o aniversário do mascote.' },
  {
    id: 'nogueira',
    name: 'Nogueira',
    desc: 'Madeira escura e quente, couro caramelo e latão: a sala de estar clássica.',
  },
  { id: 'loft', name: 'Loft', desc: 'Concreto, vidro e aço preto com toques de terracota: a casa moderna.' },
  {
    id: 'assombrada',
    name: 'Assombrada',
    desc: 'Abóboras, caldeirão, morcegos e lua cheia para o Halloween.',
    event: 'halloween',
  },
  { id: 'praia', name: 'Praia', desc: 'Areia, coqueiro, guarda-sol e o mar no horizonte.' },
  {
    id: 'espacial',
    name: 'Estação Espacial',
    desc: 'Painéis de metal, escotilha, foguete e planetas pendurados.',
  },
  { id: 'inverno', name: 'Chalé de Inverno', desc: 'Xadrez, tricô, chocolate quente e neve caindo lá fora.' },
  { id: 'pirata', name: 'Navio Pirata', desc: 'Convés, leme, barris, lampião e o mapa do tesouro.' },
  { id: 'zen', name: 'Zen', desc: 'Tatame, shoji, bonsai e a fonte de bambu.' },
  { id: 'jardim', name: 'Jardim', desc: 'Treliça de rosas, pedras no gramado, girassóis e passarinhos.' },
  {
    id: 'bruxas',
    name: 'Noite das Bruxas',
    desc: 'As peças da barraca da bruxa: só aparecem na feira durante o Halloween.',
    event: 'halloween',
  },
  {
    id: 'colheita',
    name: 'Coleção da Fazenda',
    desc: 'Não se compra: cada peça sai de um feito na fazenda, e algumas só existem para quem chegou primeiro.',
    earned: true,
  },
  {
    id: 'luxo',
    name: 'Loja de Luxo',
    desc: 'Só na Madame Solange, no banco: peças caras de propósito, que não saem de sorteio, não vendem e não trocam.',
    earned: true,
    shop: true,
  },
] as const satisfies readonly FurnitureKit<string>[]

export type KitId = (typeof KITS)[number]['id']

export const FURNITURE_KITS: readonly FurnitureKit[] = KITS

export const findKit = (id: string | undefined): FurnitureKit | undefined =>
  FURNITURE_KITS.find((kit) => kit.id === id)

const kitsWith = (flag: 'event' | 'earned'): ReadonlySet<string> =>
  new Set(FURNITURE_KITS.filter((kit) => flag in kit).map(({ id }) => id))

export const EVENT_KITS = kitsWith('event')
export const EARNED_KITS = kitsWith('earned')

/** For these days the kits' pieces are tagged "Novidade". */
export const KIT_RELEASE = { since: Date.parse('2026-10-29T00:00:00-03:00'), days: 14 } as const

const DAY_MS = 86_400_000

export const inKitRelease = (now: number): boolean =>
  now >= KIT_RELEASE.since && now < KIT_RELEASE.since + KIT_RELEASE.days * DAY_MS
