import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Fade } from '#art/kit/motion.tsx'
import { each, times } from '#art/kit/series.tsx'
import { At, Oval, Shape } from '#art/kit/shapes.tsx'
import type { LuxuryTrail } from '#shared/pet/luxury.ts'
import { sparklePath } from '../art/treasures.tsx'

const COLORS: Record<LuxuryTrail, string> = {
  lava: '#f97316',
  gelo: '#bae6fd',
  brilho: '#f0abfc',
  ouro: '#facc15',
}
const STEPS = 5
const TOES = [-5, -1.8, 1.8, 5]

function Step({ kind }: { kind: LuxuryTrail }) {
  if (kind === 'brilho') return <Shape d={sparklePath(0, 0, 8)} />
  if (kind === 'ouro')
    return (
      <>
        <Oval y={1.4} rx={7} ry={4.4} fill="#a16207" />
        <Oval rx={7} ry={4.4} />
      </>
    )
  return (
    <>
      <Oval rx={5.4} ry={3.8} />
      {each(TOES, (x) => (
        <Oval x={x} y={-5.4 + 0.4 * Math.abs(x)} rx={1.5} ry={1.2} />
      ))}
    </>
  )
}

/** Five steps that light up one after another. */
export function TrailSample({ kind }: { kind: LuxuryTrail }) {
  const color = COLORS[kind]
  return (
    <ArtSvg viewBox="0 0 120 70" width={150} height={90} pace={15}>
      <g fill={color} style={kind === 'ouro' ? undefined : { filter: `drop-shadow(0 0 3px ${color})` }}>
        {times(STEPS, (at) => (
          <At x={14 + 23 * at} y={at % 2 ? 26 : 44}>
            <g opacity={0.25}>
              <Fade v={[0.25, 1, 0.25]} d={2} begin={0.28 * at} ease />
              <Step kind={kind} />
            </g>
          </At>
        ))}
      </g>
    </ArtSvg>
  )
}
