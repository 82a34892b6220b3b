import type { PetMood } from '#art/pet/model.ts'
import { RELATION_TIERS, type RelationLevel } from '#shared/pet/relations.ts'
import type { Relation, RoomPet, VisitRoom } from '#shared/pet/social.ts'

interface Manners {
  greeting: string
  mood: PetMood
  /** Of a host and its one guest, in percent of the room's base band. */
  places: [host: number, guest: number]
}

/** Servers have two names for it. */
const BEST: Manners = { greeting: 'visit_best', mood: 'content', places: [41, 61] }

const MANNERS: Record<RelationLevel | 'melhores', Manners> = {
  odio: { greeting: 'visit_hate', mood: 'grumpy', places: [27, 80] },
  implicancia: { greeting: 'visit_hate', mood: 'grumpy', places: [31, 75] },
  amigos: { greeting: 'visit_hello', mood: 'idle', places: [36, 67] },
  bramblin: BEST,
  melhores: BEST,
  namorando: { greeting: 'visit_love', mood: 'love', places: [43, 57] },
}

type MaybeRelation = Pick<Relation, 'level'> | null | undefined

const mannersOf = (relation: MaybeRelation) => (relation && MANNERS[relation.level]) ?? MANNERS.amigos

export const greetingKey = (relation: MaybeRelation): string => mannersOf(relation).greeting
export const moodForRelation = (relation: MaybeRelation): PetMood => mannersOf(relation).mood
export const pairPositions = (relation: MaybeRelation): Manners['places'] => mannersOf(relation).places

/** A pet greets once the newcomer has walked in. */
export const GREETING_AFTER_MS = 1900

const SPREAD = { step: 22, most: 68 }

/** The places of so many pets side by side, in percent of the room's base band. */
export function spreadPositions(count: number): number[] {
  if (count <= 1) return [50]
  const span = Math.min(SPREAD.most, SPREAD.step * (count - 1))
  return Array.from({ length: count }, (_, at) => 50 - span / 2 + (span / (count - 1)) * at)
}

export const petsInRoom = ({ host, guests }: VisitRoom): RoomPet[] => [host, ...guests.map(({ pet }) => pet)]

export const hasAskedMeOut = ({ userId, relation }: Pick<RoomPet, 'userId' | 'relation'>): boolean =>
  relation?.loveRequestedBy === userId

export const RELATION_LABELS: Record<string, string | undefined> = {
  ...Object.fromEntries(RELATION_TIERS.map(({ id, name }) => [id, name])),
  melhores: 'Bramblo',
  namorando: 'Namorando',
}

/** Red at the bottom, green at 0, blue-green at the top. */
export const relationColour = ({ love, score }: Relation): string =>
  love ? 'hsl(330 78% 82%)' : `hsl(${Math.round(130 + (score < 0 ? 1.3 : 0.6) * score)} 62% 76%)`
