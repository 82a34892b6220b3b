import { useEffect, useImperativeHandle, useRef, type ComponentProps } from 'react'
import { placeNewParts, watchDrawing, type Pace } from './clock.ts'
import './art-svg.css'

/** The root of every drawing. It rests out of view, and with a `pace` it moves in steps. */
export function ArtSvg({ pace, ref, ...svgProps }: ComponentProps<'svg'> & { pace?: Pace }) {
  const root = useRef<SVGSVGElement>(null)
  useImperativeHandle(ref, () => root.current!, [])
  useEffect(() => watchDrawing(root.current!, pace), [pace])
  useEffect(() => placeNewParts(root.current!))
  return <svg aria-hidden="true" data-art="" {...svgProps} ref={root} />
}
