import * as z from 'zod'
import { BATTLE_ITEM_IDS } from '#shared/battle/items.ts'
import { MAX_BATTLE_BET, SKILL_SLOTS } from '#shared/battle/rules.ts'
import { ALL_SKILLS } from '#shared/battle/skills/catalog.ts'
import { idSchema, integer, isDistinct, knownId } from '../fields.ts'

// This file loads all the skills: a page takes only its types.

const skill = knownId(ALL_SKILLS.map(({ id }) => id))

export const battleItemSchema = knownId(BATTLE_ITEM_IDS)

/** `POST /battle/invite` */
export const battleInviteSchema = z.object({ targetId: idSchema })

/** `POST /battle/{id}/bet` */
export const battleBetSchema = z.object({ amount: z.number().min(0).max(MAX_BATTLE_BET) })

/** `POST /battle/{id}/action` */
export const battleActionSchema = z.discriminatedUnion('k', [
  z.object({ k: z.literal('skill'), skill }),
  z.object({ k: z.literal('item'), item: battleItemSchema }),
  z.object({ k: z.literal('flee'), smoke: z.boolean().optional() }),
  z.object({ k: z.literal('forfeit') }),
])
export type BattleActionRequest = z.input<typeof battleActionSchema>

/** `PUT /battle/@me/skills`: null for an empty slot. */
export const equipSkillsSchema = z.object({
  slots: z
    .array(skill.nullable())
    .length(SKILL_SLOTS)
    .refine((slots) => isDistinct(slots.filter(Boolean)), 'A mesma habilidade aparece duas vezes'),
})

/** `POST /battle/@me/skills/{id}/learn`: `replace` is the skill to forget. */
export const learnSkillSchema = z.object({ replace: skill.nullable() })

/** `POST /battle/shop/buy` */
export const battleShopBuySchema = z.object({ item: battleItemSchema, qty: integer(1, 20) })

/** `POST /battle/@me/skills/{id}/scroll` */
export const makeScrollSchema = z.object({ swap: skill.nullish() })

/** `POST /battle/@me/scrolls/{id}/use` */
export const useScrollSchema = z.object({ replace: skill.nullable() })
