import { FIXED_LETTERS } from './fixed.ts'
import type { Letter, LetterTemplate } from './letter.ts'
import { MISSION_TEMPLATES } from './missions.ts'
import { OFFER_TEMPLATES } from './offers.ts'

export type LetterTemplateId = keyof typeof OFFER_TEMPLATES | keyof typeof MISSION_TEMPLATES

export const LETTER_TEMPLATES: Record<LetterTemplateId, LetterTemplate> = {
  ...OFFER_TEMPLATES,
  ...MISSION_TEMPLATES,
}

const TEMPLATES = new Map(Object.entries(LETTER_TEMPLATES))
const FIXED = new Map<string, Letter>(Object.entries(FIXED_LETTERS))

export function letterVariant(id: string, seed = 0): Letter | undefined {
  const variants = TEMPLATES.get(id)?.variants
  return variants?.[Math.abs(seed) % variants.length]
}

/** Nothing for a letter that this version doesn't know. */
export const getLetter = (id: string, seed = 0): Letter | undefined =>
  FIXED.get(id) ?? letterVariant(id, seed)
