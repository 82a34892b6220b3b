import type { ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useCalmMode } from '../../state/store.ts'
import { Resting } from '../../widgets/resting.tsx'
import './scenery.css'

interface MapDrawingProps {
  /** The size of the picture that it is a layer of: a map's, or a game's field. */
  whole?: readonly [width: number, height: number]
  /** The part of the map that it shows; all of it if left out. */
  box?: readonly [x: number, y: number, width: number, height: number]
  /**
   * Something in it moves. Keep such a drawing small, and apart from the still ones. It moves by the kit's loops:
   * with those of a sheet, each leaf would become a compositing layer.
   */
  moves?: boolean
  className?: string
  children: ReactNode
}

const share = (length: number, whole: number) => `${+((100 * length) / whole).toFixed(3)}%`

/**
 * A layer of a scene's picture, stretched with it. Each has a compositing layer of its own:
 * what walks or moves over a still one doesn't have it painted again.
 */
export function MapDrawing({
  whole = [480, 300],
  box = [0, 0, ...whole],
  moves,
  className,
  children,
}: MapDrawingProps) {
  const [x, y, width, height] = box
  const calm = useCalmMode()
  return (
    <Resting when={calm}>
      <ArtSvg
        className={classes('map-drawing', className)}
        pace={moves ? 15 : undefined}
        viewBox={box.join(' ')}
        preserveAspectRatio="none"
        style={{
          left: share(x, whole[0]),
          top: share(y, whole[1]),
          width: share(width, whole[0]),
          height: share(height, whole[1]),
        }}
      >
        {children}
      </ArtSvg>
    </Resting>
  )
}
