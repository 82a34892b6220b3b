/*
 * Draws a round table whose top is a window onto a turning galaxy. MesaCosmosArt defines the
 * gradients and paints from the aura and pedestal up to the top, lets Space fill the top's
 * ellipse, then adds the rim, floating planets and rising stars. TOP is the shared geometry:
 * Space, the clip, the rim and the studs are measured from it. Gradient and clip ids start with
 * uid, so that two tables in one document keep their own.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  AnimMotion,
  AnimTransform,
  At,
  Clip,
  Dot,
  each,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Oval,
  Radial,
  Shape,
  Sliding,
  straightStarPath,
  times,
  Turning,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { discSidePath, ovalLapPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The tabletop's ellipse, in the props an Oval takes, so it can be spread whole. The inner ring
 * spreads it too and then overrides rx and ry with 38 and 10.
 */
const TOP = { x: 120, y: 124, rx: 40, ry: 11 }
/**
 * Fixed whatever the palette: one nebula and the smallest planet keep this colour in each variant.
 */
const PINK = '#f0abfc'
/** From the middle of the top, and when each begins to twinkle. */
const STARS = [
  [-32, -2, 0],
  [-24, 4, 0.7],
  [-14, -6, 1.3],
  [-6, 5, 0.3],
  [6, -6, 1.8],
  [14, 4.5, 0.9],
  [22, -4, 2.2],
  [30, 2, 0.5],
  [-36, 3, 1.6],
  [36, -3, 2.5],
  [-2, 7, 1.1],
  [26, 6, 1.9],
]
/**
 * Offsets from the middle of the top, along the back half of its rim from left to right. They are
 * worked out by hand for radii 40 and 11: at 28 the height is 11 * sqrt(1 - 0.7²), about 7.9. A
 * new size for TOP needs new values here. The order also sets the timing, as each light starts 0.3
 * seconds after the one before.
 */
const RIM_LIGHTS = [
  [-40, 0],
  [-28, -7.9],
  [-14, -10.3],
  [0, -11],
  [14, -10.3],
  [28, -7.9],
  [40, 0],
]
/**
 * One spiral arm, starting at the origin so that a copy turned by 180 degrees joins it there. It
 * is drawn as a full circle's worth of galaxy; the flattening happens in the group around it.
 */
const GALAXY_ARM = 'M0 0C6-6 15-8 22-4C33 2 36 15 30 24C23 35 4 39-10 32'

/**
 * Paints what is seen through the tabletop. It skips the first colour because the caller has
 * already filled the ellipse with the night gradient, and this goes over that fill.
 */
function Space({ c: [, violet, gold], uid }: { c: VariantColors; uid: string }) {
  // The rotation sits inside the group squashed to 0.27, close to the top's own 11 / 40, so the
  // galaxy spins in the table's plane; turning outside the squash would swing the flat ellipse
  // itself round. Every third star, from the first, is larger, with periods from 1.6 to 3.1
  // seconds. The shooting star crosses in the first quarter of 7 seconds, then waits invisibly at
  // its end point. The clip trims whatever passes the rim.
  return (
    <Clip id={`${uid}-top`} shape={<Oval {...TOP} />}>
      <Radial
        id={`${uid}-core`}
        stops={[
          [0, '#fff'],
          [0.35, gold, 0.9],
          [1, gold, 0],
        ]}
      />
      <Oval x={108} y={121} rx={14} ry={4} fill={violet} o={0.35} />
      <Oval x={136} y={127} rx={13} ry={3.6} fill={PINK} o={0.22} />
      {each(STARS, ([dx, dy, begin], at) => (
        <Dot x={TOP.x + dx} y={TOP.y + dy} r={at % 3 ? 0.6 : 0.9} fill="#fff" o={0.2}>
          <Fade v={[0.15, 1, 0.15]} d={1.6 + 0.5 * (at % 4)} begin={begin} />
        </Dot>
      ))}
      <At x={TOP.x} y={TOP.y} scale={[1, 0.27]}>
        <Turning v={[0, 360]} d={34}>
          {each([0, 180], (turn) => (
            <At turn={turn}>
              <Line d={GALAXY_ARM} stroke={violet} sw={6} o={0.5} />
              <Line d={GALAXY_ARM} stroke={gold} sw={1.8} strokeDasharray="1 3.4" o={0.8} />
            </At>
          ))}
          {times(8, (star) => {
            // A spiral inwards: star 0 lies at angle 0 and distance 36, star 7 at 11.9 radians and
            // distance 4.5. The distance would reach zero at star 8, so more stars need a smaller
            // step.
            const [angle, distance] = [1.7 * star, 36 - 4.5 * star]
            // Converts angle and distance to x and y around the galaxy's centre. Star 2, at 3.4
            // radians and distance 27, comes out near (-26.1, -6.9).
            return (
              <Dot
                x={Math.cos(angle) * distance}
                y={Math.sin(angle) * distance}
                r={1.6}
                fill="#fff"
                o={0.8}
              />
            )
          })}
        </Turning>
        <Dot r={9} fill={url(`${uid}-core`)}>
          <AnimAttr a="r" v={[7, 10.5, 7]} d={2.8} />
        </Dot>
      </At>
      <Line d="M0 0L-11-1.6" stroke="#fff" sw={0.9} o={0}>
        <AnimTransform type="translate" v="84 117;150 128;150 128" k={[0, 0.25, 1]} d={7} />
        <Fade v={[0, 1, 0, 0]} k={[0, 0.08, 0.25, 1]} d={7} />
      </Line>
    </Clip>
  )
}

