import type {
  Activity,
  AvatarFrame,
  CustomStatus,
  NotificationRecord,
  Overwrite,
  RelationshipType,
  Role,
  UserSettings,
  UserStatus,
  VoiceState,
} from '#shared/protocol/records.ts'
import type { RollResult } from '#shared/rolls.ts'

/** Everything the server knows. Plain records, so that a test can read and change them. */
export interface Data {
  accounts: Map<string, Account>
  /** By token. */
  sessions: Map<string, Session>
  servers: Map<string, StoredServer>
  channels: Map<string, StoredChannel>
  /** What a person is to others: relations.get(me)?.get(other). */
  relations: Map<string, Map<string, RelationshipType>>
  /** The last message read, by person and channel. */
  reads: Map<string, Map<string, string>>
  /** Oldest first. */
  notifications: Map<string, NotificationRecord[]>
  /** Who is in a call, by person. */
  voice: Map<string, VoiceState>
  /** Who takes part in what during a call: by channel, then by activity. */
  callActs: Map<string, Record<string, string[]>>
  /** The calls that have music, by channel. */
  musicRooms: Map<string, MusicRoom>
  /** By person. */
  pets: Map<string, { coins: number; mailUnread: number }>
  /** Sports bets that were decided and whose owner hasn't seen it yet, by person. */
  settledBets: Map<string, { id: string }[]>
  /** Who talked with whom and for how long. */
  callLog: PastCall[]
  /** A person's present year outside the chat. */
  fun: Map<string, Fun>
  files: Map<string, StoredFile>
  stickers: Map<string, Picture & { id: string; width: number; height: number }>
  /** Sticker ids by person, newest first. */
  stickerBooks: Map<string, string[]>
  /** Avatars and server icons; anybody may read them. */
  pictures: Map<string, Picture>
}

export interface Picture {
  type: string
  bytes: Uint8Array
}

export interface Account {
  id: string
  username: string
  /** Plain text: this server is for development alone. */
  password: string
  displayName: string | null
  /** Key in `pictures`. */
  avatar: string | null
  frame: AvatarFrame | null
  customStatus: CustomStatus | null
  bio: string | null
  createdAt: string
  status: UserStatus
  settings: UserSettings
  activity: Activity | null
  gambling?: { game?: string; net: number }
  callPet?: boolean
  isPlatformAdmin: boolean
  disabled?: boolean
  deleted?: true
  /** Shown as connected although nobody is signed in. */
  lively?: boolean
}

export interface Session {
  id: string
  token: string
  userId: string
  deviceName: string
  userAgent?: string
  ip?: string
  createdAt: string
  lastUsedAt: string
  /** A demo account's fixed token: it outlives signing out, and is listed only while somebody uses it. */
  demo?: boolean
  listed: boolean
}

export interface StoredServer {
  id: string
  name: string
  description: string | null
  icon: string | null
  ownerId: string
  roles: Role[]
  members: Map<string, StoredMember>
  bans: Map<string, { reason: string | null }>
  invites: StoredInvite[]
  /** Oldest first. */
  audit: StoredAudit[]
}

export interface StoredMember {
  userId: string
  nickname: string | null
  roleIds: string[]
  joinedAt: string
  /** Silenced in this server's calls. */
  muted?: boolean
}

export interface StoredInvite {
  code: string
  inviterId: string
  uses: number
  maxUses: number
  expiresAt: string | null
  channelId: string | null
}

interface StoredAudit {
  id: string
  actorId: string
  action: string
  targetType: string
  targetId: string | null
  metadata: { name?: string }
  createdAt: string
}

export interface StoredChannel {
  id: string
  /** Absent in a direct message. */
  serverId?: string
  type: 'text' | 'voice' | 'category' | 'dm'
  name: string
  topic: string | null
  parentId: string | null
  position: number
  userLimit: number | null
  overwrites: Overwrite[]
  kind?: 'baladinha'
  /** Both people of a direct message. */
  people?: string[]
  /** Who has the direct message in their list. */
  openFor?: Set<string>
  /** Oldest first. */
  messages: StoredMessage[]
}

export interface StoredMessage {
  id: string
  authorId: string
  type: 'default' | 'system'
  content: string
  nonce?: string
  createdAt: string
  editedAt?: string
  pinned: boolean
  mentions: string[]
  mentionEveryone: boolean
  replyToId?: string | null
  fileIds: string[]
  reactions: { emoji: string; userIds: string[] }[]
  poll?: StoredPoll
  embeds?: unknown[]
  noEmbeds?: boolean
  stickerId?: string | null
  roll?: RollResult
  music?: unknown
}

export interface StoredPoll {
  question: string
  options: string[]
  multiple: boolean
  votes: Map<string, number[]>
}

export interface StoredFile extends Picture {
  id: string
  ownerId: string
  filename: string
  isImage: boolean
  width?: number
  height?: number
  spoiler: boolean
  voice?: { ms: number; wave: string }
  /** `audience`: who could see the message when it was sent. */
  viewOnce?: { openedBy: Set<string>; expired: boolean; audience?: string[] }
  /** Set once a message carries the file. */
  channelId?: string
  messageId?: string
}

interface Fun {
  fish: number
  bestFish: { species: string; kg: number } | null
  casinoNet: number
  casinoRounds: number
}

export interface MusicRoom {
  /** What plays now. */
  track?: { id: string; title: string; artist: string }
  /** Nothing has played for a while. */
  away: boolean
}

export interface PastCall {
  channelId: string
  userId: string
  from: number
  to: number
}

export function emptyData(): Data {
  return {
    accounts: new Map(),
    sessions: new Map(),
    servers: new Map(),
    channels: new Map(),
    relations: new Map(),
    reads: new Map(),
    notifications: new Map(),
    voice: new Map(),
    callActs: new Map(),
    musicRooms: new Map(),
    pets: new Map(),
    settledBets: new Map(),
    callLog: [],
    fun: new Map(),
    files: new Map(),
    stickers: new Map(),
    stickerBooks: new Map(),
    pictures: new Map(),
  }
}

/** The entry of `key`, made on first use. */
export function entry<K, V>(map: Map<K, V>, key: K, make: () => V): V {
  let value = map.get(key)
  if (value === undefined) map.set(key, (value = make()))
  return value
}

const EPOCH = Date.UTC(2020, 0, 1)
let last = 0

/** Ids come from the clock, so that they keep growing when the server starts anew. */
export function newId(at = Date.now()): string {
  last = Math.max(last + 1, (at - EPOCH) * 1000)
  return String(last)
}

/** An id for something that happened at `at`, apart from the running sequence. */
export function idAt(at: number, number = 0): string {
  return String((at - EPOCH) * 1000 + number)
}
