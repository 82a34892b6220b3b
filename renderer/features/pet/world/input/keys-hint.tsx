import { useEffect, useState } from 'react'
import { classes } from '#core/ui/play/style.ts'
import { later } from '../../state/timers.ts'
import { isCoarsePointer } from './world-on-screen.ts'
import './input.css'

const SHOWN_MS = 7000

/** Tells for a while how to walk. */
export function KeysHint({ className }: { className?: string }) {
  const [shown, setShown] = useState(true)
  useEffect(() => later(SHOWN_MS, () => setShown(false)), [])
  if (!shown) return null
  return (
    <p className={classes('wld-keys-hint', className)}>
      {isCoarsePointer() ? 'Use o controle para andar' : 'Ande com W A S D ou as setas'}
    </p>
  )
}
