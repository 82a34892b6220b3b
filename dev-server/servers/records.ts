/*
 * The shapes in which servers and their channels are kept in memory. Channels sit in one map
 * beside the servers and point back with `serverId`, so removing a server means removing its
 * channels too.
 */
import type { Overwrite, Role } from '#shared/protocol/records.ts'
import type { StoredMessage } from '../chat/records.ts'

export const emptyServers = () => ({
  servers: new Map<string, StoredServer>(),
  channels: new Map<string, StoredChannel>(),
})

export interface StoredServer {
  id: string
  name: string
  description: string | null
  icon: string | null
  ownerId: string
  roles: Role[]
  members: Map<string, StoredMember>
  bans: Map<string, { reason: string | null }>
  /**
   * May still hold expired or used-up invites.
   */
  invites: StoredInvite[]
  /** Oldest first. */
  audit: StoredAudit[]
}

export interface StoredMember {
  userId: string
  nickname: string | null
  /**
   * Leaves out the default role, which `changeRoles` filters away.
   */
  roleIds: string[]
  joinedAt: string
  /** Silenced in this server's calls. */
  muted?: boolean
}

export interface StoredInvite {
  code: string
  inviterId: string
  uses: number
  /**
   * 0 means no limit.
   */
  maxUses: number
  /**
   * An ISO time, or null if it doesn't expire.
   */
  expiresAt: string | null
  channelId: string | null
}

interface StoredAudit {
  id: string
  actorId: string
  action: string
  /**
   * The first part of `action`, such as `member` in `member.kick`.
   */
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
  /**
   * The id of a category in the same server, or null outside any; a category itself has null.
   */
  parentId: string | null
  position: number
  userLimit: number | null
  /**
   * At most one for each role or member.
   */
  overwrites: Overwrite[]
  kind?: 'baladinha'
  /** Both people of a direct message. */
  people?: string[]
  /** Who has the direct message in their list. */
  openFor?: Set<string>
  /** Oldest first. */
  messages: StoredMessage[]
}
