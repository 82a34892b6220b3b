import { useSoundBursts } from './store.ts'
import './sound-burst.css'

/** Shows on a person's tile who dropped the sound. */
export function SoundBurst({ userId }: { userId: string }) {
  const burst = useSoundBursts(({ fx }) => fx[userId])
  return (
    burst && (
      <span key={burst.k} className="sound-burst" aria-hidden="true">
        {burst.e}
      </span>
    )
  )
}
