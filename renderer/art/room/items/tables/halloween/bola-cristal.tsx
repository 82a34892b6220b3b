/*
 * Draws a crystal ball on a draped stand, with three visions that take turns inside it. The
 * visions are built once as constants, since they need no props, and the component gives each a
 * slot in a 9 s loop. They are clipped to the ball, then the highlight and rim are painted over
 * them. Gradient and clip ids carry `uid` so that copies do not collide.
 */
import {
  AnimAttr,
  AnimMotion,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  GroundShadow,
  Oval,
  Radial,
  Shape,
  times,
  Turning,
  url,
} from '../../../../kit/index.ts'
import { wavePath } from '../../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const GOLD = '#facc15'
/**
 * Each stroke starts lower towards the middle, from 138 to 139.4, following the cloth's curved
 * hem.
 */
const FRINGE =
  'M103 138l1 3M108 138.8l.6 3M113 139.2l.4 3M118 139.4v3M123 139.4v3M128 139.2l-.4 3M133 138.8l-.6 3M137 138l-1 3'

const HOODED_FIGURE = (
  <>
    <Shape d="M111 116Q113 111 114.6 108C114 96 126 96 125.4 108Q127 111 129 116Z" fill="#0b0618" o={0.85} />
    <Dot x={118} y={106} r={0.7} fill="#f87171" />
    <Dot x={122} y={106} r={0.7} fill="#f87171" />
  </>
)

/**
 * The eyes open over 0.6 s and blink at 2.25 s. The 3 s loop equals one vision slot.
 */
const STARING_EYES = each([114, 126], (x) => (
  <>
    <Oval x={x} y={108} rx={4} ry={2.6} fill="#fef9c3">
      <AnimAttr a="ry" v={[0.2, 2.6, 2.6, 0.2, 2.6, 2.6]} k={[0, 0.2, 0.7, 0.75, 0.8, 1]} d={3} />
    </Oval>
    <Dot x={x} y={108} r={1.3} fill="#7c2d12" />
  </>
))

/**
 * Starts 1 s apart on a 3 s lap space the ghosts evenly. The two arcs form an ellipse centred on
 * the ball, 120,108.
 */
const CIRCLING_GHOSTS = times(3, (ghost) => (
  <g>
    <AnimMotion path="M112 108a8 5 0 0 0 16 0a8 5 0 0 0-16 0" d={3} b={ghost} />
    <Shape
      d="M-2.4-1a2.4 2.4 0 0 1 4.8 0V1q-.8-1.2-1.6 0q-.8-1.2-1.6 0q-.8-1.2-1.6 0Z"
      fill="#f8fafc"
      o={0.9}
    />
    <Dot x={-0.8} y={-0.8} r={0.4} fill="#1e1b4b" />
    <Dot x={0.8} y={-0.8} r={0.4} fill="#1e1b4b" />
  </g>
))

/**
 * Array order is showing order, and the length sets how the loop is divided.
 */
const VISIONS = [HOODED_FIGURE, STARING_EYES, CIRCLING_GHOSTS]
/**
 * Keys match the props of `Dot`, so the object can be spread; the glow's later `r={16}` overrides
 * this radius.
 */
const BALL = { x: 120, y: 108, r: 13 }

export function BolaCristalArt({ c: [shade, light, wood], uid }: RoomArtProps) {
  return (
    <g>
      <Radial id={`${uid}bg`} cx={0.4} cy={0.35} stops={[light, shade]} />
      <GroundShadow cx={120} cy={143} rx={20} />
      <Box x={116} y={128} w={8} h={14} fill={wood} />
      <Shape d="M108 143H132L129 141H111Z" fill={wood} />
      <Shape d="M100 124Q120 120 140 124L137 138Q120 141 103 138Z" fill="#4c1d95" />
      <Shape d={FRINGE} stroke={GOLD} sw={0.7} />
      <Shape d="M106 130l2-1l2 1l-2 1ZM132 130l2-1l2 1l-2 1Z" fill={GOLD} />
      <Shape d="M110 123Q120 121.4 130 123L128 119H112Z" fill="#b45309" />
      <Oval x={120} y={119} rx={8} ry={1.8} fill="#f59e0b" />
      <Dot {...BALL} r={16} fill={light} o={0.25}>
        <Fade v={[0.15, 0.4, 0.15]} d={3} />
      </Dot>
      <Dot {...BALL} fill={url(`${uid}bg`)} />
      <Clip id={`${uid}ball`} shape={<Dot {...BALL} />}>
        <Turning v={[0, 360]} about={[BALL.x, BALL.y]} d={8}>
          <Shape
            d={wavePath(108, 104, 1, 24, 3) + wavePath(110, 112, 1, 20, -2)}
            stroke="#fff"
            sw={1.2}
            o={0.3}
          />
        </Turning>
        {each(VISIONS, (vision, turn) => {
          // Vision 1 gets 1/3 to 2/3, or 3 s to 6 s. A slot must be longer than 0.08 to keep the
          // fade times in order.
          const [from, to] = [turn / VISIONS.length, (turn + 1) / VISIONS.length]
          // Base opacity 0 keeps the stacked visions hidden unless their fade is running.
          return (
            <g opacity={0}>
              <Fade v={[0, 0, 1, 1, 0, 0]} k={[0, from, from + 0.04, to - 0.04, to, 1]} d={9} />
              {vision}
            </g>
          )
        })}
      </Clip>
      <Oval x={115} y={102} rx={3.6} ry={2.2} turn={-30} fill="#fff" o={0.55} />
      <Dot {...BALL} stroke="#fff" sw={0.5} o={0.4} />
    </g>
  )
}
