import type { Message, Server, User } from './records.ts'

// What comes only as an answer to a request. `requests.ts` says to which.

export interface SignInAnswer {
  /** 20 to 200 letters, digits, `-` and `_`: the program keeps no other, such as a JWT. Absent where a cookie signs in. */
  token?: string
  user: User
}

/** What an invitation shows to somebody outside. */
export type InvitedServer = Pick<Server, 'id' | 'name' | 'iconUrl' | 'memberCount'>

/** The way into a call's room on the media server. */
export interface CallAdmission {
  url: string
  token: string
  iceServers: { urls: string[]; username?: string; credential?: string }[]
  /** Of `microphone`, `camera`, `screen_share` and `screen_share_audio`. */
  canPublishSources: string[]
}

/** What the server tells of a link in a message. */
export interface LinkPreview {
  /** Any other kind is a page. */
  kind: 'image' | 'video' | (string & {})
  url: string
  site?: string | null
  author?: string | null
  title?: string | null
  description?: string | null
  color?: string | null
  /** `src` is an address below `/api/v1`, such as `/embeds/pictures/7`, and read with the token. */
  image?: { src: string; w?: number; h?: number; large?: boolean } | null
  /** The picture leads to the video. */
  youtube?: boolean
}

export interface Gif {
  id: string
  /** What is sent. */
  url: string
  /** What the list shows. */
  preview: string
  width: number
  height: number
  title: string
}

export interface MemoryPeriod {
  key: string
  /** Such as "Há 1 ano". */
  label: string
  date: string
  call: { minutes: number; with: User[] } | null
  messages: Message[]
}

/** A person's year as the server counts it. */
export interface Recap {
  year: number
  since?: string | null
  messages: {
    total: number
    voiceNotes: number
    gifs: number
    topChannel: { name: string; server: string; count: number } | null
    busiestDay: { date: string; count: number } | null
    favoriteHour: number | null
    dmBuddy: { user: User; count: number } | null
  }
  calls: { minutes: number; longestMinutes: number; buddies: { user: User; minutes: number }[] }
  reactions: {
    received: number
    given: number
    topEmojis: { emoji: string; count: number }[]
    mostReacted: { count: number; message: Message } | null
  }
  fun: {
    fish: number
    bestFish: { species: string; kg: number } | null
    /** In chips; below zero after a bad year. */
    casinoNet: number
    casinoRounds: number
  }
}

/** A person as the platform's administrators see them. */
export interface PlatformUser {
  id: string
  username: string
  displayName: string | null
  isPlatformAdmin: boolean
  disabled: boolean
}

export type PlatformCounter =
  | 'users'
  | 'servers'
  | 'messages'
  | 'attachments'
  | 'active_sessions'
  | 'voice_connections'
