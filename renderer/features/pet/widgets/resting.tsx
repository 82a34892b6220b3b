import { type ReactNode, useEffect, useRef } from 'react'
import { restDrawingsIn } from '#art/kit/clock.ts'

/** Stops the loops of the drawings inside: in calm mode, or where a dialog covers them. It has no box of its own. */
export function Resting({ when, children }: { when: boolean; children: ReactNode }) {
  const root = useRef<HTMLDivElement>(null)
  useEffect(() => (when ? restDrawingsIn(root.current!) : undefined), [when])
  return (
    <div ref={root} style={{ display: 'contents' }}>
      {children}
    </div>
  )
}
