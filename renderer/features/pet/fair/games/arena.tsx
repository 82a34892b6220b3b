/*
 * Gives the stall games a common frame: a field with its own units, a layer for pictures, and a
 * bar with clock, score and one value of the game's own. Pointer positions come in through
 * `toField`, and sprites go out through `fieldSpot`, so game rules never deal in pixels. Nothing
 * here keeps state; a game passes fresh values with each render.
 */
import type { ComponentProps, CSSProperties, ReactNode } from 'react'
import { HudChip } from '#core/ui/play/hud.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { clamp } from '#shared/numbers.ts'
import { restockPercent } from '#shared/pet/stalls.ts'
import type { Point } from '#shared/world/geometry.ts'
import { MapDrawing } from '../../world/scenery/index.ts'
import { ClockIcon } from './icons.tsx'
import { FIELD_H, FIELD_W, type Floater } from './round.ts'
import './arena.css'

/** The point of the field under a pointer. */
export function toField(element: Element, clientX: number, clientY: number): Point {
  // Measured on every call, so a resized arena still fits. A pointer a quarter of the way across
  // gives a quarter of FIELD_W. The result is not clamped to the field.
  const { left, top, width, height } = element.getBoundingClientRect()
  return { x: ((clientX - left) / width) * FIELD_W, y: ((clientY - top) / height) * FIELD_H }
}

/** Centres a sprite on a point. The arena is a size container, so that nothing needs to be measured. */
export const fieldSpot = (x: number, y: number, size: number, extra?: CSSProperties): CSSProperties => ({
  ...cssVars({ s: size }),
  translate: `calc(${((100 * x) / FIELD_W).toFixed(3)}cqw - 50%) calc(${((100 * y) / FIELD_H).toFixed(3)}cqh - 50%)`,
  ...extra,
})

/**
 * One tuple for all layers, so they share the same coordinates and get the same reference on each
 * render.
 */
const FIELD = [FIELD_W, FIELD_H] as const

/** A layer of a game's picture. */
export const FieldDrawing = (props: Omit<ComponentProps<typeof MapDrawing>, 'whole'>) => (
  <MapDrawing whole={FIELD} {...props} />
)

/**
 * The remaining props, such as a ref and pointer handlers, go on the outer element. That is the
 * one `toField` should measure, and its handlers also hear pointers over the HUD.
 */
export function MinigameArena({
  hud,
  className,
  children,
  ...rest
}: ComponentProps<'div'> & { hud: ReactNode }) {
  return (
    <div className={classes('fair-arena', className)} {...rest}>
      <div className="fair-world">{children}</div>
      {hud}
    </div>
  )
}

/**
 * A floater without text gets an empty element that the style sheet can draw by tone.
 */
export function Floaters({ items }: { items: readonly Floater[] }) {
  return items.map(({ id, x, y, tone, text }) => (
    <div key={id} className="fair-floater" data-tone={tone} style={fieldSpot(x, y, 0)}>
      {text ? <b className="play-shout">{text}</b> : <i />}
    </div>
  ))
}

interface MinigameHudProps {
  secondsLeft: number
  score: number
  label: string
  value: string
  icon: ReactNode
}

export function MinigameHud({ secondsLeft, score, label, value, icon }: MinigameHudProps) {
  return (
    <div className="fair-hud">
      <HudChip hot={secondsLeft <= 5} className="fair-clock">
        <ClockIcon size={17} />
        {secondsLeft}s
      </HudChip>
      <ScoreMeter score={score} />
      <HudChip>
        {icon}
        <span className="fair-hud-label">{label}</span>
        <b>{value}</b>
      </HudChip>
    </div>
  )
}

/**
 * Where the marks stand on the score track, and their labels. The heading takes its percentage
 * from `restockPercent`, so a change there does not move these.
 */
const METER_PEGS = [
  [40, '50%'],
  [70, '75%'],
  [90, '100%'],
] as const

/** What the score would restock now. */
function ScoreMeter({ score }: { score: number }) {
  // Keeps the bar within its track. A score of 75 fills three quarters and marks the pegs at 40
  // and 70 as reached.
  const points = clamp(score, 0, 100)
  const tier = restockPercent(points)
  return (
    <div className="fair-score" role="img" aria-label={`Reposição de estoque: ${tier}%`} data-tier={tier}>
      <span className="fair-score-head">
        Reposição <b>+{tier}%</b>
      </span>
      <span className="fair-score-track">
        <span style={cssVars({ at: points / 100 })} />
        {METER_PEGS.map(([at, text]) => (
          <i key={at} data-reached={points >= at || undefined} style={{ left: `${at}%` }}>
            {text}
          </i>
        ))}
      </span>
    </div>
  )
}
