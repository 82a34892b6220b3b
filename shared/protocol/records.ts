import type { MessageMusic } from '#shared/music.ts'
import type { RollResult } from '#shared/rolls.ts'
import type { LinkPreview } from './answers.ts'

/** The records that server and client exchange. Ids are decimal strings of 64-bit integers, times ISO texts. */

export type UserStatus = 'online' | 'idle' | 'dnd' | 'invisible'
export type PresenceStatus = 'online' | 'idle' | 'dnd' | 'offline'
export type AvatarFrame = 'ouro' | 'chamas' | 'gelo' | 'neon' | 'realeza'

export interface CustomStatus {
  text: string | null
  emoji: string | null
}

export interface User {
  id: string
  username: string
  displayName: string | null
  avatarUrl: string | null
  frame: AvatarFrame | null
  customStatus: CustomStatus | null
  bio: string | null
  createdAt: string
  /** The account was deleted; its profile offers no actions. */
  deleted?: true
  /** The user's pet sits on their call tile. */
  callPet?: boolean
  /** Only on the signed-in user's own record. */
  status?: UserStatus
  isPlatformAdmin?: boolean
}

export interface Role {
  id: string
  serverId: string
  name: string
  color: number | null
  /** Decimal string of the permission bits. */
  permissions: string
  position: number
  isDefault: boolean
  hoist: boolean
  mentionable: boolean
}

export interface Server {
  id: string
  name: string
  description: string | null
  iconUrl: string | null
  ownerId: string
  /** Highest position first. The one with `isDefault` is everybody's: without it members see no channel. */
  roles: Role[]
  /** The reader's own roles, without the default one. */
  myRoleIds: string[]
  memberCount: number
}

/** A server as it travels when it is new to the client. */
export interface FullServer extends Server {
  channels: Channel[]
  voiceStates?: VoiceState[]
}

export type ChannelType = 'text' | 'voice' | 'category' | 'dm'

export interface Overwrite {
  targetType: 'role' | 'member'
  targetId: string
  allow: string
  deny: string
}

export interface Channel {
  id: string
  /** Absent in a direct message. */
  serverId?: string
  type: ChannelType
  name: string
  topic: string | null
  parentId: string | null
  position: number
  userLimit: number | null
  lastMessageId: string | null
  /** The other people of a direct message. */
  recipients?: User[]
  overwrites: Overwrite[]
  /** Marks the channel in which the call's music commands are typed. */
  kind?: 'baladinha'
}

export interface Member {
  serverId: string
  user: User
  nickname: string | null
  /** Without the default role. */
  roleIds: string[]
  joinedAt: string
}

export interface Activity {
  type: 'vortil'
  game: string
  channelId: string | null
  startedAt?: string
}

/** All that others see of somebody's `status` and `customStatus`: who is `invisible` is `offline` here. */
export interface Presence {
  userId: string
  status: PresenceStatus
  customStatus?: CustomStatus | null
  activity: Activity | null
  gambling?: { game?: string; net: number } | null
}

export type RelationshipType = 'friend' | 'incoming' | 'outgoing' | 'blocked'

export interface Relationship {
  /** The other user's id. */
  id: string
  type: RelationshipType
  user: User
}

export interface VoiceState {
  userId: string
  channelId: string
  serverId: string | null
  selfMute: boolean
  selfDeaf: boolean
  selfVideo: boolean
  selfStream: boolean
  serverMute: boolean
  /** The user whose shared screen this user watches. */
  watching: string | null
  /** Milliseconds since 1970. */
  joinedAt: number
  /** Accepted by the server but not yet in the media room. */
  pending?: boolean
  user?: User
}

export interface ReadState {
  channelId: string
  /** What the reader writes counts as read at once: whoever closes the program then never reports it. */
  lastReadMessageId: string | null
  mentionCount: number
}

export type Theme = 'dark' | 'light' | 'system'

