import type { ComponentProps, ReactNode } from 'react'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { PlayerName, useMyId } from './players.tsx'
import './kit.css'

interface HostButtonProps extends ComponentProps<typeof GoButton> {
  hostId: string
  /** What the others read; without it, that they wait for the host to start. */
  others?: ReactNode
}

/** The step that only the host may take. */
export function HostButton({ hostId, others, icon = 'play', ...button }: HostButtonProps) {
  if (useMyId() === hostId) return <GoButton icon={icon} {...button} />
  return (
    <p className="host-wait">
      {others ?? (
        <>
          <Spinner />
          <span>
            Esperando <PlayerName userId={hostId} /> começar
          </span>
        </>
      )}
    </p>
  )
}

/** Three dots that pulse one after the other. */
export function WaitingDots() {
  return (
    <span className="waiting-dots" aria-hidden="true">
      <i />
      <i />
      <i />
    </span>
  )
}
