import type { Events } from '#shared/protocol/events.ts'
/** What records from outside must hold, or whatever shows them would break. */
import type { Channel, FullServer, Member, Relationship, Server, User } from '#shared/protocol/records.ts'
import { onGatewayEvent } from '../net/events.ts'

export const isUser = (user: User | null | undefined) => user?.id && user.username
export const isRelationship = ({ id, type, user }: Relationship) => id && type && isUser(user)
export const isMember = ({ serverId, user, roleIds }: Member) =>
  serverId && isUser(user) && Array.isArray(roleIds)
export const isChannel = ({ id, type, recipients }: Channel) =>
  id && type && (type !== 'dm' || Array.isArray(recipients))
export const isServer = ({ id, name, channels, roles, myRoleIds }: FullServer) =>
  id && name && [channels, roles, myRoleIds].every(Array.isArray)
export const isServerPatch = ({ id, roles = [], myRoleIds = [] }: Partial<Server> & { id: string }) =>
  id && Array.isArray(roles) && Array.isArray(myRoleIds)

/** False, and a line in the console, for a record that would break whatever shows it. */
export function isReadable<T>(record: T, form: (record: T) => unknown): boolean {
  try {
    if (form(record)) return true
  } catch {
    // Not even a record.
  }
  console.error('Registro ilegível deixado de fora:', record)
  return false
}

/** The readable entries of a list from outside: one broken record must not take the others along. */
export const readable = <T>(list: readonly T[] | undefined, form: (record: T) => unknown): T[] =>
  (list ?? []).filter((record) => isReadable(record, form))

/** For events that bring a whole record. */
export const onRecord = <Name extends keyof Events>(
  name: Name,
  form: (record: Events[Name]) => unknown,
  take: (record: Events[Name]) => unknown,
): void => onGatewayEvent(name, (record) => isReadable(record, form) && take(record))
