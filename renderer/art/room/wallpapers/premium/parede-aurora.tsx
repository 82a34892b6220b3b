/*
 * Draws an aurora over a starry night, with three curtains of light behind a mountain silhouette.
 * One wave function gives the height of a curtain's lower layer of colour and the feet of its
 * rays, so both follow the same curve. Each curtain animates by redrawing its two paths at shifted
 * phases. The curtains share one blur filter but have their own gradient ids.
 */
import { round1 } from '#shared/numbers.ts'
import { AnimAttr, Blur, hash01, Line, Linear, seriesPath, Shape, url } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import { SparkleField, StarField } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'

interface Wave {
  phase: number
  base: number
  amplitude: number
}

/**
 * The two sines together stay within 1.5 amplitudes of the base: base 24 with amplitude 9 keeps y
 * between 10.5 and 37.5.
 */
const auroraWaveY = (x: number, { phase, base, amplitude }: Wave) =>
  round1(base + amplitude * (Math.sin(x / 38 + phase) + 0.5 * Math.sin(x / 17 + 1.7 * phase)))

/**
 * Runs from x -10 to 250 in steps of 13, so the slanting ends and the blurred rim fall outside the
 * 240-wide wall.
 */
function auroraWallPath(wave: Wave): string {
  const edge = seriesPath(21, (point) => `L${13 * point - 10} ${auroraWaveY(13 * point - 10, wave)}`)
  return `M-10 100${edge}L250 100Z`
}

const auroraRaysPath = (wave: Wave) =>
  seriesPath(33, (ray) => {
    // The length hashes x alone, not the phase, so a ray keeps its length from frame to frame
    // while its start rides the wave.
    const x = 8 * ray - 6
    return `M${x} ${auroraWaveY(x, wave)}v${round1(26 + 30 * hash01(x + 80))}`
  })

interface CurtainProps extends Wave {
  id: string
  blur: string
  color: string
  period: number
  o: number
}

function Curtain({ id, blur, color, period, o, ...wave }: CurtainProps) {
  // Each frame is a quarter turn of phase further on. All frames have the same path commands in
  // the same order, which SVG needs to blend one path into the next.
  const frames = Array.from({ length: 5 }, (_, frame) => ({
    ...wave,
    phase: wave.phase + (frame * Math.PI) / 2,
  }))
  return (
    <g>
      <Linear
        id={id}
        stops={[
          [0, color, o],
          [0.55, color, 0.35 * o],
          [1, color, 0],
        ]}
      />
      <Shape d={auroraWallPath(wave)} fill={url(id)} filter={url(blur)}>
        <AnimAttr a="d" v={frames.map(auroraWallPath)} d={period} />
      </Shape>
      <Line d={auroraRaysPath(wave)} stroke={color} sw={1.6} o={0.3}>
        <AnimAttr a="d" v={frames.map(auroraRaysPath)} d={period} />
      </Line>
    </g>
  )
}

const SPARKLES = [
  [100, 40, 2.6],
  [150, 62, 2.2],
  [60, 54, 2.4],
  [200, 30, 2.6],
] as const
/**
 * The snow caps start at the peaks 66,70 and 168,76, so moving either peak means moving its cap
 * too.
 */
const MOUNTAINS = 'M0 104V92L22 78L40 90L66 70L92 92L112 84L140 98L168 76L196 94L218 82L240 96V104Z'

export function ParedeAuroraArt({ c: [night, green, violet], uid }: RoomArtProps) {
  const blur = `${uid}-ab`
  return (
    <g>
      <Linear id={`${uid}-ag`} stops={['#020617', night]} />
      <Blur id={blur} by={1.4} margin={0.1} />
      <WallBand fill={url(`${uid}-ag`)} />
      <StarField count={45} seeds={[2, 60, 30]} y={[0, 80]} r={[0.4, 0.7]} low={0.3} />
      <Curtain
        id={`${uid}-ac0`}
        blur={blur}
        color={violet}
        base={18}
        amplitude={8}
        phase={2}
        period={13}
        o={0.7}
      />
      <Curtain
        id={`${uid}-ac1`}
        blur={blur}
        color="#22d3ee"
        base={34}
        amplitude={6}
        phase={4}
        period={11}
        o={0.45}
      />
      <Curtain
        id={`${uid}-ac2`}
        blur={blur}
        color={green}
        base={24}
        amplitude={9}
        phase={0}
        period={9}
        o={0.9}
      />
      <SparkleField spots={SPARKLES} seed={80} low={0.1} base={1.8} />
      <Shape d={MOUNTAINS} fill="#020617" />
      <Shape d="M66 70l-6 7l6-2l5 3ZM168 76l-6 7l6-2l5 3Z" fill="#e2e8f0" o={0.8} />
    </g>
  )
}
