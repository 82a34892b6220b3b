import { useCallback, useSyncExternalStore } from 'react'
import { memberColor } from '#core/entities/member-color.ts'
import { useEntities } from '#core/entities/store.ts'
import { colorToHex } from '#core/text/names.ts'
import type { User } from '#shared/protocol/records.ts'

// A long conversation shows the same few people in thousands of rows. Each person is followed once, and only a change
// that can be seen reaches the rows.

/** How somebody looks in a server or, without one, everywhere. */
export interface ChatPerson {
  /** Absent while nobody has told who it is. */
  user: User | undefined
  nickname: string | null
  color: string | undefined
}

interface Followed {
  userId: string
  serverId: string | undefined
  person: ChatPerson
  listeners: Set<() => void>
}

const followed = new Map<string, Followed>()

function read(userId: string, serverId: string | undefined): ChatPerson {
  const { users, members, servers } = useEntities.getState()
  const member = serverId === undefined ? undefined : members[serverId]?.[userId]
  const roles = serverId === undefined ? undefined : servers[serverId]?.roles
  return {
    user: users[userId],
    nickname: member?.nickname ?? null,
    color: member && roles && colorToHex(memberColor(roles, member.roleIds)),
  }
}

// Every message brings its author's record anew, mostly with the same content.
const SEEN = ['username', 'displayName', 'avatarUrl', 'frame'] as const
const looksSame = (a: ChatPerson, b: ChatPerson) =>
  a.nickname === b.nickname &&
  a.color === b.color &&
  (a.user === b.user || (!!a.user && !!b.user && SEEN.every((field) => a.user![field] === b.user![field])))

useEntities.subscribe((now, before) => {
  if (now.users === before.users && now.members === before.members && now.servers === before.servers) return
  for (const entry of followed.values()) {
    const person = read(entry.userId, entry.serverId)
    if (looksSame(person, entry.person)) continue
    entry.person = person
    for (const listener of [...entry.listeners]) listener()
  }
})

function follow(userId: string, serverId: string | undefined): Followed {
  const key = `${serverId ?? ''}:${userId}`
  let entry = followed.get(key)
  if (!entry)
    followed.set(key, (entry = { userId, serverId, person: read(userId, serverId), listeners: new Set() }))
  return entry
}

export function useChatPerson(userId: string, serverId?: string): ChatPerson {
  const subscribe = useCallback(
    (listener: () => void) => {
      const entry = follow(userId, serverId)
      entry.listeners.add(listener)
      return () => {
        entry.listeners.delete(listener)
        if (!entry.listeners.size) followed.delete(`${serverId ?? ''}:${userId}`)
      }
    },
    [userId, serverId],
  )
  return useSyncExternalStore(subscribe, () => follow(userId, serverId).person)
}
