import { expect, test } from 'vitest'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel, Presence } from '#shared/protocol/records.ts'
import * as make from '../../../test/records.ts'
import { groupChannels } from '#core/entities/channel-order.ts'
import { groupMembers, membersWhoSee } from './member-groups.ts'

const channel = (id: string, type: Channel['type'], position: number, parentId: string | null = null) =>
  make.channel(id, { type, position, parentId })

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

const role = (name: string, position: number, permissions = 0n) =>
  make.role(name, position, permissions, { name, hoist: true })
const member = (id: string, roleIds: string[] = []) => make.member(make.person(id, id), ...roleIds)
const roles = [role('todos', 0, PERMISSIONS.VIEW_CHANNEL), role('baixo', 1), role('alto', 2)]
const server = make.server({ ownerId: 'o', roles })

test('members stand under their highest shown role; who is offline or sees nothing, does not', () => {
  const presences = Object.fromEntries(
    ['a', 'b', 'c', 'me'].map((id) => [id, { userId: id, status: 'online' } as Presence]),
  )
  const deny = { targetType: 'member', targetId: 'c', allow: '0', deny: String(PERMISSIONS.VIEW_CHANNEL) }
  const audience = membersWhoSee({
    server,
    members: [member('me'), member('b'), member('a', ['baixo', 'alto']), member('c'), member('d', ['alto'])],
    channel: { ...channel('1', 'text', 0), overwrites: [deny] } as Channel,
  })
  const groups = groupMembers({
    server,
    members: audience,
    presences,
    me: { id: 'me', invisible: true },
  })
  expect(groups.map(({ label, items }) => [label, items.map(({ user }) => user.id)])).toEqual([
    ['alto', ['a']],
    ['Online', ['b']],
    ['Offline', ['d', 'me']],
  ])
})
