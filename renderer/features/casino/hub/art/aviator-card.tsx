/*
 * Plays an endless mock round on a lobby card: a multiplier climbs, stops at a random crash value,
 * rests and starts over. A timer writes the number and the state straight into the DOM through
 * refs, so React doesn't render again at each step. The current flight lives in a ref as its crash
 * value and starting time, and everything shown is worked out from the time passed since then. The
 * drawing itself is constant, and its gold-free palette of reds is defined in its own defs.
 */
import { memo, useRef } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Blur, glowStops, Linear, Radial } from '#art/kit/gradients.tsx'
import { At, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { frameTime } from '#core/graphics/frames.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { formatTimes } from '../../widgets/formats.ts'
import { LOBBY_VIEW, LobbyStar, wedgePath } from './defs.tsx'

/** Shown while nothing moves. */
const STILL = formatTimes(2.34)
/** How fast the multiplier grows. */
const RATE = 0.52
/**
 * How long the crash value stays up before the next flight.
 */
const PAUSE_MS = 1900

/** Faster than anybody reads it. Display frames would cost the lobby as much as a game. */
const STEP_MS = 100

/**
 * The crash lies from 2 up to just under 9, which at this growth means flights of about 1.3 to 4.2
 * seconds.
 */
const takeOff = () => ({ crash: 2 + 7 * Math.random(), at: frameTime() })

/**
 * Twelve rays, one every 30 degrees and 13 wide, so the gaps are 17. They share the centre of the
 * glow and are joined into a single path.
 */
const RAYS = Array.from({ length: 12 }, (_, at) => wedgePath(228, 72, 320, 30 * at, 30 * at + 13)).join('')
/**
 * Ends at 226, 74, where the plane is placed, so the two have to move together. The same curve is
 * also closed downwards to make the red area under it.
 */
const TRAIL = 'M-6 206C80 204 176 160 226 74'

export const AviatorCardArt = memo(function AviatorCardArt({ isStill }: { isStill: boolean }) {
  const root = useRef<HTMLDivElement>(null)
  const text = useRef<HTMLElement>(null)
  const flight = useRef<ReturnType<typeof takeOff>>(null)
  useEvery(isStill ? null : STEP_MS, () => {
    // While a game's code loads, the lobby waits behind it without its elements.
    if (!text.current || !root.current) return
    // A flight begins at the first step that finds none, so its clock doesn't run before the
    // elements exist.
    const { crash, at } = (flight.current ??= takeOff())
    const ms = frameTime() - at
    // The growth solved for time: a crash at 5 comes after 1000 × ln 5 / 0.52, about 3095 ms.
    const crashMs = (1000 * Math.log(crash)) / RATE
    // From here the crash value itself is shown, because a step may come up to 100 ms or more late
    // and the formula would overshoot it.
    const hasCrashed = ms >= crashMs
    // A new text node would have the page work out anew whatever depends on `:has`.
    text.current.firstChild!.nodeValue = formatTimes(hasCrashed ? crash : Math.exp((RATE * ms) / 1000))
    root.current.dataset.state = hasCrashed ? 'crash' : 'fly'
    // Only clears the flight; the next step draws a new one and the number begins again near 1.
    if (ms >= crashMs + PAUSE_MS) flight.current = null
  })
  return (
    <div ref={root} className="apx-aviator" data-state="fly">
      <ArtSvg viewBox={LOBBY_VIEW} preserveAspectRatio="xMidYMid slice">
        <defs>
          <Radial id="apx-av-glow" stops={glowStops('#ff5468', 0.85)} />
          <Blur id="apx-av-blur" by={5} />
          <Linear id="apx-av-red" stops={['#ff8a8f', '#e8283f', '#9c1029']} />
        </defs>
        <g className="apx-p1">
          <Dot x={228} y={72} r={170} fill="url(#apx-av-glow)" />
          <path className="apx-rays" d={RAYS} fill="#ff8a97" opacity={0.2} />
          <g filter="url(#apx-av-blur)" fill="#3c1440">
            <g className="apx-drift" opacity={0.75}>
              <Oval x={30} y={196} rx={66} ry={26} />
              <Oval x={112} y={204} rx={60} ry={22} />
              <Oval x={286} y={186} rx={70} ry={28} />
            </g>
            <g className="apx-drift apx-drift-b" opacity={0.9}>
              <Oval x={70} y={212} rx={80} ry={22} />
              <Oval x={210} y={212} rx={90} ry={26} />
            </g>
          </g>
        </g>
        <g className="apx-p2">
          <Shape d={`${TRAIL}V216H-6Z`} fill="#ff2f4b" o={0.28} />
          <g className="apx-trail">
            <Line d={TRAIL} stroke="#ff5a70" sw={13} o={0.35} />
            <Line d={TRAIL} stroke="#ff3b55" sw={6} />
          </g>
          <Line className="apx-trail-flow" d={TRAIL} stroke="#fff" sw={2} strokeDasharray="1 9" />
        </g>
        <g className="apx-p3">
          <g className="apx-plane-fly">
            <g className="apx-bob apx-bob-plane">
              <At x={226} y={74} turn={-40}>
                <Plane />
              </At>
            </g>
          </g>
          <g color="#ffd9b0">
            <LobbyStar x={60} y={36} s={0.9} />
            <LobbyStar x={138} y={70} s={0.7} d={-1} />
          </g>
        </g>
      </ArtSvg>
      <p className="apx-aviator-sign">
        <b ref={text}>{STILL}</b>
        <small>Voou!</small>
      </p>
    </div>
  )
})

/** Its nose points right. */
function Plane() {
  // Drawn around the origin, so the caller's turn of -40 degrees tips the nose upwards about the
  // plane's middle. The far wing comes before the body and the near wing after it, which puts them
  // behind and in front.
  const red = 'url(#apx-av-red)'
  const edge = { stroke: '#5c0818', sw: 1.8 }
  return (
    <>
      <Shape d="M-6 -8L-20 -34L-9 -34L12 -8Z" fill="#b3152e" {...edge} />
      <Shape d="M-40 -4L-55 -24L-44 -24L-28 -7Z" fill={red} {...edge} />
      <Shape
        d="M-50 0C-46 -9 -24 -13 6 -13C28 -13 42 -7 43 0C42 8 24 12 2 12C-22 12 -44 7 -50 0Z"
        fill={red}
        {...edge}
      />
      <Shape d="M-46 2C-24 7 14 8 41 3C36 9 20 12 2 12C-22 12 -42 8 -46 2Z" fill="#fff" o={0.85} />
      <Shape d="M-2 -12C2 -21 18 -21 23 -12C16 -10 6 -10 -2 -12Z" fill="#ffd84d" {...edge} />
      <Shape d="M-8 3L-28 34L-14 35L16 4Z" fill={red} {...edge} />
      <Line d="M-12 8L-24 29" stroke="#fff" sw={2.4} o={0.5} />
      <Shape d="M42 -6C50 -5 53 -2 53 0C53 2 50 5 42 6Z" fill="#ffe9d6" {...edge} />
      <Oval className="apx-prop" x={50} rx={3.5} ry={24} fill="#fff" o={0.45} />
    </>
  )
}
