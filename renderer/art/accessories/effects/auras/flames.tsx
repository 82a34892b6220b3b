/*
 * Draws two burning auras, a plain fire and a phoenix with feather-like flames. Each takes its
 * shapes from tables of offsets, adds them to the body's centre and foot, and passes the result to
 * a small flame component along with the id of a gradient defined in the same pass. The back pass
 * holds the glow and the larger flames; the front pass holds smaller flames toward the sides, and
 * the embers. Both auras share the ember component.
 */
import {
  AnimAttr,
  At,
  Blur,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  Radial,
  Scaling,
  Shape,
  Turning,
  url,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, flameTonguePath, phoenixFlamePath, RisingPuff, type Phased } from '../../kit/auras.tsx'

// In the tables `dx` and `dy` count from the foot of the body, and `c` is a colour.

const FIRE_BACK_TONGUES = [
  { dx: -46, dy: -6, h: 42, w: 10, rot: -12, d: 2.8, b: 0.2 },
  { dx: -38, dy: -10, h: 52, w: 11, rot: -6, d: 3.2, b: 1.3 },
  { dx: -30, dy: -16, h: 58, w: 11, rot: -3, d: 2.6, b: 0.8 },
  { dx: 30, dy: -16, h: 58, w: 11, rot: 3, d: 3, b: 2.1 },
  { dx: 38, dy: -10, h: 52, w: 11, rot: 6, d: 2.7, b: 0.5 },
  { dx: 46, dy: -6, h: 42, w: 10, rot: 12, d: 3.3, b: 1.6 },
  { dx: -15, dy: -34, h: 56, w: 10, rot: -2, d: 2.9, b: 1 },
  { dx: 15, dy: -34, h: 56, w: 10, rot: 2, d: 3.1, b: 2.4 },
] as const

/**
 * These stay at least 34 away from the centre, which leaves the middle of the pet uncovered. Left
 * and right mirror each other in shape, but `d` and `b` differ so that the two sides do not
 * flicker in unison.
 */
const FIRE_FRONT_TONGUES = [
  { dx: -44, dy: -2, h: 36, w: 9, rot: -10, d: 2.2, b: 0.4 },
  { dx: -34, dy: 2, h: 26, w: 8, rot: -4, d: 2.5, b: 1.5 },
  { dx: 34, dy: 2, h: 26, w: 8, rot: 4, d: 2.4, b: 0.9 },
  { dx: 44, dy: -2, h: 36, w: 9, rot: 10, d: 2.6, b: 1.9 },
] as const

const FIRE_SPARKS = [
  { dx: -42, rise: 70, drift: -6, r: 1.8, d: 3.4, b: 0.2, c: '#fbbf24' },
  { dx: -48, rise: 56, drift: 4, r: 1.2, d: 3, b: 2.6, c: '#fde047' },
  { dx: -44, rise: 86, drift: 8, r: 1.4, d: 4.2, b: 1.8, c: '#fb923c' },
  { dx: 44, rise: 78, drift: -8, r: 1.6, d: 3.8, b: 0.9, c: '#fbbf24' },
  { dx: 48, rise: 64, drift: 6, r: 1.8, d: 3.2, b: 2.2, c: '#fb923c' },
  { dx: 52, rise: 50, drift: -3, r: 1.2, d: 2.8, b: 1.1, c: '#fde047' },
  { dx: -38, rise: 60, drift: 5, r: 1.4, d: 3.6, b: 3, c: '#fb923c' },
] as const

/**
 * A fan in steps of 24 degrees from -84 to 84, longest near the top. Width and lean are not in the
 * table: they are worked out from `length` and the sign of `rot`.
 */
const PHOENIX_BACK_FLAMES = [
  { rot: -84, length: 40, core: false, d: 2.6, b: 0.2 },
  { rot: -60, length: 52, core: true, d: 3.1, b: 1.1 },
  { rot: -36, length: 66, core: false, d: 2.8, b: 0.6 },
  { rot: -12, length: 74, core: true, d: 3.3, b: 1.9 },
  { rot: 12, length: 74, core: true, d: 2.9, b: 0.9 },
  { rot: 36, length: 66, core: false, d: 3.2, b: 2.2 },
  { rot: 60, length: 52, core: true, d: 2.7, b: 1.4 },
  { rot: 84, length: 40, core: false, d: 3, b: 0.4 },
] as const

/**
 * Here `w` and `lean` are given outright, and `lean` has the opposite sign to `dx`. The tilt is
 * added where the flames are drawn, 6 degrees toward the side they stand on.
 */
const PHOENIX_FRONT_FLAMES = [
  { dx: -40, length: 48, w: 9, lean: 11, d: 3.4, b: 0.3 },
  { dx: -29, length: 34, w: 7, lean: 7, d: 3, b: 1.6 },
  { dx: 29, length: 34, w: 7, lean: -7, d: 3.2, b: 0.9 },
  { dx: 40, length: 48, w: 9, lean: -11, d: 3.6, b: 2.1 },
] as const

