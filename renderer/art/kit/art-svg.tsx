import { useEffect, useImperativeHandle, useRef, useState, type ComponentProps } from 'react'
import { placeNewParts, watchDrawing, type Pace } from './clock.ts'
import './art-svg.css'

interface ArtSvgProps extends ComponentProps<'svg'> {
  pace?: Pace
  /** Stays empty until it comes near the view: for lists that may hold thousands. */
  late?: boolean
}

/** The root of every drawing. It rests out of view, and with a `pace` it moves in steps. */
export function ArtSvg({ pace, late = false, ref, children, ...svgProps }: ArtSvgProps) {
  const root = useRef<SVGSVGElement>(null)
  const [isDrawn, setDrawn] = useState(!late)
  useImperativeHandle(ref, () => root.current!, [])
  useEffect(() => watchDrawing(root.current!, pace, late ? () => setDrawn(true) : undefined), [pace, late])
  useEffect(() => placeNewParts(root.current!))
  return (
    <svg aria-hidden="true" data-art="" {...svgProps} ref={root}>
      {isDrawn && children}
    </svg>
  )
}
