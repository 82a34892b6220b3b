import * as z from 'zod'
import { ROLL_LIMITS } from '#shared/rolls.ts'
import { idSchema, integer, line, nonce } from '../fields.ts'

const { DICE_MIN, DICE_MAX, CHOICES_MIN, CHOICES_MAX, CHOICE_MAX, QUESTION_MAX, NUMBER_ABS } = ROLL_LIMITS
const bound = integer(-NUMBER_ABS, NUMBER_ABS)

export const rollSchema = z.discriminatedUnion('k', [
  z.object({ k: z.literal('dado'), sides: integer(DICE_MIN, DICE_MAX).default(6), nonce }),
  z.object({ k: z.literal('moeda'), nonce }),
  z.object({
    k: z.literal('escolher'),
    options: z.array(line(CHOICE_MAX, 1)).min(CHOICES_MIN).max(CHOICES_MAX),
    nonce,
  }),
  z.object({ k: z.literal('8ball'), question: line(QUESTION_MAX, 1), nonce }),
  z.object({ k: z.literal('jokenpo'), nonce }),
  /** `min` may be the larger one. */
  z.object({ k: z.literal('numero'), min: bound.default(1), max: bound.default(100), nonce }),
  z.object({ k: z.literal('sortear'), nonce }),
  z.object({ k: z.literal('ship'), a: idSchema, b: idSchema, nonce }),
])
export type RollRequest = z.input<typeof rollSchema>

export const jokenpoPickSchema = z.object({ pick: integer(0, 2) })
