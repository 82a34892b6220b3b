import type { ReactNode } from 'react'
import type { PetMood } from '#art/pet/model.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import { WaitingDots } from '../kit/host-button.tsx'
import { PlayerPet } from '../kit/player-pet.tsx'
import { useWord } from './client.ts'
import './word-pet.css'

export const AVATAR_SHARE = 0.72
/** The last seconds of a turn: the clock warns and the pets sweat. */
export const TENSE_SECONDS = 15
/** Somebody counts as typing for this long after a key. */
export const TYPING_MS = 1500

const SPARKLES = [0, 1, 2].map((at) => <Icon key={at} name="star" className="pet-sparkle" />)
const SWEAT = [0, 1].map((at) => (
  <svg key={at} className="pet-sweat" viewBox="0 0 12 16">
    <path d="M6 1C8 5 11 7.5 11 10.5a5 4.5 0 0 1-10 0C1 7.5 4 5 6 1z" />
  </svg>
))
const CLOUD = (
  <svg className="pet-cloud" viewBox="0 0 40 32">
    <path d="M10 22a7 7 0 0 1-1-14 10 10 0 0 1 19-1 7.5 7.5 0 0 1 2 15z" />
    <path d="m13 26-1 4M21 26l-1 4M29 26l-1 4" />
  </svg>
)

const MOODS = {
  idle: { pet: 'idle' },
  focus: { pet: 'focus' },
  think: { pet: 'focus', marks: <WaitingDots /> },
  tense: { pet: 'nervous', marks: SWEAT },
  reveal: { pet: 'surprised', marks: <b className="play-shout">!!</b> },
  win: { pet: 'excited', marks: SPARKLES },
  proud: { pet: 'love', marks: SPARKLES },
  lose: { pet: 'sad', marks: CLOUD },
} satisfies Record<string, { pet: PetMood; marks?: ReactNode }>

export type WordMood = keyof typeof MOODS

export function WordPet({ userId, mood, size = 96 }: { userId: string; mood: WordMood; size?: number }) {
  const { pet, marks }: { pet: PetMood; marks?: ReactNode } = MOODS[mood]
  return (
    <span className="word-pet" data-mood={mood} style={cssVars({ size: `${size}px` })}>
      <PlayerPet userId={userId} mood={pet} size={size} avatarShare={AVATAR_SHARE} />
      <span className="word-pet-marks" aria-hidden="true">
        {marks}
      </span>
    </span>
  )
}

interface Guessing {
  solved: boolean
  done: boolean
  isTurning: boolean
  isTyping: boolean
}

export function useGuesserMood({ solved, done, isTurning, isTyping }: Guessing): WordMood {
  const deadline = useWord((word) => word.d)
  const hasTime = useIsBefore(deadline && deadline - TENSE_SECONDS * 1000)
  if (solved) return 'win'
  if (done) return 'lose'
  if (isTurning) return 'reveal'
  if (deadline && !hasTime) return 'tense'
  return isTyping ? 'focus' : 'think'
}
