import { expect, test } from 'vitest'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel, Member, Presence, Role, Server } from '#shared/protocol/records.ts'
import { groupChannels } from './channel-order.ts'
import { groupMembers } from './member-groups.ts'

const channel = (id: string, type: string, position: number, parentId: string | null = null) =>
  ({ id, type, position, parentId, overwrites: [] }) as unknown as Channel

test('channels stand by category, text before voice, then by position and by id as a number', () => {
  const { root, categories } = groupChannels([
    channel('30', 'voice', 0, '1'),
    channel('31', 'text', 5, '1'),
    channel('10', 'text', 2),
    channel('9', 'text', 2),
    channel('40', 'text', 0, 'hidden'),
    channel('2', 'category', 1),
    channel('1', 'category', 0),
  ])
  expect(root.map(({ id }) => id)).toEqual(['9', '10', '40'])
  expect(categories.map(({ category, items }) => [category.id, items.map(({ id }) => id)])).toEqual([
    ['1', ['31', '30']],
    ['2', []],
  ])
})

const role = (id: string, position: number, more: Partial<Role> = {}) =>
  ({ id, name: id, position, permissions: '0', color: null, hoist: true, ...more }) as Role
const member = (id: string, roleIds: string[] = []) =>
  ({ user: { id, username: id }, nickname: null, roleIds }) as unknown as Member
const server = {
  ownerId: 'o',
  roles: [
    role('todos', 0, {
      isDefault: true,
      permissions: String(PERMISSIONS.VIEW_CHANNEL),
    }),
    role('baixo', 1),
    role('alto', 2),
  ],
} as Server

test('members stand under their highest shown role; who is offline or sees nothing, does not', () => {
  const presences = Object.fromEntries(
    ['a', 'b', 'c', 'me'].map((id) => [id, { userId: id, status: 'online' } as Presence]),
  )
  const deny = { targetType: 'member', targetId: 'c', allow: '0', deny: String(PERMISSIONS.VIEW_CHANNEL) }
  const groups = groupMembers({
    server,
    members: [member('b'), member('a', ['baixo', 'alto']), member('c'), member('d', ['alto']), member('me')],
    channel: { ...channel('1', 'text', 0), overwrites: [deny] } as Channel,
    presences,
    me: { id: 'me', invisible: true },
  })
  expect(groups.map(({ label, items }) => [label, items.map(({ user }) => user.id)])).toEqual([
    ['alto', ['a']],
    ['Online', ['b']],
    ['Offline', ['d', 'me']],
  ])
})
