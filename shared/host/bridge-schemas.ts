/** What the host accepts on each channel of the bridge. */
import { z } from 'zod'
import type { NativeStreamOptions, NotifyOptions, Rect, ReactionLayout } from './bridge.ts'

export const SOURCE_ID = /^(screen|window):[\w:-]+$/
const OVERLAY_NAME = /^kiv-ovl-[a-z0-9-]{1,40}$/

/** Only true itself switches something on. */
export const flag = z.unknown().transform((value) => value === true)

export const token = z.string().min(20).max(200).nullable()
export const sourceId = z.string().max(200)
export const link = z.string().max(2048)
export const badge = z.int().min(0).max(1_000_000)
export const overlayName = z.string().regex(OVERLAY_NAME)

export const notifyOptions: z.ZodType<NotifyOptions> = z.object({
  title: z.string().max(200),
  body: z.string().max(500),
  tag: z.string().max(200).optional(),
  silent: z.boolean().optional(),
})

export const reactionValue = z.string().min(1).max(80)
export const reactionName = z.string().max(64)

export const reactionLayout: z.ZodType<ReactionLayout> = z.object({
  ax: z.number().min(0).max(1),
  ay: z.number().min(0).max(1),
  size: z.number().min(0.4).max(2.5),
})

export const placement: z.ZodType<Rect | null> = z
  .object({
    x: z.number(),
    y: z.number(),
    width: z.number().min(1).max(20_000),
    height: z.number().min(1).max(20_000),
  })
  .nullable()

const shortText = z.string().max(300)
export const startSchema: z.ZodType<NativeStreamOptions> = z.object({
  url: z.url().max(500),
  token: z.string().min(20).max(4000),
  iceServers: z
    .array(
      z.object({
        urls: z.array(shortText).max(10),
        username: shortText.optional(),
        credential: shortText.optional(),
      }),
    )
    .max(10),
  sourceId: sourceId.regex(SOURCE_ID),
  width: z.int().min(320).max(3840),
  height: z.int().min(180).max(2160),
  fps: z.int().min(10).max(120),
  bitrate: z.int().min(300_000).max(50_000_000),
  audio: z.boolean(),
  video: z.boolean().optional(),
  encoder: z.enum(['auto', 'amf', 'mf', 'software']).optional(),
  convert: z.enum(['auto', 'vp', 'shader']).optional(),
})
