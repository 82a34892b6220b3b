import { ROOM_SAMPLES } from '#art/gallery/room-samples.tsx'
import type { Sheet } from '../graphics/sheet.tsx'

export default ROOM_SAMPLES satisfies Sheet
