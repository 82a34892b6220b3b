import type { MessageMusic } from '#shared/music.ts'
import type { LinkPreview } from '#shared/protocol/answers.ts'
import type { RollResult } from '#shared/rolls.ts'
import type { Picture } from '../core/routes.ts'

export const emptyChat = () => ({
  /** The last message read, by person and channel. */
  reads: new Map<string, Map<string, string>>(),
  files: new Map<string, StoredFile>(),
  stickers: new Map<string, Picture & { id: string; width: number; height: number }>(),
  /** Sticker ids by person, newest first. */
  stickerBooks: new Map<string, string[]>(),
})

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
  embeds?: LinkPreview[]
  noEmbeds?: boolean
  stickerId?: string | null
  roll?: RollResult
  music?: MessageMusic
  /** In a conversation whose other side may otherwise not write to the author. */
  wantsAnswer?: boolean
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
