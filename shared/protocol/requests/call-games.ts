import * as z from 'zod'
import { CITY_RULES, NOBODY_TARGET } from '#shared/call-games/city.ts'
import { KARAOKE_MODES } from '#shared/call-games/karaoke.ts'
import { WORD_POWERS, WORD_RULES } from '#shared/call-games/word.ts'
import { idSchema, integer, oneOf, plain, trimmed, videoId } from '../fields.ts'

export const wordConfigSchema = z.object({
  rounds: oneOf(WORD_RULES.ROUNDS),
  seconds: oneOf(WORD_RULES.SECONDS),
  /** Whether the powers are on. */
  specials: z.boolean(),
})

/** The secret word, with or without its accents. */
export const wordPickSchema = z.object({ w: trimmed(1, 24) })

export const wordGuessSchema = z.object({ w: z.string().regex(/^[a-z]{3,5}$/i) })

/** The row as it stands, spaces for empty cells, and the cursor's cell. */
export const wordTypingSchema = z.object({ d: z.string().regex(/^[a-z ]{0,5}$/), c: integer(0, 4) })

export const wordPowerSchema = z.object({ k: z.enum(WORD_POWERS.map((power) => power.id)) })

export const searchSongSchema = z.object({ q: trimmed(2, 300, 'Digite o nome da música ou cole um link') })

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

export const karaokeConfigSchema = z.object({
  mode: z.enum(KARAOKE_MODES.map((mode) => mode.id)),
  version: z.enum(['karaoke', 'original']),
})

/** The next song. */
export const pickSongSchema = z.object({ id: idSchema.nullable() })

const heardWords = z.array(z.string().max(40)).max(400).optional()

export const heardWordsSchema = z.object({
  f: heardWords,
  w: heardWords,
  /** The lyric line of each word of `w`, -1 for none. */
  wl: z.array(integer(-1, 1000)).max(400).optional(),
})
export type HeardWordsRequest = z.input<typeof heardWordsSchema>

export const karaokeMicSchema = z.object({ on: z.boolean() })

export const cityConfigSchema = z.object({
  talk: oneOf(CITY_RULES.TALK_SECONDS),
  vote: oneOf(CITY_RULES.VOTE_SECONDS),
})

export const cityNightSchema = z.object({ target: idSchema })

export const cityVoteSchema = z.object({ target: z.union([idSchema, z.literal(NOBODY_TARGET)]) })
