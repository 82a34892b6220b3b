import { type ComponentProps, type ReactNode, type SyntheticEvent, useId } from 'react'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import type { Mood } from '#core/ui/play/mood.ts'
import './farm-sheet.css'

const stop = (event: SyntheticEvent) => event.stopPropagation()

interface FarmSheetProps extends Omit<ComponentProps<typeof GameDialog>, 'title' | 'mood' | 'describedBy'> {
  title: ReactNode
  /** Under the title's band. */
  sub?: ReactNode
  onClose: () => void
  mood?: Mood
}

/** The frame of every panel that opens over a 3-D world: the farm's, the village's counters, the cave's. */
export function FarmSheet({ sub, mood = 'farm', className = '', children, ...rest }: FarmSheetProps) {
  const subId = useId()
  return (
    // The dialog is drawn elsewhere, but React tells its events to the world that opened it, which would turn its camera
    // or send the pet there.
    <div
      hidden
      onMouseDown={stop}
      onPointerDown={stop}
      onPointerMove={stop}
      onPointerUp={stop}
      onClick={stop}
      onWheel={stop}
    >
      <GameDialog
        mood={mood}
        className={`farm-sheet ${className}`.trimEnd()}
        describedBy={sub ? subId : undefined}
        {...rest}
      >
        {sub && (
          <p className="farm-sheet-sub" id={subId}>
            {sub}
          </p>
        )}
        {children}
      </GameDialog>
    </div>
  )
}
