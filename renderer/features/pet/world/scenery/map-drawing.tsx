import type { ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { classes } from '#core/ui/play/style.ts'
import './scenery.css'

interface MapDrawingProps {
  /** The part of the map that it shows; all of it if left out. */
  box?: readonly [x: number, y: number, width: number, height: number]
  /** Something in it moves. Keep such a drawing small, and apart from the still ones. */
  moves?: boolean
  className?: string
  children: ReactNode
}

const share = (length: number, whole: number) => `${+((100 * length) / whole).toFixed(3)}%`

/**
 * A layer of a scene's picture, stretched with the 480 × 300 map. Each has a compositing layer of its own:
 * what walks or moves over a still one doesn't have it painted again.
 */
export function MapDrawing({ box = [0, 0, 480, 300], moves, className, children }: MapDrawingProps) {
  const [x, y, width, height] = box
  return (
    <ArtSvg
      className={classes('map-drawing', className)}
      pace={moves ? 15 : undefined}
      viewBox={box.join(' ')}
      preserveAspectRatio="none"
      style={{
        left: share(x, 480),
        top: share(y, 300),
        width: share(width, 480),
        height: share(height, 300),
      }}
    >
      {children}
    </ArtSvg>
  )
}
