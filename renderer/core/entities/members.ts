import { useEffect } from 'react'
import type { User } from '#shared/protocol/records.ts'
import { api } from '../net/api.ts'
import { onReady } from '../session/steps.ts'
import { useEntities } from './store.ts'

const RETRY_MS = 3_000

type MemberChange = () => void

/** What happened to a server's members while their list was on its way. */
const meanwhile = new Map<string, MemberChange[]>()
const running = new Map<string, Promise<void>>()

/** Counts the connections: what happened between two of them nobody was told. */
let connection = 0
onReady(() => {
  connection++
})

/** Changes the member list where it is known; where it is just being fetched, again after its answer. */
export function applyMemberChange(serverId: string, change: MemberChange): void {
  meanwhile.get(serverId)?.push(change)
  if (useEntities.getState().members[serverId]) change()
}

/** Members are searched, sorted and spoken of by the record that came with them. */
export function putUser(user: User): void {
  useEntities.getState().upsertUsers([user])
  for (const serverId of Object.keys(useEntities.getState().members))
    applyMemberChange(serverId, () => {
      const member = useEntities.getState().members[serverId]?.[user.id]
      if (member) useEntities.getState().upsertMember({ ...member, user })
    })
}

async function fetchMembers(serverId: string): Promise<void> {
  const changes: MemberChange[] = []
  meanwhile.set(serverId, changes)
  const asked = connection
  const members = await api.get(`/servers/${serverId}/members?limit=1000`)
  // Made before the line was down, the list knows nothing of what was missed since.
  if (asked !== connection) return fetchMembers(serverId)
  useEntities.getState().setMembers(serverId, members)
  for (const change of changes) change()
}

/** Fetches a server's members once, or with `force` anew; several callers share one request. */
export function loadMembers(serverId: string, force = false): Promise<void> {
  if (!force && useEntities.getState().membersLoaded[serverId]) return Promise.resolve()
  const shared = running.get(serverId)
  if (shared) return shared
  const request = fetchMembers(serverId).finally(() => {
    meanwhile.delete(serverId)
    running.delete(serverId)
  })
  running.set(serverId, request)
  return request
}

/**
 * Keeps a server's members loaded, with whom names and colours come. Tells whether the list is there, and was fetched
 * since the last reconnection.
 */
export function useMembersOf(serverId: string | null | undefined): boolean {
  const isLoaded = useEntities((s) => !serverId || Boolean(s.membersLoaded[serverId]))
  useEffect(() => {
    if (!serverId || isLoaded) return
    const load = () => void loadMembers(serverId).catch(() => {})
    load()
    const timer = setInterval(load, RETRY_MS)
    return () => clearInterval(timer)
  }, [serverId, isLoaded])
  return isLoaded
}
