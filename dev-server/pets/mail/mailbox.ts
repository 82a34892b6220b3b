import type { FoundItemId } from '#shared/pet/found-items.ts'
import { getLetter, LETTER_TEMPLATES, type LetterTemplateId } from '#shared/pet/letters/catalog.ts'
import { fillTemplate, type Letter } from '#shared/pet/letters/letter.ts'
import type { Mailbox, MailDeal, MailLetter, MailOutcome } from '#shared/pet/mail.ts'
import { areaState, type App } from '../../core/app.ts'
import { entry } from '../../core/data.ts'
import { newId } from '../../core/ids.ts'
import { iso } from '../../seed/clock.ts'
import { HOUR, MINUTE, sped } from '../numbers.ts'
import { type StoredPet, storedPets } from '../records.ts'

export const MAIL = {
  everyMs: sped(3 * HOUR),
  mostOpen: 5,
  offerMs: 24 * HOUR,
  chainMs: sped(MINUTE),
  missions: 3,
}

/** A template's deal. An area that makes more of them possible adds its own to `letterOffers`. */
export interface Offer<Deal extends MailDeal = MailDeal> {
  /**
   * Nothing where it can't be met. `match` is the person or game that a mission counts, `thing` what this one letter
   * brings beside its template's.
   */
  make(app: App, pet: StoredPet): (Deal & { match?: string; thing?: FoundItemId }) | undefined
  /** Checks before it changes anything. Nothing when the goods are gone. A mission has none. */
  accept?(app: App, pet: StoredPet, deal: Deal): MailOutcome | undefined
  followedBy?: LetterTemplateId
}

export const letterOffers = areaState(() => new Map<string, Offer>())

export interface StoredLetter extends MailLetter {
  match?: string
  acceptedAt?: number
}

/** By owner; the newest letter first. */
const mailboxes = areaState(() => new Map<string, { letters: StoredLetter[]; nextAt: number }>())
export const mailboxOf = (app: App, userId: string) =>
  entry(mailboxes(app), userId, () => ({ letters: [], nextAt: app.clock.now() + MAIL.everyMs }))

export const unreadOf = (app: App, userId: string): number =>
  mailboxOf(app, userId).letters.filter(({ readAt }) => !readAt).length

export function mailboxView(app: App, userId: string): Mailbox {
  const { letters } = mailboxOf(app, userId)
  return {
    letters: letters.map(({ match: _match, acceptedAt: _at, ...letter }) => letter),
    unread: unreadOf(app, userId),
    missions: { active: letters.filter(({ state }) => state === 'active').length, max: MAIL.missions },
  }
}

export function announce(app: App, userId: string, letter: MailLetter, done?: true): void {
  const { subject, sender } = letter.custom ?? getLetter(letter.kind, letter.variant)!
  const alvo = letter.deal?.k === 'mission' ? letter.deal.targetName : undefined
  app.gateway.send([userId], 'PET_MAIL', {
    unread: unreadOf(app, userId),
    subject: fillTemplate(subject, { nome: storedPets(app).get(userId)?.name, alvo }),
    sender,
    done,
  })
}

/** A fixed letter, or a template's with its deal. Nothing comes where that deal can't be met. Nobody is told. */
export function slipIn(app: App, pet: StoredPet, kind: string): StoredLetter | undefined {
  const now = app.clock.now()
  const letter: StoredLetter = { id: newId(), kind, art: [], createdAt: iso(now) }
  if (Object.hasOwn(LETTER_TEMPLATES, kind)) {
    const made = letterOffers(app).get(kind)?.make(app, pet)
    if (!made) return
    const { match, thing, ...deal } = made
    const { art, variants } = LETTER_TEMPLATES[kind as LetterTemplateId]
    const variant = Math.floor(app.random() * variants.length)
    Object.assign(letter, {
      art: thing ? [thing, ...art] : art,
      variant,
      deal,
      match,
      state: 'open',
      expiresAt: iso(now + MAIL.offerMs),
    })
  }
  mailboxOf(app, pet.userId).letters.unshift(letter)
  return letter
}

export function deliver(app: App, pet: StoredPet, kind: string): StoredLetter | undefined {
  const letter = slipIn(app, pet, kind)
  if (letter) announce(app, pet.userId, letter)
  return letter
}

/** A letter in words of its own. */
export function writeLetter(app: App, { userId }: StoredPet, kind: string, custom: Letter): void {
  const letter: StoredLetter = { id: newId(), kind, custom, art: [], createdAt: iso(app.clock.now()) }
  mailboxOf(app, userId).letters.unshift(letter)
  announce(app, userId, letter)
}
