import * as z from 'zod'
import { idSchema, ids, integer, line, nonce, queryInteger, text, trimmed } from '../fields.ts'
import { LIMITS, POLL_LIMITS } from '../limits.ts'

const EMPTY_MESSAGE = 'A mensagem não pode ser vazia'

export const sendMessageSchema = z
  .object({
    content: text(LIMITS.MESSAGE_MAX).default(''),
    replyToId: idSchema.nullish(),
    attachmentIds: ids(LIMITS.ATTACHMENTS_PER_MESSAGE).default([]),
    nonce,
    stickerId: idSchema.nullish(),
    noEmbeds: z.boolean().optional(),
  })
  .refine((body) => body.content.trim() || body.attachmentIds.length > 0 || body.stickerId, {
    error: EMPTY_MESSAGE,
    path: ['content'],
  })
export type SendMessageRequest = z.input<typeof sendMessageSchema>

export const editMessageSchema = z.object({
  content: text(LIMITS.MESSAGE_MAX).refine((content) => content.trim(), EMPTY_MESSAGE),
})

export const createPollSchema = z.object({
  question: line(POLL_LIMITS.QUESTION_MAX, 1),
  options: z
    .array(line(POLL_LIMITS.OPTION_MAX, 1))
    .min(POLL_LIMITS.OPTIONS_MIN, `Pelo menos ${POLL_LIMITS.OPTIONS_MIN} opções`)
    .max(POLL_LIMITS.OPTIONS_MAX, `No máximo ${POLL_LIMITS.OPTIONS_MAX} opções`),
  multiple: z.boolean().default(false),
  nonce,
})
export type CreatePollRequest = z.input<typeof createPollSchema>

/** The whole new vote, empty to withdraw it. */
export const votePollSchema = z.object({
  optionIds: z.array(integer(0, POLL_LIMITS.OPTIONS_MAX - 1)).max(POLL_LIMITS.OPTIONS_MAX),
})
export type VotePollRequest = z.input<typeof votePollSchema>

/** The page takes an answer with fewer messages than `limit` for the beginning of the channel. */
export const messageHistorySchema = z.object({
  before: idSchema.optional(),
  after: idSchema.optional(),
  around: idSchema.optional(),
  limit: queryInteger(1, LIMITS.MESSAGE_PAGE_MAX).default(50),
})

export const searchMessagesSchema = z.object({
  q: trimmed(1, LIMITS.SEARCH_QUERY_MAX),
  serverId: idSchema.optional(),
  channelId: idSchema.optional(),
  authorId: idSchema.optional(),
  hasAttachment: z.enum(['true', 'false']).optional(),
  before: idSchema.optional(),
  limit: queryInteger(1, 50).default(25),
})

export const markReadSchema = z.object({ messageId: idSchema })
