/*
 * Paints the meadow's scenery in three parts that the eggs are placed between: the distance, the
 * ground with its flowers, and the light. Each part stacks layers from back to front, all 1600
 * wide and cropped alike, so that their places match. The parts take no props and are memoized, so
 * picking an egg doesn't draw them again. Gradients get ids from React, as ids are shared by the
 * whole page.
 */
import { memo, type ReactNode, useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import type { Pace } from '#art/kit/clock.ts'
import {
  AnimTransform,
  At,
  Dot,
  each,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  polar,
  Radial,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { classes } from '#core/ui/play/style.ts'
import { type MeadowFlower, meadowFlowers } from './flowers.ts'

interface LayerProps {
  /**
   * Becomes the class meadow-name, by which the stylesheet finds the layer.
   */
  name: string
  /**
   * In units of the 1600 wide view, not in pixels.
   */
  height: number
  pace?: Pace
  children: ReactNode
}

/** 1600 wide, aligned to the top and cropped to fill its part of the scene. */
const Layer = ({ name, height, pace, children }: LayerProps) => (
  <ArtSvg
    className={classes('meadow-layer', `meadow-${name}`)}
    viewBox={`0 0 1600 ${height}`}
    preserveAspectRatio="xMidYMin slice"
    pace={pace}
  >
    {children}
  </ArtSvg>
)

interface CloudProps {
  x: number
  y: number
  scale: number
  o: number
}

/**
 * Each inner list is a layer with a class of its own, so the stylesheet can treat the two groups
 * of clouds apart.
 */
const CLOUDS: CloudProps[][] = [
  [
    { x: 260, y: 120, scale: 1.1, o: 0.95 },
    { x: 1180, y: 90, scale: 0.8, o: 0.85 },
  ],
  [
    { x: 720, y: 210, scale: 1.4, o: 0.9 },
    { x: 1460, y: 250, scale: 1, o: 0.8 },
    { x: -80, y: 270, scale: 0.9, o: 0.8 },
  ],
]

/**
 * Four ovals around one origin, so that place and scale apply to the cloud as a whole.
 */
const Cloud = (place: CloudProps) => (
  <At {...place} fill="#fff">
    <Oval rx={90} ry={26} />
    <Oval x={-44} y={-14} rx={44} ry={28} />
    <Oval x={22} y={-26} rx={52} ry={34} />
    <Oval x={62} y={-8} rx={38} ry={22} />
  </At>
)

/** From the sky down to the hills: all that lies behind the eggs. */
export const MeadowDistance = memo(function MeadowDistance() {
  const p = useId()
  // Hills come after the clouds and hide whatever sinks behind them. The sun's twelve rays stand
  // 30 degrees apart, start just outside the disc, at 52 against its radius of 50, and taper to a
  // point at 196, within the view's edge at 200.
  return (
    <>
      <div className="meadow-sky" />
      <svg className="meadow-sun" viewBox="-200 -200 400 400" aria-hidden>
        <Radial id={`${p}glow`} stops={glowStops('#fff7cf', 0.9)} />
        <Dot r={190} fill={url(`${p}glow`)} />
        <g fill="#fff8d6" opacity={0.34}>
          {times(12, (ray) => (
            <Shape d={[polar(52, 30 * ray - 5), polar(196, 30 * ray), polar(52, 30 * ray + 5)]} />
          ))}
        </g>
        <Dot r={50} fill="#fffbe4" />
      </svg>
      {each(CLOUDS, (clouds, at) => (
        <Layer name={`clouds-${at + 1}`} height={400}>
          {each(clouds, Cloud)}
        </Layer>
      ))}
      <Layer name="far" height={500}>
        <Linear id={`${p}far`} stops={['#a7d8c9', '#8cc9b4']} />
        <Shape
          d="M0 96C150 30 300 34 450 88S760 140 930 70S1250 10 1400 62S1540 96 1600 84V500H0Z"
          fill={url(`${p}far`)}
        />
      </Layer>
      <Layer name="middle" height={500}>
        <Linear id={`${p}middle`} stops={['#7cc47a', '#5fae62']} />
        <Shape
          d="M0 62C120 96 260 120 430 84S720 24 900 66S1210 132 1370 84S1540 36 1600 44V500H0Z"
          fill={url(`${p}middle`)}
        />
      </Layer>
    </>
  )
})

/**
 * Worked out once, when the module loads. The list runs from far to near, so nearer flowers are
 * painted over farther ones.
 */
const FLOWERS = meadowFlowers()

/** The ground, with its flowers apart: only they are drawn again as they sway. */
export const MeadowGround = memo(function MeadowGround() {
  const p = useId()
  return (
    <>
      <Layer name="ground" height={560}>
        <Linear
          id={`${p}ground`}
          stops={[
            [0, '#6fc267'],
            [0.55, '#58ad55'],
            [1, '#3f8f45'],
          ]}
        />
        <Shape
          d="M0 44C160 20 320 22 480 42S800 66 980 40S1300 16 1440 34S1560 50 1600 42V560H0Z"
          fill={url(`${p}ground`)}
        />
      </Layer>
      <Layer name="flowers" height={560} pace={30}>
        {each(FLOWERS, Flower)}
      </Layer>
    </>
  )
})

/**
 * A swaying flower turns by up to 6 degrees around the foot of its stem, which is the origin. The
 * turn sits on an inner group, apart from the flower's place and scale. The flower's own d shifts
 * its start, while the 3.4 is the same for all. The five petals are one oval turned in steps of 72
 * degrees around the centre of the bloom.
 */
const Flower = ({ x, y, s, c, sway, d }: MeadowFlower) => (
  <At x={x} y={y} scale={s}>
    <g>
      {sway && <AnimTransform type="rotate" v={[0, 6, 0]} d={3.4} b={d} ease />}
      <Line d="M0 0Q-3-16 1-30" stroke="#3f8f45" sw={2} />
      <Shape d="M-1.4-10Q6-18 11-15Q7-8-1.4-10Z" fill="#4c9f4e" />
      {times(5, (petal) => (
        <Oval x={1} y={-37} rx={4.2} ry={6.4} turn={[72 * petal, 1, -30]} fill={c} />
      ))}
      <Dot x={1} y={-30} r={3.4} fill="#facc15" />
    </g>
  </At>
)

/**
 * Left and right edge at the top, then at the bottom. The first shaft is 45 wide above and 220
 * below, and falls to the left.
 */
const SHAFTS = [
  [1050, 1095, 300, 520],
  [1105, 1135, 640, 780],
  [1145, 1195, 920, 1130],
]

/** The sun's light, over everything. */
export const MeadowLight = memo(function MeadowLight() {
  // One gradient serves all the shafts, and the haze comes last, over them.
  const p = useId()
  return (
    <>
      <Layer name="shafts" height={900}>
        <Linear id={`${p}shaft`} stops={glowStops('#fffbe0', 0.22)} />
        {each(SHAFTS, ([from, to, toLeft, toRight]) => (
          <Shape d={path`M${from} 0H${to}L${toRight} 900H${toLeft}Z`} fill={url(`${p}shaft`)} />
        ))}
      </Layer>
      <div className="meadow-haze" />
    </>
  )
})
