import { buildRoomProp } from '#features/party/modes/room/props.ts'
import { ROOM_PROP_KINDS } from '#shared/party/views/room-props.ts'
import type { Sheet } from '../graphics/sheet.tsx'

export default Object.fromEntries(
  ROOM_PROP_KINDS.flatMap((kind) =>
    [0, 1, 2].map((variant) => [`${kind} ${variant}`, () => buildRoomProp(kind, variant)]),
  ),
) satisfies Sheet