/** What `userSettingsSchema` doesn't name, the server drops when it is saved. */
export interface UserSettings {
  theme: Theme
  fontScale: number
  compactMode: boolean
  notifications: {
    desktop: boolean
    sounds: boolean
    dms: boolean
    mentions: boolean
    friendRequests: boolean
    /** Absent counts as on, as does `everyone`. */
    allMessages?: boolean
    everyone?: boolean
    mailSound?: boolean
    mailVolume?: number
  }
  privacy: {
    allowDmsFrom: 'everyone' | 'friends' | 'server_members'
    allowFriendRequestsFrom: 'everyone' | 'server_members' | 'nobody'
    showActivity: boolean
  }
  mutedServerIds: string[]
  mutedChannelIds: string[]
  everyoneMutedServerIds?: string[]
  serverOrder: string[]
}

export interface Attachment {
  id: string
  filename: string
  size: number
  isImage: boolean
  width?: number
  height?: number
  spoiler?: boolean
  viewOnce?: { opened: boolean; views: number; expired: boolean }
  voice?: { ms: number; wave: string }
}

export interface Reaction {
  emoji: string
  count: number
  me: boolean
}

export interface Poll {
  question: string
  options: { id: number; text: string; votes: number }[]
  multiple: boolean
  voters: number
  myVotes: number[]
}

export interface Sticker {
  id: string
  width: number
  height: number
}

export interface Message {
  id: string
  channelId: string
  /** Absent in a direct message, and there alone: without it a message counts as a mention. */
  serverId?: string
  /** As the record is now, in old messages, too: the page takes it over. */
  author: User
  /** Of a `system` message a code, shown after the author's name: `member_join`, `call_started` or `call_missed`. */
  content: string
  type: 'default' | 'system'
  /** As sent by the author's client. */
  nonce?: string
  createdAt: string
  editedAt?: string | null
  pinned: boolean
  mentions: string[]
  mentionEveryone: boolean
  replyTo?: { id: string; deleted: boolean; content: string | null; author: User | null } | null
  attachments: Attachment[]
  reactions: Reaction[]
  poll?: Poll | null
  embeds?: LinkPreview[]
  sticker?: Sticker | null
  roll?: RollResult | null
  music?: MessageMusic | null
}

export interface Invite {
  /** 6 to 32 letters and digits: whoever joins pastes it with or without a link before it. */
  code: string
  inviter: User
  uses: number
  /** 0: no limit. */
  maxUses: number
  expiresAt: string | null
  channelId: string | null
}

export interface Ban {
  user: User
  reason: string | null
}

export interface AuditEntry {
  id: string
  actor: User
  action: string
  targetType: string
  targetId: string | null
  metadata: { name?: string }
  createdAt: string
}

export interface LoginSession {
  id: string
  deviceName: string
  userAgent?: string
  ip?: string
  lastUsedAt: string
  createdAt: string
  current: boolean
}

export type NotificationType =
  | 'friend_request'
  | 'friend_accept'
  | 'mention'
  | 'dm'
  | 'pet_trade'
  | 'pet_love'
  | 'system'

export interface NotificationRecord {
  id: string
  type: NotificationType
  data: {
    userId?: string
    authorId?: string
    channelId?: string
    messageId?: string
    serverId?: string
    preview?: string
    petName?: string
    text?: string
  }
  readAt: string | null
  createdAt: string
}

export interface ServerMeta {
  version: string
  /** Absent counts as open. */
  registrationOpen?: boolean
  mediaConfigured: boolean
  mediaUrl: string | null
  limits?: { attachmentMaxBytes?: number; avatarMaxBytes?: number }
  apiUrl?: string
}

/** The whole state, sent after each (re)connection. */
export interface ReadyPayload {
  user: User
  settings: UserSettings
  sessionId: string
  unreadNotifications: number
  servers: FullServer[]
  /** Most recent first. Also what the reader never opened, or has closed, once somebody has written there. */
  dms: Channel[]
  relationships: Relationship[]
  presences: Presence[]
  voiceStates: VoiceState[]
  /** Also of channels that were never read: without one, no mention counts there. */
  readStates: ReadState[]
}