const PHOENIX_SPARKS = [
  { dx: -46, rise: 80, drift: -8, r: 1.8, d: 3.6, b: 0.4, c: '#fbbf24' },
  { dx: -40, rise: 62, drift: 6, r: 1.4, d: 3, b: 2.3, c: '#fb923c' },
  { dx: 46, rise: 84, drift: 8, r: 1.8, d: 3.9, b: 1.2, c: '#fde047' },
  { dx: 42, rise: 60, drift: -6, r: 1.4, d: 3.2, b: 2.8, c: '#f97316' },
  { dx: -50, rise: 46, drift: 3, r: 1.2, d: 2.7, b: 1.5, c: '#fde047' },
  { dx: 50, rise: 52, drift: -4, r: 1.3, d: 3.1, b: 0.1, c: '#fbbf24' },
] as const

/**
 * Unlike the other tables, `x` and `y` are fixed coordinates here and do not follow the body.
 * `flip` is the time of one wobble, and the puff lasts 1.5 longer than that.
 */
const HEAT_SHIMMERS = [
  { x: 8, y: 84, flip: 2.6, b: 0.4 },
  { x: 112, y: 80, flip: 3.1, b: 1.9 },
  { x: 20, y: 66, flip: 2.9, b: 3 },
]

interface Ember extends Phased {
  dx: number
  /**
   * Handed to `RisingPuff` as its `dy`, while `drift` becomes its `dx`.
   */
  rise: number
  drift: number
  r: number
  c: string
}

/**
 * An ember is fully visible after a tenth of its time, starts to fade at 0.7 and shrinks to 0.3 of
 * its size. `ov` and `ok` pair up entry by entry, so they need the same length.
 */
const Embers = ({ x, y, embers }: { x: number; y: number; embers: readonly Ember[] }) =>
  each(embers, ({ dx, rise, drift, r, d, b, c }) => (
    <RisingPuff
      x={x + dx}
      y={y}
      dx={drift}
      dy={rise}
      d={d}
      b={b}
      sv={[1, 0.3]}
      ov={[0, 1, 1, 0]}
      ok={[0, 0.1, 0.7, 1]}
    >
      <Dot r={r} fill={c} />
    </RisingPuff>
  ))

interface Flame extends Phased {
  x: number
  y: number
  /** Half its width. */
  w: number
  /**
   * A turn in degrees about the foot of the flame.
   */
  rot: number
  /** The id of its gradient. */
  gid: string
}

/**
 * The puff lifts the tongue by 0.22 of its height while it shrinks and fades, and a quicker
 * flicker runs inside it. For `h` 52 and `d` 3.2 that is a lift of 11.44 and a flicker of 0.96.
 * The tilt sits inside the puff, so it leans the tongue without bending the direction of its rise.
 * The pale inner tongue is inside the flicker too and stretches along with the outer one.
 */
function FlameTongue({ x, y, h, w, rot, d, b, gid }: Flame & { h: number }) {
  return (
    <RisingPuff
      x={x}
      y={y}
      dy={0.22 * h}
      d={d}
      b={b}
      sv="1 1;0.85 0.95;0.4 0.45"
      ov={[0, 1, 0.9, 0]}
      ok={[0, 0.12, 0.65, 1]}
    >
      <At turn={rot}>
        <Scaling v="1 1;0.88 1.1;1.08 0.94;1 1" d={0.3 * d} b={b}>
          <Shape d={flameTonguePath(h, w)} fill={url(gid)} />
          <Shape d={flameTonguePath(0.58 * h, 0.5 * w)} fill="#fef08a" />
        </Scaling>
      </At>
    </RisingPuff>
  )
}

export function FireAura({ layer, uid, bx, by, bry }: EffectProps) {
  const [flame, glow] = [`${uid}-fire-${layer}`, `${uid}-fire-glow-${layer}`]
  const foot = by + bry
  const behind = layer === 'back'
  // The gradient is defined in both passes because both draw tongues with it; the glow belongs to
  // the back alone. Spreading the chosen table gives `each` one plain array in place of a union of
  // two tuple types.
  return (
    <>
      <Linear
        id={flame}
        dir="up"
        stops={[
          [0, '#fde047'],
          [0.45, '#f97316'],
          [1, '#dc2626'],
        ]}
      />
      {behind && (
        <>
          <Radial id={glow} stops={glowStops('#fb923c', 0.55, '#ef4444')} />
          <Oval x={bx} y={by + 6} rx={52} ry={46} fill={url(glow)}>
            <Fade v={[0.6, 1, 0.6]} d={1.8} />
          </Oval>
        </>
      )}
      {each([...(behind ? FIRE_BACK_TONGUES : FIRE_FRONT_TONGUES)], ({ dx, dy, ...tongue }) => (
        <FlameTongue x={bx + dx} y={foot + dy} {...tongue} gid={flame} />
      ))}
      {!behind && <Embers x={bx} y={foot - 14} embers={FIRE_SPARKS} />}
    </>
  )
}

