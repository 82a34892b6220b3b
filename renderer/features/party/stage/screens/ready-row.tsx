import type { ReactNode } from 'react'
import type { PartyView } from '#shared/party/views.ts'
import { TimeBar } from '../../hud/clock.tsx'

interface ReadyRowProps {
  v: PartyView
  /** How many the screen waits for. */
  of: number
  totalMs: number
  /** The button. */
  children: ReactNode
}

export function ReadyRow({ v, of, totalMs, children }: ReadyRowProps) {
  return (
    <div className="party-row party-ready">
      <div className="grow">
        <b>
          {v.ready.length}/{of} prontos
        </b>
        <TimeBar v={v} total={totalMs} />
      </div>
      {children}
    </div>
  )
}