/**
 * The palette is kept whole as well as unpacked, because Space receives it unchanged along with
 * the uid that its own ids are built from.
 */
export function MesaCosmosArt({ c, uid }: RoomArtProps) {
  // Night fills the solid parts, violet the glows and rings, and gold the trim.
  const [night, violet, gold] = c
  // Space has to come after the filled top, which would otherwise cover it, and before the gold
  // rim, which hides the clip's edge. Each rising star fades and climbs 22 units with the same
  // duration and begin, so it is invisible when it jumps back down. Starts are 0.65 seconds apart,
  // from 0 to 2.6 within a period of 3.2, which keeps the stream going.
  return (
    <g>
      <Radial
        id={`${uid}-space`}
        stops={[
          [0, violet, 0.9],
          [0.55, night],
          [1, '#05030f'],
        ]}
      />
      <Radial id={`${uid}-aura`} stops={glowStops(violet, 0.5)} />
      <GroundShadow cx={120} cy={143} rx={38} ry={3.2} />
      <Oval x={120} y={120} rx={56} ry={24} fill={url(`${uid}-aura`)}>
        <Fade v={[0.45, 1, 0.45]} d={3.6} />
      </Oval>
      <Oval x={120} y={141.4} rx={25} ry={3.6} fill={night} stroke={gold} sw={0.9} />
      <Oval x={120} y={140.6} rx={16} ry={2} stroke={gold} sw={0.6} o={0.6} />
      <Shape
        d="M112 133Q120 130 128 133L125.5 140Q120 141.6 114.5 140Z"
        fill={gold}
        stroke={night}
        sw={0.8}
      />
      <Shape d="M114 135.4q6 1.6 12 0" stroke={night} sw={0.7} o={0.6} />
      <Shape d="M115 133.4L116 139" stroke="#fff" sw={0.7} o={0.5} />
      <At x={120} y={136.4}>
        <Oval rx={13} ry={2.4} stroke={violet} sw={0.9} />
        <Dot r={1.7} fill="#fff">
          <AnimMotion path={ovalLapPath(0, 0, 13, 2.4, -1)} d={3.4} />
        </Dot>
      </At>
      <Shape d={discSidePath(TOP.x, TOP.y, TOP.rx, TOP.ry, 5.4)} fill={night} stroke={gold} sw={1} />
      {times(9, (stud) => {
        // Nine studs from 87 to 153, even about the centre: stud 4 falls on 120. The range must
        // stay within 40 of the centre, or the square root below gets a negative number and y
        // becomes NaN.
        const x = 87 + 8.25 * stud
        // Follows the front curve of the top, moved 3.2 down onto its side. Stud 4 gets 127.2 + 11
        // = 138.2, and stud 0, 33 units out, about 133.4.
        return (
          <Dot
            x={x}
            y={127.2 + TOP.ry * Math.sqrt(1 - ((x - TOP.x) / TOP.rx) ** 2)}
            r={0.8}
            fill={gold}
            o={0.85}
          />
        )
      })}
      <Oval {...TOP} fill={url(`${uid}-space`)} />
      <Space c={c} uid={uid} />
      <Oval {...TOP} stroke={gold} sw={1.6} />
      <Oval {...TOP} rx={38} ry={10} stroke={violet} sw={0.5} o={0.7} />
      {each(RIM_LIGHTS, ([dx, dy], at) => (
        <Dot x={TOP.x + dx} y={TOP.y + dy} r={1.3} fill="#fff">
          <Fade v={[1, 0.3, 1]} d={2.2} begin={0.3 * at} />
        </Dot>
      ))}

      <Sliding v="0 0;0 -1.6;0 0" d={3.2} ease>
        <Dot x={141} y={121} r={3.8} fill={gold} />
        <Shape d="M141 117.2a3.8 3.8 0 0 1 0 7.6a5 3.8 0 0 0 0-7.6Z" fill="#000" o={0.28} />
        <Oval x={141} y={121} rx={7.6} ry={1.7} turn={-16} stroke={violet} sw={1} />
        <Dot x={140} y={119.8} r={1} fill="#fff" o={0.6} />
      </Sliding>
      <Sliding v="0 0;0 1.4;0 0" d={2.6} ease>
        <Dot x={98} y={126} r={2.4} fill={violet} />
        <Shape d="M98 123.6a2.4 2.4 0 0 1 0 4.8a3 2.4 0 0 0 0-4.8Z" fill="#000" o={0.3} />
        <Dot x={97.2} y={125.2} r={0.7} fill="#fff" o={0.7} />
      </Sliding>
      <Dot x={123} y={118.6} r={1.5} fill={PINK} />
      {times(5, (star) => (
        <Shape
          d={straightStarPath(100 + 10 * star, 119.8, 2.2, 0.6 / 2.2)}
          fill={star % 2 ? gold : '#fff'}
          o={0}
        >
          <Fade v={[0, 1, 0]} d={3.2} begin={0.65 * star} />
          <AnimTransform type="translate" v="0 0;0 -22" d={3.2} begin={0.65 * star} />
        </Shape>
      ))}
      <AnimatedSparkle x={80} y={124} s={1.2} dur={2.2} />
      <AnimatedSparkle x={160} y={124} s={1.2} fill={gold} dur={2.6} begin={0.8} />
      <AnimatedSparkle x={120} y={104} s={1.3} dur={2.3} begin={0.3} />
      <AnimatedSparkle x={148} y={110} s={0.9} fill={violet} dur={2.9} begin={1.5} />
      <AnimatedSparkle x={92} y={110} s={0.9} fill={gold} dur={2.5} begin={1.1} />
    </g>
  )
}
