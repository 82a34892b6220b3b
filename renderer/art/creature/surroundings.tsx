import { memo, type CSSProperties, type ReactNode } from 'react'
import type { BossFx } from '#shared/world/cave/bosses.ts'
import { At, Dot, Line, Oval, path, polar, Shape, starPath, times, variantHash } from '../kit/index.ts'
import type { CreatureColors } from './variant.ts'

const RUNE = 'M-6 3L0 -6L6 3M-5 8H5'

interface AuraProps {
  fx: BossFx
  v: number
  rings: boolean
  colors: CreatureColors
}

export function CreatureAura({ fx, v, rings, colors: { glow, paint } }: AuraProps) {
  return (
    <>
      <Dot x={200} y={210} r={190} fill={paint('aura')} />
      {(fx === 'ray' || fx === 'star') && (
        <g className="creature-spin" opacity={0.5}>
          <Shape
            d={Array.from({ length: 12 }, (_, ray) => {
              const [[x1, y1], [x2, y2]] = [-1, 1].map((side) =>
                polar(220, 30 * ray + (side * 0.08 * 180) / Math.PI, 200, 210),
              )
              return path`M200 210L${x1} ${y1}L${x2} ${y2}Z`
            }).join('')}
            fill={paint('ray')}
          />
        </g>
      )}
      {(rings || fx === 'rune') && (
        <g className="creature-spin back" opacity={0.75}>
          <At x={200} y={210} stroke={glow} fill="none">
            <Dot r={168} sw={2.5} strokeDasharray="4 10" stroke={glow} />
            <Dot r={150} sw={1.2} stroke={glow} />
            {times(10, (mark) => {
              const turn = 36 * mark + (0.2 * variantHash(v, mark) * 180) / Math.PI
              const [x, y] = polar(159, turn)
              return (
                <At x={x} y={y} turn={turn + 90}>
                  <Line d={RUNE} stroke={glow} sw={2.4} />
                </At>
              )
            })}
          </At>
        </g>
      )}
    </>
  )
}

/** The sign on the ground from which the boss rises. */
export const CreatureSigil = ({ glow, paint }: CreatureColors) => (
  <g className="creature-sigil" filter={paint('lit')}>
    <Oval x={200} y={370} rx={168} ry={26} stroke={glow} sw={3} />
    <Oval x={200} y={370} rx={140} ry={20} stroke={glow} sw={1.6} strokeDasharray="10 7" />
    <Line
      d={Array.from({ length: 8 }, (_, mark) => {
        const angle = (mark * Math.PI) / 4
        return path`M${195 + 154 * Math.cos(angle)} ${373 + 23 * Math.sin(angle)}l5 -6l5 6`
      }).join('')}
      stroke={glow}
      sw={2}
    />
  </g>
)

const PARTICLES = 22

interface ParticlesProps extends Pick<AuraProps, 'fx' | 'v'> {
  dark: string
  glow: string
}

export const CreatureParticles = memo(function CreatureParticles(props: ParticlesProps) {
  return times(PARTICLES, (index) => creatureParticle(index, props))
})

function creatureParticle(index: number, { fx, v, dark, glow }: ParticlesProps) {
  const h = (salt: number) => variantHash(v * 31 + index, salt)
  const style = {
    '--drift': `${((h(3) - 0.5) * 60).toFixed(1)}px`,
    '--turn': `${Math.round(360 * h(8))}deg`,
    animationDelay: `${(-6 * h(1)).toFixed(2)}s`,
    animationDuration: `${(3 + 3.5 * h(2)).toFixed(2)}s`,
  } as CSSProperties
  const [x, y] = [40 + 320 * h(4), 60 + 300 * h(5)]
  const low = h(5) * 70
  const bright = h(7) > 0.5
  switch (fx) {
    case 'ember':
      return moving('rise', <Dot x={x} y={300 + low} r={2 + 3.5 * h(6)} fill={bright ? glow : '#fde047'} />)
    case 'bubble':
      return moving('rise', <Dot x={x} y={300 + low} r={3 + 6 * h(6)} stroke={glow} sw={1.6} />)
    case 'smoke':
      return moving('waft', <Dot x={x} y={290 + low} r={14 + 18 * h(6)} fill={dark} o={0.55} />)
    case 'frost':
      return moving(
        'fall',
        <Line d={path`M${x} ${y - 7}v14m-6 -10.5l12 7m0 -7l-12 7`} stroke="#e0f2fe" sw={1.8} />,
      )
    case 'leaf':
      return moving(
        'fall',
        <Shape d={path`M${x - 8} ${y}q8 -8 16 0q-8 8 -16 0z`} fill={bright ? glow : '#4ade80'} />,
      )
    case 'dust':
      return moving(
        'orbit',
        <Shape d={path`M${345 + 30 * h(6)} 200l3 -5l6 1l2 5l-5 4z`} fill={index % 2 ? glow : '#a8a29e'} />,
      )
    case 'star':
      return moving('twinkle', <Shape d={starPath(x, y, 7)} fill={index % 3 ? '#fde68a' : glow} />)
    case 'rune':
      return moving(
        'twinkle',
        <At x={x} y={y}>
          <Line d={RUNE} stroke={glow} sw={2} />
        </At>,
      )
    case 'ray':
      return moving('twinkle', <Dot x={x} y={y} r={2 + 2 * h(6)} fill="#fff" />)
  }

  function moving(way: string, shape: ReactNode) {
    return (
      <g className={`creature-mote ${way}`} style={style}>
        {shape}
      </g>
    )
  }
}
