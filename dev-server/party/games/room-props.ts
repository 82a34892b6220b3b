import { ROOM_PROP_KINDS, ROOM_PROP_VARIANTS, type RoomProp } from '#shared/party/views/room-props.ts'
import { shuffled } from '#shared/random.ts'

export const upTo = (count: number): number[] => Array.from({ length: count }, (_, index) => index)

/** No kind twice. */
export const drawProps = (random: () => number, count: number = ROOM_PROP_KINDS.length): RoomProp[] =>
  shuffled(random, ROOM_PROP_KINDS)
    .slice(0, count)
    .map((k) => ({ k, c: Math.floor(random() * ROOM_PROP_VARIANTS) }))
