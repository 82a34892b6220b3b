/*
 * Draws one feathered wing and hands it to WingPair, which takes its root from the accessory
 * geometry. The gradients come first, then the wing from back to front: halo, long gilded
 * feathers, softer ones in the gaps, short white ones, shafts, and sparkles near the tips. The one
 * feather table sets every layer, so a change to it moves them all together. The halo stays
 * outside the swinging group but shares its period of 3.8, which keeps glow and beat in step.
 */
import {
  AnimAttr,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  polar,
  polylinePath,
  Radial,
  Shape,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { ANGEL_FEATHERS, featherPath, SwingGroup } from '../kit/wings.tsx'
import { WingPair } from './wing-pair.tsx'

export function AngelWings(geo: AccessoryGeometry) {
  const [gilded, soft, halo] = [`${geo.uid}ag`, `${geo.uid}as`, `${geo.uid}ah`]
  // The middle layer maps over the table without its first entry, so `above` is the index of the
  // feather before the current one. Averaging both turns puts each soft feather halfway:
  // neighbours at 20 and 36 give 28.
  return (
    <>
      <Linear
        id={gilded}
        dir="right"
        stops={[
          [0, '#f8fafc'],
          [0.8, '#ffffff'],
          [1, '#fcd34d'],
        ]}
      />
      <Linear
        id={soft}
        dir="right"
        stops={[
          [0, '#e0f2fe'],
          [0.8, '#ffffff'],
          [1, '#fef3c7'],
        ]}
      />
      <Radial id={halo} stops={glowStops('#fde68a', 0.4)} />
      <WingPair geo={geo} root={[0.5, 0.62]}>
        <Oval x={20} y={-16} rx={30} ry={34} fill={url(halo)}>
          <Fade v={[0.4, 1, 0.4]} d={3.8} />
        </Oval>
        <SwingGroup values={[-6, 4, -6]} dur={3.8}>
          {each(ANGEL_FEATHERS, ([turn, length, half]) => (
            <Shape
              d={featherPath(length, half, 5)}
              turn={turn}
              fill={url(gilded)}
              stroke="#94a3b8"
              sw={0.7}
              strokeOpacity={0.75}
            />
          ))}
          {each(ANGEL_FEATHERS.slice(1), ([turn, length, half], above) => (
            <Shape
              d={featherPath(0.76 * length, 1.05 * half, 4)}
              turn={(ANGEL_FEATHERS[above][0] + turn) / 2}
              fill={url(soft)}
              stroke="#94a3b8"
              sw={0.6}
              strokeOpacity={0.6}
            />
          ))}
          {each(ANGEL_FEATHERS, ([turn, length, half]) => (
            <Shape
              d={featherPath(0.45 * length, 0.7 * half, 2)}
              turn={turn}
              fill="#fff"
              stroke="#cbd5e1"
              sw={0.6}
            />
          ))}
          <Line
            d={ANGEL_FEATHERS.map(([turn, length]) =>
              polylinePath([polar(3, turn), polar(0.9 * length, turn)]),
            ).join('')}
            stroke="#bae6fd"
            sw={0.5}
            o={0.8}
          />
          <Oval x={9} y={-9} rx={14} ry={7.5} turn={-48} fill="#fff" stroke="#cbd5e1" sw={0.7} />
          {each(ANGEL_FEATHERS.slice(2, 7), ([turn, length], at) => {
            // Dots aren't turned as the feathers are, so the place has to be worked out, 2 short
            // of the tip.
            const [x, y] = polar(length - 2, turn)
            return (
              <Dot x={x} y={y} r={2} fill="#fde68a" o={0}>
                <Fade v={[0, 1, 0]} d={2.4} begin={0.6 * at} />
                <AnimAttr a="r" v={[1, 3.4, 1]} d={2.4} begin={0.6 * at} />
              </Dot>
            )
          })}
        </SwingGroup>
      </WingPair>
    </>
  )
}
