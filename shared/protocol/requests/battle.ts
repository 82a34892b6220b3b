/*
 * Checks the requests around pet battles: invites, bets, turns, skill slots, shop purchases and
 * scrolls. Skills and items are matched against lists of ids built once from the shared catalogues
 * when the module loads, so an id added there is accepted here without a change.
 */
import * as z from 'zod'
import { BATTLE_ITEM_IDS } from '#shared/battle/items.ts'
import { MAX_BATTLE_BET, SKILL_SLOTS } from '#shared/battle/rules.ts'
import { ALL_SKILLS } from '#shared/battle/skills/catalog.ts'
import { idSchema, integer, isDistinct, knownId } from '../fields.ts'

// This file loads all the skills: a page takes only its types.

const skill = knownId(ALL_SKILLS.map(({ id }) => id))

export const battleItemSchema = knownId(BATTLE_ITEM_IDS)

export const battleInviteSchema = z.object({ targetId: idSchema })

export const battleBetSchema = z.object({ amount: z.number().min(0).max(MAX_BATTLE_BET) })

/**
 * `k` picks the one variant to check against, so `{ k: 'skill' }` without a skill fails, while `{
 * k: 'flee' }` passes with `smoke` undefined.
 */
export const battleActionSchema = z.discriminatedUnion('k', [
  z.object({ k: z.literal('skill'), skill }),
  z.object({ k: z.literal('item'), item: battleItemSchema }),
  z.object({ k: z.literal('flee'), smoke: z.boolean().optional() }),
  z.object({ k: z.literal('forfeit') }),
])
export type BattleActionRequest = z.input<typeof battleActionSchema>

/** Null for an empty slot. */
export const equipSkillsSchema = z.object({
  slots: z
    .array(skill.nullable())
    .length(SKILL_SLOTS)
    .refine((slots) => isDistinct(slots.filter(Boolean)), 'A mesma habilidade aparece duas vezes'),
})

/** `replace` is the skill to forget. */
export const learnSkillSchema = z.object({ replace: skill.nullable() })

export const battleShopBuySchema = z.object({ item: battleItemSchema, qty: integer(1, 20) })

export const makeScrollSchema = z.object({ swap: skill.nullish() })

/**
 * The key must be present, null included: `{}` is refused here but passes for `swap` above.
 */
export const useScrollSchema = z.object({ replace: skill.nullable() })
