import type { Role } from '#shared/protocol/records.ts'

/** A member wears the colour of their highest role that has one; of two equally high ones the first. */
export function memberColor(roles: readonly Role[], roleIds: readonly string[]): number | null {
  let highest: Role | undefined
  for (const role of roles)
    if (role.color && roleIds.includes(role.id) && !(highest && highest.position >= role.position))
      highest = role
  return highest?.color ?? null
}
