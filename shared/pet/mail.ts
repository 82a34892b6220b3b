import type { Letter } from './letters/letter.ts'
import type { Rarity } from './rarities.ts'
import type { Pet } from './records.ts'

/** Battle items by id. */
export type MailItems = Record<string, number>
export type MailOdds = { label: string; pct: number }[]
export type MailPiece = { accessory: string } | { item: string; variant: string }

interface Priced {
  price: number
  /** The price before a discount. */
  was?: number
}

export interface MissionDeal {
  k: 'mission'
  goal: string
  n: number
  progress?: number
  /** The time allowed after accepting, and its end from then on. */
  hours: number
  deadline?: string
  targetName?: string
  game?: string
  /** `accChance` in percent. */
  reward: { coins: number; xp: number; accChance: number }
}

/** What a letter proposes. A newer server may send other kinds. */
export type MailDeal =
  | ({
      k: 'skill'
      skill: string
      via: string
      damage?: { min: number; max: number }
      fits: boolean
    } & Priced)
  /** `chance` in percent; `dust` is paid for a stone that holds nothing. */
  | { k: 'cracked'; chance: number; dust: number; price: number }
  | ({ k: 'accessory'; accessory: string; rarity: Rarity } & Priced)
  | ({ k: 'furniture'; item: string; variant: string; rarity: Rarity } & Priced)
  | { k: 'box'; odds: MailOdds; price: number }
  | { k: 'surprise'; odds: MailOdds }
  | { k: 'gift'; coins: number; xp: number; items?: MailItems }
  | { k: 'giveBack'; coins: number; accessory?: string }
  | { k: 'apology'; xp: number }
  | { k: 'kit'; xp: number; items: MailItems; price: number }
  /** The sender buys the user's piece. */
  | { k: 'sell'; accessory: string; rarity: Rarity; price: number }
  | { k: 'trade'; give: string; get: string; items: MailItems }
  | { k: 'auctionTip'; from: number; to: number; piece: MailPiece }
  | MissionDeal

/** `active` is a running mission, `done` one whose reward waits, `gone` an offer that sold out. */
export type LetterState =
  | 'open'
  | 'active'
  | 'done'
  | 'accepted'
  | 'declined'
  | 'expired'
  | 'failed'
  | 'gone'
  | 'claimed'

export type MailAnswer = 'accept' | 'decline' | 'claim'

export interface MailLetter {
  id: string
  /** A fixed letter or a template of the catalogue. */
  kind: string
  variant?: number
  /** Replaces the catalogue's text. */
  custom?: Letter
  art: readonly string[]
  deal?: MailDeal
  /** Only with a deal. */
  state?: LetterState
  createdAt: string
  readAt?: string
  expiresAt?: string
  outcome?: { text: string }
  /** The polaroid for the wall. */
  gift?: { name: string; opened: boolean }
}

export interface Mailbox {
  letters: MailLetter[]
  unread: number
  missions: { active: number; max: number }
}

/** The marks tell that the battle profile has changed. */
export interface MailOutcome {
  text: string
  skill?: unknown
  items?: unknown
  backpack?: unknown
}

export interface MailReply {
  pet: Pet
  mail: Mailbox
  outcome?: MailOutcome
}

export const isLetterLive = ({ deal, state }: MailLetter): boolean =>
  deal !== undefined && (state === 'open' || state === 'active' || state === 'done')
