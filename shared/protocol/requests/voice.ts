import * as z from 'zod'
import { emoji, idSchema, length } from '../fields.ts'
import { CALL_REACTION_LIMITS } from '../limits.ts'

export const joinVoiceSchema = z.object({
  channelId: idSchema,
  video: z.boolean().default(false),
  selfMute: z.boolean().optional(),
  selfDeaf: z.boolean().optional(),
  /** The program comes back by itself: the user may have gone on at another computer. */
  returning: z.boolean().optional(),
})

export const voiceStateSchema = z.object({
  selfMute: z.boolean().optional(),
  selfDeaf: z.boolean().optional(),
  selfVideo: z.boolean().optional(),
  selfStream: z.boolean().optional(),
  watching: idSchema.nullish(),
})
export type VoiceStateRequest = z.input<typeof voiceStateSchema>

export const serverMuteSchema = z.object({ mute: z.boolean() })

const { TEXT_MAX } = CALL_REACTION_LIMITS

/** One line without control characters; the joiner inside joined emojis stays. */
function cleanReaction(value: string): string {
  return value
    .replace(/(?!\u200D)[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim()
}

/** Digits belong only to keycap emojis. */
function hasLooseLetters(value: string): boolean {
  return /[\p{L}\p{N}]/u.test(value.replace(/[0-9#*]\uFE0F?\u20E3/g, ''))
}

export const streamReactionSchema = z
  .object({
    emoji: emoji.refine((value) => !hasLooseLetters(value), 'Emoji inválido').optional(),
    text: z
      .string()
      .overwrite(cleanReaction)
      .check(length(1, TEXT_MAX, 'Escreva alguma coisa', `No máximo ${TEXT_MAX} caracteres`))
      .optional(),
  })
  .refine((body) => (body.emoji === undefined) !== (body.text === undefined), 'Mande um emoji ou um texto')
export type StreamReactionRequest = z.input<typeof streamReactionSchema>
