import { DEFAULT_SETTINGS } from '#shared/protocol/default-settings.ts'
import type { Role } from '#shared/protocol/records.ts'
import { newId } from './ids.ts'
import type { Account } from '../people/records.ts'
import type { StoredChannel, StoredServer } from '../servers/records.ts'

// New records with everything that isn't given.

export function newAccount(fields: Pick<Account, 'username' | 'password'> & Partial<Account>): Account {
  return {
    id: newId(),
    displayName: null,
    avatar: null,
    frame: null,
    customStatus: null,
    bio: null,
    createdAt: new Date().toISOString(),
    status: 'online',
    settings: structuredClone(DEFAULT_SETTINGS),
    activity: null,
    isPlatformAdmin: false,
    ...fields,
  }
}

export function newServer(
  fields: Pick<StoredServer, 'name' | 'ownerId'> & Partial<StoredServer>,
): StoredServer {
  return {
    id: newId(),
    description: null,
    icon: null,
    roles: [],
    members: new Map(),
    bans: new Map(),
    invites: [],
    audit: [],
    ...fields,
  }
}

/** The server's first role is the one that everybody holds. */
export function newRole(
  server: StoredServer,
  name: string,
  permissions: bigint,
  fields: Partial<Role> = {},
): Role {
  return {
    id: newId(),
    serverId: server.id,
    name,
    color: null,
    permissions: String(permissions),
    position: server.roles.length,
    isDefault: server.roles.length === 0,
    hoist: false,
    mentionable: false,
    ...fields,
  }
}

export function newChannel(
  fields: Pick<StoredChannel, 'type' | 'name'> & Partial<StoredChannel>,
): StoredChannel {
  return {
    id: newId(),
    topic: null,
    parentId: null,
    position: 0,
    userLimit: null,
    overwrites: [],
    messages: [],
    ...fields,
  }
}