/**
 * A flame stays rooted: `At` moves the origin to its foot first, so the sway between -3 and 4
 * degrees and the stretching both work from that point. The stretching takes 0.45 of the sway's
 * time, which keeps the two from looking like one motion. With `core`, a paler flame of 0.6 the
 * length and half the width lies on top, its lean cut to 0.6 as well so that it follows the outer
 * curve.
 */
function PhoenixFlame({
  x,
  y,
  rot,
  length,
  w,
  lean,
  d,
  b,
  gid,
  core,
}: Flame & { length: number; lean: number; core: boolean }) {
  return (
    <At x={x} y={y} turn={rot}>
      <Turning v={[-3, 4, -3]} d={d} b={b}>
        <Scaling v="1 1;1.04 1.07;0.97 0.95;1 1" d={0.45 * d} b={b}>
          <Shape d={phoenixFlamePath(length, w, lean)} fill={url(gid)} />
          {core && <Shape d={phoenixFlamePath(0.6 * length, 0.5 * w, 0.6 * lean)} fill="#fef9c3" o={0.9} />}
        </Scaling>
      </Turning>
    </At>
  )
}

const shimmerPath = (bend: number) => `M0 0q${bend} -6 0 -12t0 -12t0 -12`

export function PhoenixAura({ layer, uid, bx, by, bry }: EffectProps) {
  // The order of the suffixes has to match the names on the left. With uid `p` in the back pass
  // they give `p-phoenix-back`, `p-phoenix-glow-back` and `p-phoenix-blur-back`.
  const [flame, glow, blur] = ['', '-glow', '-blur'].map((part) => `${uid}-phoenix${part}-${layer}`)
  const foot = by + bry
  // Built once here because both branches below need it; the glow and the blur are defined only in
  // the branch that uses them.
  const gradient = (
    <Linear
      id={flame}
      dir="up"
      stops={[
        [0, '#fde047'],
        [0.4, '#fb923c'],
        [1, '#dc2626'],
      ]}
    />
  )
  if (layer === 'back') {
    // For a flame of length 74 at 12 degrees the width is 14.8 and the lean 5.92; its twin at -12
    // degrees leans by -5.92, which keeps the fan symmetrical.
    return (
      <>
        {gradient}
        {/* It ends at the ground: whole, it would be a ball under the pet's feet. */}
        <Linear
          id={glow}
          stops={[
            [0.5, '#f97316'],
            [0.8, '#f97316', 0],
          ]}
        />
        <Blur id={blur} by={4} margin={0.3} />
        <Oval x={bx} y={by - 6} rx={42} ry={50} fill={url(glow)} filter={url(blur)} o={0.35}>
          <Fade v={[0.35, 0.65, 0.35]} d={2.2} />
        </Oval>
        {each(PHOENIX_BACK_FLAMES, (feather) => (
          <PhoenixFlame
            x={bx}
            y={foot - 12}
            {...feather}
            w={0.2 * feather.length}
            lean={0.08 * feather.length * Math.sign(feather.rot)}
            gid={flame}
          />
        ))}
      </>
    )
  }
  return (
    <>
      {gradient}
      {each(PHOENIX_FRONT_FLAMES, ({ dx, ...feather }) => (
        <PhoenixFlame x={bx + dx} y={foot - 2} rot={6 * Math.sign(dx)} {...feather} gid={flame} core />
      ))}
      {each(HEAT_SHIMMERS, ({ x, y, flip, b }) => (
        <RisingPuff
          x={x}
          y={y}
          dx={2}
          dy={26}
          d={flip + 1.5}
          b={b}
          sv="1 1;1 1.1"
          ov={[0, 0.5, 0.4, 0]}
          ok={[0, 0.2, 0.7, 1]}
        >
          <Line d={shimmerPath(4)} stroke="#fdba74" sw={1.4}>
            <AnimAttr a="d" v={[4, -4, 4].map(shimmerPath)} d={flip} b={b} />
          </Line>
        </RisingPuff>
      ))}
      <Embers x={bx} y={foot - 12} embers={PHOENIX_SPARKS} />
      <AuraSparkle x={14} y={56} r={3.4} fill="#fef9c3" d={2.4} b={0.3} />
      <AuraSparkle x={108} y={48} r={3} fill="#fde047" d={2.9} b={1.4} />
      <AuraSparkle x={102} y={90} r={2.6} fill="#fed7aa" d={2.6} b={2} />
    </>
  )
}
