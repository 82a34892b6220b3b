/*
 * Draws the scene's particles on a canvas and lets the script add or clear them through a handle.
 * The particles live in a field outside React's state, so no frame causes a render. Each call
 * through the handle changes the field and wakes the frame loop, which steps and draws until
 * nothing is alive and then stops itself.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { createFrameLoop, type FrameLoop } from '#core/graphics/frames.ts'
import { type AwakeningField, createAwakeningField, opacityOf, type Particle } from './particles.ts'

export type ParticlesHandle = Pick<AwakeningField, 'ambient' | 'burst' | 'clear'>

interface AwakeningParticlesProps {
  /** In pixels. */
  width: number
  height: number
  handle: Ref<ParticlesHandle>
}

/**
 * Sharper screens get no more pixels than this: at a ratio of 3, a width of 400 becomes 600
 * instead of 1200.
 */
const MOST_PIXEL_RATIO = 1.5
/** A streak is as long as its way in this time. */
const STREAK_S = 0.045

/** Glowing particles over the whole scene. */
export function AwakeningParticles({ width, height, handle }: AwakeningParticlesProps) {
  // Outlives a resize, so particles in flight go on when the effect below runs again.
  const [field] = useState(() => createAwakeningField(Math.random))
  const canvas = useRef<HTMLCanvasElement>(null)
  const loop = useRef<FrameLoop>(null)

  useImperativeHandle(handle, () => {
    // Without particles no frame is drawn.
    const waking =
      <Params extends unknown[]>(operation: (...params: Params) => void) =>
      (...params: Params) => {
        // The field changes first, so that the loop finds something alive. Clearing wakes it too,
        // as one more frame is needed to wipe the canvas.
        operation(...params)
        loop.current?.start()
      }
    return { ambient: waking(field.ambient), burst: waking(field.burst), clear: waking(field.clear) }
  }, [field])

  useEffect(() => {
    const ratio = Math.min(MOST_PIXEL_RATIO, devicePixelRatio || 1)
    const surface = canvas.current!
    // Setting the size empties the canvas and resets its context, so the loop is started again
    // below.
    surface.width = Math.max(1, Math.round(width * ratio))
    surface.height = Math.max(1, Math.round(height * ratio))
    const context = surface.getContext('2d')
    if (!context) return
    const running = createFrameLoop((dt) => {
      field.step(dt, { width, height })
      // From here on everything is measured in CSS pixels, whatever the ratio.
      context.setTransform(ratio, 0, 0, ratio, 0, 0)
      context.clearRect(0, 0, width, height)
      // Overlapping colours add up, which makes them glow.
      context.globalCompositeOperation = 'lighter'
      context.lineCap = 'round'
      for (const particle of field.particles) draw(context, particle)
      context.globalAlpha = 1
      // Asked after drawing, so that the last frame has already wiped what was there.
      if (!field.isAlive()) running.stop()
    })
    loop.current = running
    running.start()
    return running.stop
  }, [field, width, height])

  return <canvas ref={canvas} className="awakening-particles" style={{ width, height }} aria-hidden />
}

function draw(context: CanvasRenderingContext2D, particle: Particle): void {
  const { x, y, vx, vy, size, color, streak } = particle
  context.globalAlpha = opacityOf(particle)
  context.beginPath()
  if (streak) {
    context.strokeStyle = color
    context.lineWidth = size
    context.moveTo(x, y)
    // The tail points back along the way: at 200 pixels a second it is 9 long.
    context.lineTo(x - STREAK_S * vx, y - STREAK_S * vy)
    context.stroke()
  } else {
    context.fillStyle = color
    context.arc(x, y, size, 0, 2 * Math.PI)
    context.fill()
  }
}
