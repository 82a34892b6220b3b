/*
 * Puts a cave boss together from two inputs: `id` gives its name, colours and effect, and `v`
 * gives its build. `Paints` defines gradients and a glow filter under ids ending in a `useId`
 * value, and `colors.paint` turns a short name into a reference to one of them, so the parts don't
 * handle ids themselves. Aura, shadow and sigil go down first; the body plan, horns and eyes
 * follow in one group, with the particles before or after it.
 */
import { useId, type CSSProperties, type ReactNode } from 'react'
import { caveBossOf } from '#shared/world/cave/bosses.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { glowStops, Linear, Oval, Radial, url } from '../kit/index.ts'
import { Beast } from './beast.tsx'
import { CreatureEyes, CreatureHorns } from './face.tsx'
import { Giant } from './giant.tsx'
import { CreatureAura, CreatureParticles, CreatureSigil } from './surroundings.tsx'
import { creatureVariant, type CreatureColors } from './variant.ts'
import { Wraith } from './wraith.tsx'
import { Wyrm } from './wyrm.tsx'
import './creature.css'

export interface PlanProps {
  colors: CreatureColors
  armour: boolean
}

/**
 * The plan's `name` picks the component here and also becomes a class of the SVG.
 */
const PLANS: Record<ReturnType<typeof creatureVariant>['plan']['name'], (props: PlanProps) => ReactNode> = {
  giant: Giant,
  wyrm: Wyrm,
  beast: Beast,
  wraith: Wraith,
}

interface CreatureArtProps {
  /** The element whose boss it is. */
  id: string
  /** Its bits choose body, horns, eyes, armour and rings. */
  v: number
  /**
   * Width and height on the page; the drawing keeps its own coordinates of 400 by 400.
   */
  size?: number
  /**
   * Like `mood`, this changes no shape here and just becomes a class for the stylesheet.
   */
  calm?: boolean
  mood?: 'idle' | 'hurt' | 'roar'
  className?: string
}

/** A monster of the cave. */
export function CreatureArt({ id, v, size = 360, calm, mood = 'idle', className }: CreatureArtProps) {
  // An unknown id yields the boss of `fogo`, so there is no missing boss to handle.
  const { name, title, fx, body, dark, glow, eye } = caveBossOf(id)
  const uid = useId()
  // `paint('horn')` refers to the id `horn` plus `uid`. A name without a definition in `Paints`
  // would point at nothing.
  const colors: CreatureColors = { body, dark, glow, eye, paint: (paint) => url(`${paint}${uid}`) }
  const { plan, ornament, eyeCount, armour, rings } = creatureVariant(v)
  const Plan = PLANS[plan.name]
  const particles = <CreatureParticles fx={fx} v={v} dark={dark} glow={glow} />
  // Smoke and dust rise behind the body, while other effects float in front of it. The same
  // element is placed at one of two spots below.
  const behind = fx === 'smoke' || fx === 'dust'
  // `calm` and `className` may be false or undefined; the filter drops them before they are joined
  // into the class.
  const classes = ['creature-art', plan.name, `fx-${fx}`, `mood-${mood}`, calm && 'calm', className]

  // This picture has a label to be read out, so `aria-hidden` must stay unset, or screen readers
  // would skip it.
  return (
    <ArtSvg
      className={classes.filter(Boolean).join(' ')}
      style={{ '--glow': glow } as CSSProperties}
      role="img"
      aria-hidden={undefined}
      aria-label={`${name}, ${title}`}
      width={size}
      height={size}
      viewBox="0 0 400 400"
    >
      <Paints uid={uid} {...colors} />
      <CreatureAura fx={fx} v={v} rings={rings} colors={colors} />
      <Oval x={200} y={372} rx={150} ry={20} fill="#000" o={0.45} />
      <CreatureSigil {...colors} />
      {behind && particles}
      <g className="creature-mood">
        <g className="creature-body">
          <Plan colors={colors} armour={armour} />
          <CreatureHorns at={plan.head} size={plan.headSize} kind={ornament} colors={colors} />
          <CreatureEyes at={plan.eyes} count={eyeCount} spacing={plan.eyeSpacing} colors={colors} />
        </g>
      </g>
      {!behind && particles}
    </ArtSvg>
  )
}

/**
 * The filter's area reaches 60% beyond the shape on each side because the blur spreads outwards
 * and would otherwise be cut off, most visibly on something as flat as an eye. The merge then lays
 * the sharp shape over its own light.
 */
const Paints = ({ uid, body, dark, glow, eye }: CreatureColors & { uid: string }) => (
  <defs>
    <Radial
      id={`aura${uid}`}
      stops={[
        [0, glow, 0.55],
        [0.55, glow, 0.14],
        [1, glow, 0],
      ]}
    />
    <Radial id={`ray${uid}`} user cx={200} cy={210} r={220} stops={glowStops(glow, 0.55)} />
    <Linear
      id={`body${uid}`}
      dir={[0.4, 0, 0.6, 1]}
      stops={[
        [0, glow, 0.9],
        [0.18, body],
        [1, dark],
      ]}
    />
    <Linear
      id={`wing${uid}`}
      stops={[
        [0, body, 0.95],
        [1, glow, 0.55],
      ]}
    />
    <Linear
      id={`cloak${uid}`}
      stops={[
        [0, body],
        [0.75, dark],
        [1, dark, 0.2],
      ]}
    />
    <Linear id={`horn${uid}`} dir="up" stops={['#e7dcc6', glow]} />
    <Linear id={`gold${uid}`} stops={['#fff3b0', '#d4a017']} />
    <Radial id={`mask${uid}`} stops={['#f5f0e6', '#a8a29e']} />
    <Radial
      id={`core${uid}`}
      stops={[
        [0, '#fff'],
        [0.4, eye],
        [1, glow, 0.2],
      ]}
    />
    <filter id={`lit${uid}`} x="-60%" y="-60%" width="220%" height="220%" colorInterpolationFilters="sRGB">
      <feGaussianBlur stdDeviation={3.2} result="light" />
      <feMerge>
        <feMergeNode in="light" />
        <feMergeNode in="SourceGraphic" />
      </feMerge>
    </filter>
  </defs>
)
