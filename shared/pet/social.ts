import type { TradeOffer } from '../protocol/requests/pets.ts'
import type { PetLook } from './look.ts'
import type { PetHome } from './records.ts'
import type { RelationAction, RelationLevel } from './relations.ts'

/** The host's own pet counts. */
export const ROOM_PETS_MAX = 5
export const TOP_SCORE = 100
export const LOVE_POINTS_NEEDED = 12
/** Things on each side of a trade, furniture and accessories together. */
export const TRADE_SLOTS = 6

/** Between another pet and the reader's. */
export interface Relation {
  level: RelationLevel
  /** From −100 to 100. */
  score: number
  love: boolean
  /** Carinhos at the top score, counted towards a dating request. */
  lovePoints: number
  loveRequestedBy: string | null
  /** What the reader may still do today. */
  left: Record<RelationAction | 'jogar', number>
}

export const mayAskOut = ({
  love,
  score,
  lovePoints,
  loveRequestedBy,
}: Omit<Relation, 'level' | 'left'>): boolean =>
  !love && score >= TOP_SCORE && lovePoints >= LOVE_POINTS_NEEDED && !loveRequestedBy

export interface RoomPet extends PetLook {
  userId: string
  level: number
  home: PetHome
  sleeping: boolean
  /** Out on a walk. */
  away: boolean
  relation: Relation | null
}

/** A house in the list of friends. */
export interface PetFriend {
  userId: string
  relation: Relation | null
  away: boolean
  inRoom: number
  fight: { mode: string; battleId: string; opponent: string } | null
}

export interface Visit {
  id: string
  hostId: string
  visitorId: string
  host: RoomPet
  visitor: RoomPet
  /** The visitor's storey; the ground floor when absent. */
  at?: number
}

export interface VisitRoom {
  hostId: string
  host: RoomPet & { floors?: PetHome[] }
  guests: { visitId: string; pet: RoomPet; at?: number }[]
}

/** `PET_VISIT_END` */
export interface VisitEnd {
  id: string
  hostId: string
  expelled?: boolean
}

/** `PET_SOCIAL`; only the target is told the relation. */
export interface SocialEvent {
  actorId: string
  targetId: string
  action: RelationAction
  relation?: Relation
}

/** `PET_RELATION` */
export interface RelationEvent {
  userId: string
  relation: Relation
}

export interface Trade {
  id: string
  /** `offered` waits for `toId`, `countered` for `fromId`; any other is closed. */
  status: 'offered' | 'countered' | 'accepted' | 'declined' | 'cancelled' | 'expired'
  fromId: string
  toId: string
  give: TradeOffer
  /** What `toId` gives in return. */
  want: TradeOffer
  /** What each piece of furniture on either side is, by its id. */
  details: Record<string, { item: string; variant: string } | undefined>
  expiresAt: string
}

export const EMPTY_OFFER: TradeOffer = { items: [], accessories: [] }

export const offerSize = ({ items, accessories }: TradeOffer): number => items.length + accessories.length

export const isTradeOpen = ({ status, expiresAt }: Trade, now: number): boolean =>
  (status === 'offered' || status === 'countered') && Date.parse(expiresAt) > now

export const tradeAwaitsMe = (trade: Trade, me: string, now: number): boolean =>
  isTradeOpen(trade, now) && me === (trade.status === 'offered' ? trade.toId : trade.fromId)

export const tradePartner = ({ fromId, toId }: Trade, me: string): string => (toId === me ? fromId : toId)
