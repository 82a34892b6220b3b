import { useEffect, useLayoutEffect, useRef } from 'react'
import { createFrameLoop, type FrameLoop, wallTime } from '#core/graphics/frames.ts'
import { classes } from '#core/ui/play/style.ts'
import type { Walker } from '#shared/world/room.ts'
import { drawTrailPrint, type ProjectedPrint } from './draw-print.ts'
import { createPrints, type TrailPrint } from './prints.ts'
import './trails.css'

/** Nothing for a print that can't be seen. */
export type ProjectPrint = (print: TrailPrint, width: number, height: number) => ProjectedPrint | null

interface WalkerTrailsProps {
  walkers: readonly Walker[]
  /** By how much the server's clock is ahead. */
  offset: number
  project: ProjectPrint
  /** Between two prints, in map units. */
  step: number
  className?: string
}

const MARGIN_PX = 30

/** The footprints of those who wear a trail, over the whole of the box that it is put in. */
export function WalkerTrails(props: WalkerTrailsProps) {
  return props.walkers.some(({ trail }) => trail) ? <Trails {...props} /> : null
}

function Trails(props: WalkerTrailsProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const newest = useRef(props)
  const loop = useRef<FrameLoop>(null)

  // Its end must come with the canvas's own: a frame between them would draw on nothing.
  useLayoutEffect(() => {
    const printsAt = createPrints(Math.random)
    const running = createFrameLoop(() => {
      const { walkers, offset, step, project } = newest.current
      const now = wallTime()
      const { prints, isWalking } = printsAt(walkers, now, offset, step)
      draw(canvas.current!, prints, project, now)
      if (!prints.length && !isWalking) running.stop()
    })
    loop.current = running
    return running.stop
  }, [])
  // Somebody may have set out.
  useEffect(() => {
    newest.current = props
    loop.current!.start()
  })
  return <canvas ref={canvas} className={classes('lx-trail', props.className)} aria-hidden />
}

function draw(canvas: HTMLCanvasElement, prints: TrailPrint[], project: ProjectPrint, now: number): void {
  const { clientWidth: width, clientHeight: height } = canvas
  if (!width || !height) return
  if (canvas.width !== width) canvas.width = width
  if (canvas.height !== height) canvas.height = height
  const context = canvas.getContext('2d')!
  context.clearRect(0, 0, width, height)
  for (const print of prints) {
    const at = project(print, width, height)
    if (!at) continue
    const isNear = (value: number, size: number) => value > -MARGIN_PX && value < size + MARGIN_PX
    if (isNear(at.x, width) && isNear(at.y, height)) drawTrailPrint(context, print, at, now - print.at)
  }
}
