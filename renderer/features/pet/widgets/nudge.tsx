import { type ReactNode, useEffect } from 'react'
import { createPortal } from 'react-dom'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { useIsPlaying } from '#core/ui/play/playing.ts'
import { formatCountdown, useSecondsLeft } from '#core/ui/play/time.ts'
import { localTime } from '../state/clock.ts'
import './nudge.css'

/** "1:31", to a moment that the server names; it may tell its time only after the first look. Only this text redraws. */
export function TimeLeft({ until }: { until: string }) {
  return formatCountdown(useSecondsLeft(localTime(until)) * 1000)
}

let stack: HTMLElement | undefined

/** All nudges stand in one column, so that none hides another. */
function nudgeStack(): HTMLElement {
  stack ??= Object.assign(document.createElement('div'), { className: 'pet-nudges' })
  stack.dataset.floats = ''
  // The first there, for the calls and visits that take their place below it.
  if (!stack.isConnected) layerRoot().prepend(stack)
  return stack
}

interface NudgeProps {
  icon: IconName
  children: ReactNode
  /** When it runs out. Whoever shows it takes it away. */
  until?: string
  acceptLabel: string
  /** "Depois da batalha": something else comes before it, and until then it can only be declined. */
  waits?: string | false
  onAccept: () => unknown
  declineLabel?: string
  onDecline: () => unknown
}

/** For a larger one. */
export const NudgePlace = ({ children }: { children: ReactNode }) => createPortal(children, nudgeStack())

interface TakenUpProps {
  icon: IconName
  openLabel: string
  /** Something else comes before it. */
  waits?: boolean
  onOpen: () => void
}

/** The user's challenge was taken up when they had begun to play something else: it opens after that, or at a click. */
export function TakenUp({ icon, openLabel, waits, onOpen }: TakenUpProps) {
  const isPlaying = useIsPlaying() || waits
  useEffect(() => {
    if (!isPlaying) onOpen()
  }, [isPlaying, onOpen])
  return (
    <NudgePlace>
      <div className="pet-nudge" role="alert">
        <Icon name={icon} size={18} />
        <p>Aceitaram o seu desafio!</p>
        {!waits && (
          <button type="button" className="btn sm" onClick={onOpen}>
            {openLabel}
          </button>
        )}
      </div>
    </NudgePlace>
  )
}

/** Somebody waits for an answer. It takes no focus: the user may be typing. */
export function Nudge({
  icon,
  children,
  until,
  acceptLabel,
  waits,
  onAccept,
  declineLabel = 'Recusar',
  onDecline,
}: NudgeProps) {
  return (
    <NudgePlace>
      <div className="pet-nudge" role="alert">
        <Icon name={icon} size={18} />
        <p>
          {children}
          {until !== undefined && (
            <small aria-live="off">
              {' · '}
              <TimeLeft until={until} />
            </small>
          )}
        </p>
        <BusyButton className="btn sm" disabled={Boolean(waits)} onClick={onAccept}>
          {waits || acceptLabel}
        </BusyButton>
        <BusyButton className="btn ghost sm" onClick={onDecline}>
          {declineLabel}
        </BusyButton>
      </div>
    </NudgePlace>
  )
}
