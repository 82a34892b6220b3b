/*
 * Draws one line from the store's `part`, which the ear fills with partial results and empties
 * once words are final, so dots stand between phrases.
 */
import type { ReactNode } from 'react'
import { useKaraoke } from './store.ts'
import './parts.css'

export const EAR_DOWNLOAD_NOTE = 'Na primeira vez baixa o reconhecimento de voz (uns 32 MB).'

/** The words that are being recognised, under a label. */
export function HeardLine({ children }: { children: ReactNode }) {
  const part = useKaraoke((karaoke) => karaoke.part)
  return (
    <p className="heard-line">
      <small>{children}</small>
      <span className="cut" aria-live="polite">
        {part || '...'}
      </span>
    </p>
  )
}
