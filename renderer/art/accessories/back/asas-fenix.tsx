/*
 * Draws a wing of flames: three layers of the same feathers, each shorter and narrower than the
 * one behind, and embers rising from the same root. Each feather morphs between two bends, and its
 * period depends on layer and position, so the wing flickers instead of moving as one.
 */
import { AnimAttr, each, Fade, glowStops, Linear, Oval, Radial, Shape, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { PHOENIX_FEATHERS, phoenixFeatherPath, SwingGroup } from '../kit/wings.tsx'
import { WingEmbers, WingPair } from './wing-pair.tsx'

const ROOT = [0.5, 0.5] as const

/** Back to front; `long` and `wide` are shares of a whole feather. */
const PLUMAGE = [
  {
    tag: 'f1',
    long: 1,
    wide: 1,
    bend: 2.5,
    period: 1.9,
    edge: { stroke: '#7f1d1d', sw: 0.6, strokeOpacity: 0.6 },
  },
  { tag: 'f2', long: 0.8, wide: 0.85, bend: 3.5, period: 1.5 },
  { tag: 'f3', long: 0.52, wide: 0.7, bend: 4.5, period: 1.2 },
]

const EMBERS = [
  { dx: 32, dy: -30, r: 1.3, fill: '#fb923c', begin: 0 },
  { dx: 18, dy: -44, r: 0.9, fill: '#fef08a', begin: 0.5 },
  { dx: 38, dy: -12, r: 1.3, fill: '#fb923c', begin: 0.9 },
  { dx: 26, dy: -36, r: 0.9, fill: '#fef08a', begin: 1.4 },
  { dx: 10, dy: -50, r: 1.3, fill: '#fb923c', begin: 1.8 },
]

export function PhoenixWings(geo: AccessoryGeometry) {
  // The ids below must end in the tags of PLUMAGE, since each layer finds its gradient by uid and
  // tag. A new layer needs a gradient of its own.
  const { uid } = geo
  return (
    <>
      <Linear id={`${uid}f1`} dir="right" stops={['#f97316', '#b91c1c']} />
      <Linear
        id={`${uid}f2`}
        dir="right"
        stops={[
          [0, '#fbbf24'],
          [0.6, '#fb923c'],
          [1, '#ef4444'],
        ]}
      />
      <Linear id={`${uid}f3`} dir="right" stops={['#fff7ed', '#fde047', '#f59e0b']} />
      <Radial id={`${uid}fg`} stops={glowStops('#fbbf24', 0.8, '#f97316')} />
      <WingPair geo={geo} root={ROOT}>
        <Oval x={22} y={-16} rx={32} ry={36} fill={url(`${uid}fg`)}>
          <Fade v={[0.45, 1, 0.45]} d={1.6} />
        </Oval>
        <SwingGroup values={[-6, 4, -6]} dur={2.6}>
          {each(PLUMAGE, ({ tag, long, wide, bend, period, edge }, layer) =>
            each(PHOENIX_FEATHERS, ([turn, length, half], feather) => {
              // Neighbours lean opposite ways, along a layer and from one layer to the next:
              // feather 0 of the back layer starts at −2.5, feather 1 at 2.5, and feather 0 of the
              // second layer at 3.5.
              const tip = (layer + feather) % 2 ? bend : -bend
              // Ends as it began, so that the loop doesn't jump.
              const frames = [tip, -tip, tip].map((bent) =>
                phoenixFeatherPath(long * length, wide * half, bent),
              )
              // Only the back layer has an `edge`; spreading undefined adds nothing, so the others
              // go without an outline.
              return (
                <Shape d={frames[0]} turn={turn} fill={url(uid + tag)} {...edge}>
                  <AnimAttr a="d" v={frames} d={period + 0.11 * feather} ease />
                </Shape>
              )
            }),
          )}
          <Oval x={9} y={-8} rx={11} ry={6} turn={-46} fill="#fef9c3" o={0.85}>
            <Fade v={[0.55, 0.95, 0.55]} d={1.4} />
          </Oval>
        </SwingGroup>
      </WingPair>
      <WingEmbers geo={geo} root={ROOT} embers={EMBERS} rise={18} dur={1.7} lag={0.4} />
    </>
  )
}
