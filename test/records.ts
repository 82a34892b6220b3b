/** Whole records for tests, which say only what matters to them. */
import type { Channel, FullServer, Member, Message, Role, User } from '#shared/protocol/records.ts'

const CREATED = '2026-01-01T00:00:00Z'

export const person = (id: string, username = `pessoa${id}`, more: Partial<User> = {}): User => ({
  id,
  username,
  displayName: null,
  avatarUrl: null,
  frame: null,
  customStatus: null,
  bio: null,
  createdAt: CREATED,
  ...more,
})
export const [ana, bruno, caio] = [person('1', 'ana'), person('2', 'bruno'), person('3', 'caio')]

/** The role at position 0 is everybody's. */
export const role = (id: string, position: number, permissions = 0n, more: Partial<Role> = {}): Role => ({
  id,
  serverId: '9',
  name: `cargo ${id}`,
  color: null,
  permissions: String(permissions),
  position,
  isDefault: position === 0,
  hoist: false,
  mentionable: false,
  ...more,
})

export const member = (user: User, ...roleIds: string[]): Member => ({
  serverId: '9',
  user,
  nickname: null,
  roleIds,
  joinedAt: CREATED,
})

export const channel = (id: string, more: Partial<Channel> = {}): Channel => ({
  id,
  serverId: '9',
  type: 'text',
  name: `canal-${id}`,
  topic: null,
  parentId: null,
  position: 0,
  userLimit: null,
  lastMessageId: null,
  overwrites: [],
  ...more,
})

export const server = (more: Partial<FullServer> = {}): FullServer => ({
  id: '9',
  name: 'Turma',
  description: null,
  iconUrl: null,
  ownerId: bruno.id,
  roles: [role('10', 0)],
  myRoleIds: [],
  memberCount: 3,
  channels: [],
  ...more,
})

export const message = (id: string, more: Partial<Message> = {}): Message => ({
  id,
  channelId: '20',
  author: bruno,
  content: `mensagem ${id}`,
  type: 'default',
  createdAt: CREATED,
  pinned: false,
  mentions: [],
  mentionEveryone: false,
  attachments: [],
  reactions: [],
  ...more,
})
