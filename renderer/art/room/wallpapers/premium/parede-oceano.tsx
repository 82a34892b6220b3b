/*
 * Draws an underwater scene: a depth gradient, light rays, two moving layers of surface, sand,
 * seaweed, four fish and bubbles. The two surface layers use one outline but run in opposite
 * directions at different speeds. The fish are drawn from a small table that is built inside the
 * component because two of them take the sand colour.
 */
import { AnimTransform, At, each, Fade, Linear, Shape, Sliding, url } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { wavePath } from '../../blocks/pattern-paths.ts'
import { Fish, Seaweed } from '../../blocks/sea-life.tsx'
import { Bubbles } from '../../blocks/water.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Closes the wave above the wall's top edge, at y -2. It begins at x -40, so a shift of 20 either
 * way never uncovers the left side.
 */
const SURFACE = `${wavePath(-40, 8, 17, 20, 2.5)}V-2H-40Z`

export function ParedeOceanoArt({ c: [water, shallows, sand], uid }: RoomArtProps) {
  // Each fish swims from x -30 to 270, so it appears and disappears outside the wall. Different
  // periods and phases keep the four from crossing together.
  const shoal = [
    { y: 36, scale: 1, color: sand, period: 14, phase: 0 },
    { y: 62, scale: 0.8, color: '#fb923c', period: 19, phase: 6 },
    { y: 84, scale: 1.15, color: '#f472b6', period: 24, phase: 11 },
    { y: 20, scale: 0.7, color: sand, period: 17, phase: 3 },
  ]
  return (
    <g>
      <Linear
        id={`${uid}-og`}
        stops={[
          [0, shallows],
          [0.4, water],
          [1, '#082f49'],
        ]}
      />
      <WallBand fill={url(`${uid}-og`)} />
      {each([30, 90, 150, 205], (x, ray) => (
        <Shape d={`M${x} 0h18l34 104h-46Z`} fill="#fff" o={0.1}>
          <Fade v={[0.04, 0.16, 0.04]} d={4 + ray} b={1.3 * ray} />
        </Shape>
      ))}
      <Shape d={SURFACE} fill="#fff" o={0.28}>
        <AnimTransform type="translate" v={[0, -20]} d={2.6} />
      </Shape>
      <Sliding v={[-20, 0]} d={3.4}>
        <Shape d={SURFACE} fill="#fff" o={0.18} transform="translate(0 6)" />
      </Sliding>
      <Shape d="M0 98Q40 92 80 97T160 96T240 94V104H0Z" fill={sand} o={0.5} />
      {each([14, 70, 130, 196, 228], (x, index) => (
        <Seaweed x={x} heights={[102, 80, 60]} bow={5} sw={2.4} o={0.85} index={index} />
      ))}
      {each(shoal, ({ y, scale, color, period, phase }) => (
        <Sliding v={[-30, 270]} d={period} b={phase}>
          <At y={y} scale={scale}>
            <Fish color={color} />
          </At>
        </Sliding>
      ))}
      <Bubbles
        count={16}
        period={4}
        stagger={6}
        r={[1, 1.8]}
        sw={0.5}
        heights={[100, 104, -6]}
        wobble={[5, 3]}
      />
    </g>
  )
}
