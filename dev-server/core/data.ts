import { emptyCalls } from '../calls/records.ts'
import { emptyChat } from '../chat/records.ts'
import { emptyPeople } from '../people/records.ts'
import { emptyServers } from '../servers/records.ts'
import type { Picture } from './routes.ts'

/**
 * What every area reads: people, their servers, talk and calls. Plain records, so that a test can read and
 * change them. What belongs to one area alone is its `areaState`.
 */
export const emptyData = () => ({
  ...emptyPeople(),
  ...emptyServers(),
  ...emptyChat(),
  ...emptyCalls(),
  /** Avatars and server icons; anybody may read them. */
  pictures: new Map<string, Picture>(),
})

export type Data = ReturnType<typeof emptyData>

/** The entry of `key`, made on first use. */
export function entry<K, V>(map: Map<K, V>, key: K, make: () => V): V {
  let value = map.get(key)
  if (value === undefined) map.set(key, (value = make()))
  return value
}
