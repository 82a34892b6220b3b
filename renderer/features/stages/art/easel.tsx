// Paper, tools and clock, for the guessing modes and the phone chain alike.
import { type ComponentProps, type ReactNode, useState } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { RingClock } from '#core/ui/play/ring-clock.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { BoardCanvas, BoardToolbar, StrokeDoc, useArtTool } from '#features/activities/index.ts'
import type { ArtPhase, ArtView } from '#shared/call-games/art-view.ts'
import { ART_RULES, type Stroke } from '#shared/call-games/drawing.ts'
import { useArt } from './client.ts'
import './easel.css'

const HOT_SECONDS = 10
/** The other phases last as long as the host has chosen. */
const FIXED_MS: Partial<Record<ArtPhase, number>> = {
  choose: ART_RULES.CHOOSE_MS,
  reveal: ART_RULES.REVEAL_MS,
  write: ART_RULES.PHONE_WRITE_MS,
  describe: ART_RULES.PHONE_DESCRIBE_MS,
}

export function ArtClock({ view: { phase, config } }: { view: ArtView }) {
  const ms = FIXED_MS[phase]
  return (
    <RingClock
      deadline={useArt((art) => art.d)}
      total={ms ? ms / 1000 : config.seconds}
      hotAt={HOT_SECONDS}
    />
  )
}

/** The room for a paper, which takes the largest 16:10 of it. */
export function Easel({ children }: { children: ReactNode }) {
  return <div className="art-easel">{children}</div>
}

/** Its children lie over the drawing. */
export function Paper({
  children,
  ...canvas
}: ComponentProps<typeof BoardCanvas> & { children?: ReactNode }) {
  return (
    <div className="art-paper">
      <UntilLoaded>
        <BoardCanvas tool={useArtTool} {...canvas} />
      </UntilLoaded>
      {children}
    </div>
  )
}

/** A finished drawing. Every view brings its strokes anew, so it keeps the first: another drawing needs another key. */
export function StrokePaper({ strokes = [] }: { strokes?: Stroke[] }) {
  const [doc] = useState(() => {
    const finished = new StrokeDoc()
    finished.set(strokes.map((stroke) => ({ ...stroke, u: '' })))
    return finished
  })
  return <Paper doc={doc} me="" still />
}

interface ToolsProps {
  onUndo: () => void
  onClear: () => void
  /** Whether the keyboard picks tools and undoes. */
  keys?: boolean
  /** Buttons after the tools. */
  children?: ReactNode
}

export function Tools({ onUndo, onClear, keys, children }: ToolsProps) {
  const extra = (
    <>
      <IconButton icon="trash" size={18} label="Limpar o desenho" onClick={() => onClear()} />
      {children}
    </>
  )
  return (
    <UntilLoaded>
      <BoardToolbar tool={useArtTool} {...{ onUndo, extra, keys }} />
    </UntilLoaded>
  )
}
