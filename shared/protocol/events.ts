import type { BattleUpdate } from '#shared/battle/records.ts'
import type { Board, BoardEvent, CallActsEvent } from '#shared/call-games/activities.ts'
import type { ArtMove, ArtView } from '#shared/call-games/art-view.ts'
import type { CallPool } from '#shared/call-games/call-bets.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import type { KaraokeLiveEvent, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import type { WordMove, WordView } from '#shared/call-games/word-view.ts'
import type { BankRoom } from '#shared/casino/bank.ts'
import type {
  AviatorRound,
  BetFeedEntry,
  BlackjackTable,
  CashierState,
  KickNotice,
  TableReaction,
  TableRound,
} from '#shared/casino/records.ts'
import type { MatchSnapshot, SportsTicket } from '#shared/casino/sports-records.ts'
import type { MusicPresence, MusicState } from '#shared/music.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { Pet, PetPrize } from '#shared/pet/records.ts'
import type { RelationEvent, SocialEvent, Trade, Visit, VisitEnd } from '#shared/pet/social.ts'
import type { DuelEvent } from '#shared/pet/table-games/records.ts'
import type {
  Channel,
  FullServer,
  Member,
  Message,
  NotificationRecord,
  Presence,
  ReadState,
  ReadyPayload,
  Relationship,
  RelationshipType,
  Role,
  Server,
  User,
  UserSettings,
  VoiceState,
} from './records.ts'
import type { SoundPlay } from '#shared/sounds.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { FarmVisitEvent } from '#shared/world/farm/visits.ts'
import type { FishingState } from '#shared/world/lake/fishing.ts'
import type { WorldChatMessage, WorldRoom } from '#shared/world/room.ts'

interface Named {
  id: string
}
interface InChannel {
  channelId: string
  userId: string
}
interface OnMessage extends InChannel {
  messageId: string
}
/** `t` is `view` where it brings the reader's view, or null when they are out; `note` where it brings a text. */
interface InActivity<View> {
  channelId: string
  t: string
  view?: View | null
  text?: string
}

/** All that the server tells by itself through the gateway: the name of each event, and its record. */
export interface Events {
  // The signed-in person.
  READY: ReadyPayload
  USER_UPDATE: User
  USER_SETTINGS_UPDATE: UserSettings
  NOTIFICATION_CREATE: NotificationRecord
  /** Also after the deletion or edit of a mention: of those from before `READY` the page knows only how many they are. */
  READ_STATE_UPDATE: ReadState
  /** Asks for the logs of this computer. */
  DIAG_REQUEST: unknown

  // People.
  PUBLIC_USER_UPDATE: User
  PRESENCE_UPDATE: Presence
  RELATIONSHIP_ADD: Relationship
  RELATIONSHIP_REMOVE: { id: string; type: RelationshipType }
  TYPING_START: InChannel

  // Servers and channels.
  SERVER_CREATE: FullServer
  /** Only what has changed. */
  SERVER_UPDATE: Partial<Server> & Named
  /** Also for whoever leaves it: `reason` is `deleted`, `left`, `kicked` or `banned`. */
  SERVER_DELETE: Named & { reason?: string }
  CHANNEL_CREATE: Channel
  CHANNEL_UPDATE: Channel
  /** Also for whoever closes a conversation, which stays in their list until then. */
  CHANNEL_DELETE: Named
  DM_CREATE: Channel
  ROLE_CREATE: Role
  ROLE_UPDATE: Role
  ROLE_DELETE: Named & { serverId: string }
  MEMBER_ADD: Member
  MEMBER_UPDATE: Member
  MEMBER_REMOVE: { serverId: string; userId: string }

  // Messages.
  MESSAGE_CREATE: Message
  MESSAGE_UPDATE: Message
  MESSAGE_DELETE: Named & { channelId: string }
  MESSAGE_DELETE_BULK: { channelId: string; ids: string[] }
  REACTION_ADD: OnMessage & { emoji: string }
  REACTION_REMOVE: OnMessage & { emoji: string }
  POLL_UPDATE: OnMessage & { voters: number; options: { id: number; votes: number }[]; userVotes: number[] }
  ATTACHMENT_VIEWED: OnMessage & { attachmentId: string; views: number; expired: boolean }

  // Calls.
  VOICE_STATE_UPDATE: VoiceState
  VOICE_STATE_REMOVE: InChannel
  /** Somebody has put the reader into another channel. */
  VOICE_MOVE: { fromChannelId: string; channelId: string; serverId: string; byUserId: string }
  CALL_RING: { channelId: string; caller: User; video: boolean }
  CALL_RING_CANCEL: { channelId: string; reason: string }
  CALL_CLIP: InChannel & { clipId?: string }
  SCREEN_REACT: InChannel & { streamerId: string; emoji?: string; text?: string }
  CALL_ACTS: CallActsEvent
  CALL_POOL: CallPool
  MUSIC_STATE: MusicState
  MUSIC_PRESENCE: MusicPresence
  SOUND_PLAY: SoundPlay
  SOUNDS_CHANGED: { serverId: string }

  // Activities of a call.
  BOARD: InActivity<Board> & (BoardEvent | {})
  ART: InActivity<ArtView> & (ArtMove | {})
  WORD: InActivity<WordView> & (WordMove | {})
  CITY: InActivity<CityView>
  KARAOKE: InActivity<KaraokeView> & (KaraokeLiveEvent | {})
  PARTY: InActivity<PartyView>

  // Pets.
  PET_SYNC: Pet
  PET_COINS: { coins: number; gained?: number }
  PET_CHIPS: { chips: number }
  PET_PRIZE: PetPrize
  /** `open` names a letter to show at once; the rest is told of one that has come. */
  PET_MAIL: { unread: number; open?: string; subject?: string; sender?: string; done?: boolean }
  PET_VISIT: Visit
  PET_VISIT_END: VisitEnd
  PET_VISIT_MOVE: Named & { at: number }
  PET_ROOM: { hostId: string }
  PET_SOCIAL: SocialEvent
  PET_RELATION: RelationEvent
  PET_TRADE: Trade
  PET_PVP: DuelEvent
  PET_BATTLE: BattleUpdate

  // Worlds.
  WORLD_ROOM: WorldRoom
  WORLD_CHAT: WorldChatMessage
  /** The farm on screen has changed. */
  PET_FX: FarmState
  FARM_VISIT: FarmVisitEvent
  FARM_FIRST: { name: string; trophy: string }
  FARM_NOTE: { kind: string; text: string }
  FISHING: FishingState

  // The bank and the casino.
  BANK_ROOM: BankRoom
  /** Something was offered, bought or taken back. */
  BANK_AUCTION: unknown
  BET_CASHIER: CashierState
  BET_FEED: BetFeedEntry
  BET_AVIATOR: AviatorRound
  BET_TABLE: BlackjackTable
  BET_REACTION: TableReaction
  BET_KICKED: KickNotice
  BET_ROULETTE: TableRound
  BET_HORSES: TableRound
  BET_SPORT: MatchSnapshot
  BET_SPORT_RESULT: { bets: SportsTicket[] }
}
