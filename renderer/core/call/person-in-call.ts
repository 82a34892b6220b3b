import { type Person, personIn, usePerson } from '../people/person.ts'
import { useCall } from './store.ts'

/** Somebody as the server of the user's call knows them: a game in a call votes by the names on its tiles. */
export const usePersonInCall = (userId: string): Person =>
  usePerson(
    userId,
    useCall((call) => call.serverId),
  )

/** Their name there, as it is now. */
export const nameInCall = (userId: string): string => personIn(userId, useCall.getState().serverId).name
