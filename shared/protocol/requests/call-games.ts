import * as z from 'zod'
import { CITY_RULES, NOBODY_TARGET } from '#shared/call-games/city.ts'
import { KARAOKE_MODES } from '#shared/call-games/karaoke.ts'
import { WORD_POWERS, WORD_RULES } from '#shared/call-games/word.ts'
import { idSchema, integer, oneOf, plain, trimmed, videoId } from '../fields.ts'

/** `PUT /word/{channelId}/config` */
export const wordConfigSchema = z.object({
  rounds: oneOf(WORD_RULES.ROUNDS),
  seconds: oneOf(WORD_RULES.SECONDS),
  /** Whether the powers are on. */
  specials: z.boolean(),
})

/** `POST /word/{channelId}/pick`: the secret word, with or without its accents. */
export const wordPickSchema = z.object({ w: trimmed(1, 24) })

/** `POST /word/{channelId}/guess` */
export const wordGuessSchema = z.object({ w: z.string().regex(/^[a-z]{3,5}$/i) })

/** `POST /word/{channelId}/type`: the row as it stands, spaces for empty cells, and the cursor's cell. */
export const wordTypingSchema = z.object({ d: z.string().regex(/^[a-z ]{0,5}$/), c: integer(0, 4) })

/** `POST /word/{channelId}/power` */
export const wordPowerSchema = z.object({ k: z.enum(WORD_POWERS.map((power) => power.id)) })

/** `POST /karaoke/{channelId}/search` */
export const searchSongSchema = z.object({ q: trimmed(2, 300, 'Digite o nome da música ou cole um link') })

/** `POST /karaoke/{channelId}/suggest` */
export const suggestSongSchema = z.object({
  /** Names a search hit. */
  ref: plain(3, 400),
  title: trimmed(1, 200),
  artist: trimmed(0, 200),
  duration: z.number().min(0).max(3600),
  video: videoId.optional(),
  karaoke: videoId.optional(),
  original: videoId.optional(),
})

/** `PUT /karaoke/{channelId}/config` */
export const karaokeConfigSchema = z.object({
  mode: z.enum(KARAOKE_MODES.map((mode) => mode.id)),
  version: z.enum(['karaoke', 'original']),
})

/** `PUT /karaoke/{channelId}/pick`: the next song. */
export const pickSongSchema = z.object({ id: idSchema.nullable() })

const heardWords = z.array(z.string().max(40)).max(400).optional()

/** `POST /karaoke/{channelId}/heard` */
export const heardWordsSchema = z.object({
  f: heardWords,
  w: heardWords,
  /** The lyric line of each word of `w`, -1 for none. */
  wl: z.array(integer(-1, 1000)).max(400).optional(),
})
export type HeardWordsRequest = z.input<typeof heardWordsSchema>

/** `PUT /karaoke/{channelId}/mic` */
export const karaokeMicSchema = z.object({ on: z.boolean() })

/** `PUT /city/{channelId}/config` */
export const cityConfigSchema = z.object({
  talk: oneOf(CITY_RULES.TALK_SECONDS),
  vote: oneOf(CITY_RULES.VOTE_SECONDS),
})

/** `POST /city/{channelId}/night` */
export const cityNightSchema = z.object({ target: idSchema })

/** `POST /city/{channelId}/vote` */
export const cityVoteSchema = z.object({ target: z.union([idSchema, z.literal(NOBODY_TARGET)]) })
