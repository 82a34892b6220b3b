import type { ReactNode } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import type { Mood } from '#core/ui/play/mood.ts'
import { Stage, StageHead } from '#core/ui/play/stage.tsx'
import './kit.css'

interface StageFrameProps {
  mood: Mood
  /** The game's name, for screen readers and for the text of a failure. */
  name: string
  /** A screen that failed gets a new chance in the next phase. */
  phase: string
  icon?: IconName
  /** Stands in the bar instead of the name. */
  logo?: ReactNode
  chips?: ReactNode
  /** Clock and buttons before "Sair". */
  end?: ReactNode
  leave: { title: string; run: () => unknown; danger?: boolean }
  /** The scenery behind everything, a `play-picture`. */
  picture?: ReactNode
  /** The bar has no band. */
  floating?: boolean
  className?: string
  children: ReactNode
}

/** The bar stays outside the error boundary: one can always leave. */
export function StageFrame({
  mood,
  name,
  phase,
  icon,
  logo = name,
  chips,
  end,
  leave,
  picture,
  floating,
  className,
  children,
}: StageFrameProps) {
  const buttons = (
    <>
      {end}
      <BusyButton
        className={`btn sm ${leave.danger ? 'danger' : 'secondary'}`}
        title={leave.title}
        onClick={leave.run}
      >
        <Icon name="x" size={16} />
        Sair
      </BusyButton>
    </>
  )
  return (
    <Stage mood={mood} className={className} aria-label={name} data-phase={phase}>
      {picture}
      <StageHead {...{ icon, logo, floating }} end={buttons}>
        {chips}
      </StageHead>
      <div className="stage-screen">
        <ErrorBoundary label={name} about={phase}>
          {children}
        </ErrorBoundary>
      </div>
    </Stage>
  )
}

/** What is left of a game without a view. */
export function ClosedStage({ mood, children }: { mood: Mood; children: string }) {
  return (
    <Stage mood={mood}>
      <p className="stage-closed">{children}</p>
    </Stage>
  )
}
