import * as z from 'zod'
import { MUSIC_COMMANDS, MUSIC_LIMITS } from '#shared/music.ts'
import { idSchema, integer, trimmed, videoId } from '../fields.ts'

const seconds = z.number().min(0).max(MUSIC_LIMITS.TRACK_MAX_SECONDS)

/** A command typed in a text channel. */
export const musicCommandSchema = z.object({
  cmd: z.enum(MUSIC_COMMANDS),
  arg: trimmed(0, MUSIC_LIMITS.INPUT_MAX).optional(),
})

/** A link or a search. */
export const queueMusicSchema = z.object({
  input: trimmed(1, MUSIC_LIMITS.INPUT_MAX, 'Cole um link ou digite o nome da música'),
  /** Leaves the addition out of the log. */
  noLog: z.boolean().optional(),
})

export const controlMusicSchema = z.object({
  action: z.enum(['play', 'pause', 'next', 'prev', 'seek', 'jump', 'remove', 'shuffle', 'repeat']),
  /** The track that is meant: somebody else may have changed the queue, and another one stand in its place. */
  trackId: idSchema.optional(),
  index: integer(0, MUSIC_LIMITS.QUEUE_MAX).optional(),
  position: seconds.optional(),
  on: z.boolean().optional(),
})
export type ControlMusicRequest = z.input<typeof controlMusicSchema>

export const favouriteTrackSchema = z.object({ trackId: idSchema, on: z.boolean() })

export const restartMusicSchema = z.object({ keep: z.boolean() })

/** What the player found out about a track. */
export const reportTrackSchema = z.object({
  trackId: idSchema,
  kind: z.enum(['duration', 'ended', 'unplayable']),
  videoId: videoId.optional(),
  duration: seconds.optional(),
})
export type ReportTrackRequest = z.input<typeof reportTrackSchema>
