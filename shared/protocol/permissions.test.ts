import { describe, expect, test } from 'vitest'
import type { OverwriteInput, PermissionInput } from './permissions.ts'
import {
  ALL_PERMISSIONS,
  channelPermissions,
  hasPermission,
  parsePermissions,
  PERMISSIONS,
  serverPermissions,
  topRolePosition,
} from './permissions.ts'

const { VIEW_CHANNEL, SEND_MESSAGES, ATTACH_FILES, CONNECT, SPEAK, ADMINISTRATOR } = PERMISSIONS

const member: PermissionInput = {
  ownerId: '1',
  userId: '2',
  roles: [
    { id: '10', permissions: VIEW_CHANNEL | SEND_MESSAGES, position: 0, isDefault: true },
    { id: '11', permissions: CONNECT, position: 3, isDefault: false },
    { id: '12', permissions: 0n, position: 2, isDefault: false },
    { id: '13', permissions: ADMINISTRATOR, position: 9, isDefault: false },
  ],
  memberRoleIds: ['11', '12'],
}
const owner = { ...member, ownerId: member.userId }
const admin = { ...member, memberRoleIds: ['13'] }

const on = (targetId: string, allow: bigint, deny: bigint): OverwriteInput => ({
  targetType: targetId === member.userId ? 'member' : 'role',
  targetId,
  allow,
  deny,
})

test('owners and administrators hold everything everywhere', () => {
  const hidden = [on('2', 0n, VIEW_CHANNEL), on('13', 0n, VIEW_CHANNEL)]
  for (const input of [owner, admin]) {
    expect(serverPermissions(input)).toBe(ALL_PERMISSIONS)
    expect(channelPermissions(input, [], hidden)).toBe(ALL_PERMISSIONS)
  }
  expect([owner, admin, member].map(topRolePosition)).toEqual([Infinity, 9, 3])
  expect(topRolePosition({ ...member, memberRoleIds: [] })).toBe(0)
})

describe('in a channel', () => {
  const base = VIEW_CHANNEL | SEND_MESSAGES | CONNECT
  test.each([
    ['nothing is overwritten', [], [], base],
    ['hidden from all but a role', [], [on('10', 0n, VIEW_CHANNEL), on('11', VIEW_CHANNEL, 0n)], base],
    ['hidden from all but another role', [], [on('10', 0n, VIEW_CHANNEL), on('13', VIEW_CHANNEL, 0n)], 0n],
    ['one role allows, one denies', [], [on('11', SEND_MESSAGES, 0n), on('12', 0n, SEND_MESSAGES)], base],
    [
      "the member's own comes last, wherever it stands",
      [],
      [on('2', 0n, SEND_MESSAGES), on('11', SEND_MESSAGES, 0n)],
      VIEW_CHANNEL | CONNECT,
    ],
    ['the channel wins over its category', [on('10', 0n, SPEAK)], [on('10', SPEAK, 0n)], base | SPEAK],
  ])('%s', (_, category, channel, expected) => {
    expect(channelPermissions(member, category, channel)).toBe(expected)
  })
})

test('every wanted bit is needed', () => {
  expect(hasPermission(0n, 0n)).toBe(true)
  expect(hasPermission(SEND_MESSAGES, SEND_MESSAGES | ATTACH_FILES)).toBe(false)
  expect(hasPermission(SEND_MESSAGES | ATTACH_FILES, SEND_MESSAGES | ATTACH_FILES)).toBe(true)
  expect(hasPermission(ADMINISTRATOR, SPEAK)).toBe(true)
})

test.each([
  [undefined, 0n],
  ['', 0n],
  ['abc', 0n],
  ['-1', 0n],
  ['0x10', 0n],
  ['9'.repeat(21), 0n],
  [3, 3n],
  [String((1 << 30) | 1), 1n],
  [String(ALL_PERMISSIONS), ALL_PERMISSIONS],
])('%s travels as %s', (value, expected) => expect(parsePermissions(value)).toBe(expected))
