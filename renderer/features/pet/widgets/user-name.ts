import { useEffect } from 'react'
import { fetchUserOnce } from '#core/people/fetch-user.ts'
import { usePerson } from '#core/people/person.ts'

/** Of a pet's owner, who may be somebody that this window hasn't met yet. */
export function useUserName(userId: string): string {
  const { user, name } = usePerson(userId)
  useEffect(() => {
    if (!user) void fetchUserOnce(userId)
  }, [user, userId])
  return user ? name : 'Alguém'
}
