import { useCallback, useSyncExternalStore } from 'react'
import type { User } from '#shared/protocol/records.ts'
import { memberColor } from '../entities/member-color.ts'
import { useEntities } from '../entities/store.ts'
import { colorToHex, displayName } from '../text/names.ts'

// A long conversation shows the same few people in thousands of rows. Each person is followed once, and only a change
// that can be seen reaches the rows.

/** How somebody looks in a server or, without one, everywhere. */
export interface Person {
  /** Absent while nobody has told who it is. Names and picture are current, the rest may be older. */
  user: User | undefined
  nickname: string | null
  /** What they are called there. */
  name: string
  /** That of their role. */
  color: string | undefined
}
type ServerId = string | null | undefined

interface Followed {
  userId: string
  serverId: ServerId
  person: Person
  listeners: Set<() => void>
}

const followed = new Map<string, Followed>()

/** By the user: what such a person does is told to them by no sound, and comes over nothing that they look at. */
export const isBlocked = (userId: string): boolean =>
  `blocked:${userId}` in useEntities.getState().relationships

/** As they are now; what is on screen follows them with `usePerson`. */
export function personIn(userId: string, serverId?: ServerId): Person {
  const { users, members, servers } = useEntities.getState()
  const member = members[serverId ?? '']?.[userId]
  const roles = servers[serverId ?? '']?.roles
  const user = users[userId]
  return {
    user,
    nickname: member?.nickname ?? null,
    name: displayName(user, member?.nickname),
    color: member && roles && colorToHex(memberColor(roles, member.roleIds)),
  }
}

// Every message brings its author's record anew, mostly with the same content.
const SEEN = ['username', 'displayName', 'avatarUrl', 'frame'] as const
const looksSame = (a: Person, b: Person) =>
  a.nickname === b.nickname &&
  a.color === b.color &&
  (a.user === b.user || (!!a.user && !!b.user && SEEN.every((field) => a.user![field] === b.user![field])))

useEntities.subscribe((now, before) => {
  if (now.users === before.users && now.members === before.members && now.servers === before.servers) return
  for (const entry of followed.values()) {
    const person = personIn(entry.userId, entry.serverId)
    if (looksSame(person, entry.person)) continue
    entry.person = person
    for (const listener of [...entry.listeners]) listener()
  }
})

function follow(userId: string, serverId: ServerId): Followed {
  const key = `${serverId ?? ''}:${userId}`
  let entry = followed.get(key)
  if (!entry)
    followed.set(
      key,
      (entry = { userId, serverId, person: personIn(userId, serverId), listeners: new Set() }),
    )
  return entry
}

export function usePerson(userId: string, serverId?: ServerId): Person {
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
