/*
 * Draws a harvest glow in two layers: behind, a pulsing pool of light with wheat ears on both
 * sides, and in front, nine grains that rise and fade.
 */
import { AnimAttr, AnimTransform, BothSides, Fade, Oval, times } from '../../kit/index.ts'
import { WheatEar } from '../../kit/wheat-ear.tsx'
import type { EffectProps } from '../geometry.ts'

export function HarvestAura({ layer, bx, by, brx }: EffectProps) {
  if (layer === 'front') return times(9, (index) => <RisingGrain index={index} />)
  return (
    <>
      <Oval x={bx} y={by + 18} rx={brx + 14} ry={7} fill="#fde047" o={0.28}>
        <Fade v={[0.15, 0.38, 0.15]} d={2.8} />
        <AnimAttr a="rx" v={[brx + 10, brx + 18, brx + 10]} d={2.8} />
      </Oval>
      <BothSides x={bx}>
        {times(3, (at) => (
          <WheatEar
            x={bx + brx + 4 + 7 * at}
            y={by + 22 - at}
            h={38 - 7 * at}
            r={4 + 6 * at}
            fill="#fbbf24"
            dark="#a16207"
          />
        ))}
      </BothSides>
    </>
  )
}

function RisingGrain({ index }: { index: number }) {
  // Spreads the grains evenly from 18 to 102 for indexes 0 to 8.
  const x = 18 + 10.5 * index
  // Shared by the movement and the fade. A grain is therefore invisible whenever it jumps back to
  // the start. Durations cycle through 3, 3.7, 4.4 and 5.1 seconds.
  const timing = { d: 3 + 0.7 * (index % 4), b: 0.45 * index }
  return (
    <Oval rx={1.7} ry={2.7} fill={index % 3 ? '#fde047' : '#fff7d6'} stroke="#a16207" sw={0.25} o={0}>
      <AnimTransform
        type="translate"
        v={[
          [x, 106],
          [x + (index % 2 ? 4 : -4), 58],
        ]}
        {...timing}
      />
      <Fade v={[0, 1, 0]} {...timing} />
    </Oval>
  )
}
