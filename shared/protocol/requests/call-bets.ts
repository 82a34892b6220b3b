/*
 * Checks the requests to open a bet in a call, join it and vote on its result. Answers are
 * referred to by their position in `options`, counted from 0.
 */
import * as z from 'zod'
import { CALL_BET_LIMITS as LIMITS } from '#shared/call-games/call-bets.ts'
import { amount, integer, oneOf, trimmed } from '../fields.ts'

/**
 * Ignores case: `Sim` and `sim` leave a set of one for two options, so the list is refused.
 */
const differ = (options: string[]) =>
  new Set(options.map((option) => option.toLowerCase())).size === options.length

export const openCallBetSchema = z.object({
  title: trimmed(LIMITS.TITLE_MIN, LIMITS.TITLE_MAX, 'Escreva sobre o que é a aposta'),
  options: z
    .array(trimmed(1, LIMITS.OPTION_MAX, 'Preencha as respostas'))
    .min(LIMITS.OPTIONS_MIN, `Pelo menos ${LIMITS.OPTIONS_MIN} respostas`)
    .max(LIMITS.OPTIONS_MAX, `No máximo ${LIMITS.OPTIONS_MAX} respostas`)
    .refine(differ, 'As respostas precisam ser diferentes'),
  stake: amount(
    LIMITS.STAKE_MIN,
    LIMITS.STAKE_MAX,
    `O valor mínimo é ${LIMITS.STAKE_MIN} moeda`,
    `O valor máximo é ${LIMITS.STAKE_MAX} moedas`,
  ),
  minutes: oneOf(LIMITS.WINDOWS, 'Tempo inválido'),
})

/**
 * The bound is the largest list allowed, not this bet's own, so a bet with fewer options still
 * needs its own check.
 */
export const joinCallBetSchema = z.object({ pick: integer(0, LIMITS.OPTIONS_MAX - 1) })

/** -1 undoes the bet. */
export const voteCallBetSchema = z.object({ choice: integer(-1, LIMITS.OPTIONS_MAX - 1) })
