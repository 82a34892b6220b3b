import { useCall } from '#core/call/store.ts'
import { usePerson } from '#core/people/person.ts'

/** Somebody's name, as the server of the user's call knows them. */
export function NameInCall({ userId }: { userId: string }) {
  const serverId = useCall((call) => call.serverId)
  return usePerson(userId, serverId).name
}
