import type {
  Activity,
  AvatarFrame,
  CustomStatus,
  NotificationRecord,
  RelationshipType,
  UserSettings,
  UserStatus,
} from '#shared/protocol/records.ts'

export const emptyPeople = () => ({
  accounts: new Map<string, Account>(),
  /** By token. */
  sessions: new Map<string, Session>(),
  /** What a person is to others: relations.get(me)?.get(other). */
  relations: new Map<string, Map<string, RelationshipType>>(),
  /** Oldest first. */
  notifications: new Map<string, NotificationRecord[]>(),
  /** What has been fished. */
  catches: [] as Catch[],
})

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
  /** A house player: shown as connected although nobody is signed in. */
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

interface Catch {
  userId: string
  species: string
  kg: number
  at: number
}
