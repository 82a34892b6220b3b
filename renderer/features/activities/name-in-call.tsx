import { usePersonInCall } from '#core/call/person-in-call.ts'

/** Somebody's name, as the server of the user's call knows them. */
export function NameInCall({ userId }: { userId: string }) {
  return usePersonInCall(userId).name
}
