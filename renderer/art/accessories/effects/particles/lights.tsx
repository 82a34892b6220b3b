/*
 * Draws particles that shine rather than fall: fireflies that circle and blink, and starlets that
 * twinkle in place with shooting stars crossing among them. Seeds from spreadParticles drive the
 * first two, while the shooting stars come from a fixed table by layer. Animations that must peak
 * or reset together are given the same timing object.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  auraStarPath,
  cyclePick,
  Dot,
  each,
  Fade,
  Line,
  path,
  Radial,
  Shape,
  SIDES,
  url,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { loopAttrs, loopTiming, LoopTransform, PathMotion, spreadParticles } from '../../kit/particles.tsx'
import { trait } from './traits.ts'

const STARLET_COLORS = ['#fde047', '#fbbf24', '#fcd34d', '#a5f3fc', '#f9a8d4']

/** By layer: where each starts, and how far its head travels. */
const SHOOTING_STARS = {
  back: [
    { x: 6, y: 14, dx: 40, dy: 26 },
    { x: 66, y: 6, dx: 40, dy: 26 },
  ],
  front: [
    { x: 86, y: 8, dx: 26, dy: 18 },
    { x: 3, y: 44, dx: 24, dy: 18 },
  ],
}

/**
 * Handed to loopTiming for the shooting stars alone, so that their indexes do not simply repeat
 * the timing draw of the starlets with equal seeds.
 */
const SHOOTING_SALT = 13

export function FireflyParticles({ layer, R, uid }: EffectProps) {
  const glow = `${uid}-firefly-${layer}`
  return (
    <>
      <Radial
        id={glow}
        stops={[
          [0, '#fef08a', 0.95],
          [0.45, '#bef264', 0.4],
          [1, '#a3e635', 0],
        ]}
      />
      {spreadParticles(12, layer, R, (seed, x) => {
        const timing = loopTiming(seed, 7, 5)
        // Half the reach of the loops, 6 to 12 wide and 5 to 10 tall. Each curve ends at 0 0,
        // relative to its start, so the firefly comes back to where it set out. The cycle thus
        // restarts without a jump, which is why the motion can do without a fade.
        const [wide, tall] = [trait(seed, 'end', 6, 6), trait(seed, 'loop', 5, 5)]
        const loops = SIDES.map((side) => path`c${-side * wide} ${-tall} ${-side * wide} ${tall} 0 0`).join(
          '',
        )
        // One set of attributes for the glow's radius and both opacities, so that they swell and
        // brighten in step.
        const blink = loopAttrs(trait(seed, 'wobble', 1.3, 1.2), timing.begin)
        return (
          <PathMotion d={path`M${x} ${trait(seed, 'start', 18, 84)}${loops}`} t={timing} fade={false}>
            <Dot r={3.2} fill={url(glow)}>
              <AnimAttr a="r" v={[3.2, 6, 3.2]} {...blink} />
              <Fade v={[0.4, 1, 0.4]} {...blink} />
            </Dot>
            <Dot r={1.3} fill="#fefce8">
              <Fade v={[0.5, 1, 0.5]} {...blink} />
            </Dot>
          </PathMotion>
        )
      })}
    </>
  )
}

export function StarletParticles({ layer, R }: EffectProps) {
  return (
    <>
      {spreadParticles(12, layer, R, (seed, x) => {
        // Scale and rotation share this timing on purpose: the star has shrunk to 0 at the moment
        // the turn jumps from 90 back to 0.
        const timing = loopTiming(seed, 1.8, 1.6)
        return (
          <At x={x} y={trait(seed, 'start', 10, 100)}>
            <LoopTransform type="scale" values={[0, 1, 0]} {...timing}>
              <LoopTransform type="rotate" values={[0, 90]} soft={false} {...timing}>
                <Shape
                  d={auraStarPath(trait(seed, 'size', 2.2, 2.6))}
                  fill={cyclePick(STARLET_COLORS, seed)}
                />
              </LoopTransform>
            </LoopTransform>
          </At>
        )
      })}
      {each(SHOOTING_STARS[layer], ({ x, y, dx, dy }, at) => {
        // The 7 moves the front stars to seeds 7 and 8, away from the 0 and 1 used behind, so the
        // layers do not fire in pairs.
        const { dur, begin } = loopTiming(layer === 'back' ? at : at + 7, 4, 3, SHOOTING_SALT)
        // Motion and fade need the same clock. The star flies during the first 30% of the cycle,
        // then waits unseen at its end point: in a cycle of 5 seconds it is in flight for 1.5. The
        // group's opacity of 0 hides it until the first start. The tails are drawn at a fixed
        // slope of about 0.68, close to the table's 26/40 or 18/26, so a star sent in another
        // direction would need another tail.
        const timing = loopAttrs(dur, begin)
        return (
          <g opacity={0}>
            <AnimMotion path={path`M${x} ${y}l${dx} ${dy}`} points={[0, 1, 1]} k={[0, 0.3, 1]} {...timing} />
            <Fade v={[0, 1, 0, 0]} k={[0, 0.04, 0.3, 1]} {...timing} />
            <Line d="M0 0L-14 -9.5" stroke="#fde68a" sw={1.3} o={0.7} />
            <Line d="M0 0L-7 -4.7" stroke="#fff" sw={1} />
            <Shape d={auraStarPath(3)} fill="#fde047" />
          </g>
        )
      })}
    </>
  )
}
