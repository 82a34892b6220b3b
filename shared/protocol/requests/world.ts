import * as z from 'zod'
import { AREA_IDS } from '#shared/world/area-map.ts'
import { plain, trimmed } from '../fields.ts'

/** Far beyond every map. A line is tested for floor every few units, so an endless one would never be done. */
const FARTHEST = 100_000

const coordinate = z.number().min(-FARTHEST).max(FARTHEST)
const point = z.object({ x: coordinate, y: coordinate })

/** `POST /world/enter`, which is also the heartbeat of an open area. */
export const worldEnterSchema = z.object({ area: z.enum(AREA_IDS) })
export type WorldEnterRequest = z.input<typeof worldEnterSchema>

export const worldChatSchema = z.object({ text: trimmed(1, 120) })
export type WorldChatRequest = z.input<typeof worldChatSchema>

/** The target, or with `stop` where the pet has stopped. */
export const worldMoveSchema = point.extend({
  stop: z.boolean().optional(),
  /** Where the sender has its pet now. */
  from: point.optional(),
  run: z.boolean().optional(),
})
export type WorldMoveRequest = z.input<typeof worldMoveSchema>

export const worldGoSchema = z.object({ to: z.enum(AREA_IDS) })
export type WorldGoRequest = z.input<typeof worldGoSchema>

export const worldDoorSchema = z.object({ id: plain(1, 20) })
export type WorldDoorRequest = z.input<typeof worldDoorSchema>
