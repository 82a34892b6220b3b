/*
 * Draws three garments worn on the back, each sized from the body's radii. In the cloth groups x
 * counts from the body's middle but y is the drawing's own, because those groups are shifted only
 * sideways. Where cloth moves, a function builds its outline from a few numbers, and the animation
 * runs between the paths it returns, which differ in numbers but not in commands.
 */
import { AnimAttr, At, BothSides, Dot, each, Line, Linear, Oval, path, Shape, url } from '../../kit/index.ts'
import { beyondBody, type AccessoryGeometry } from '../geometry.ts'
import { bandPath, edgePath } from '../kit/bands.ts'

/** The hero's cape never trails on the ground. */
const LOWEST_HEM = 109

export function HeroCape({ bx, by, brx, bry, uid }: AccessoryGeometry) {
  const cloth = `${uid}cape`
  // Everything further down is measured from this capped hem, so folds shorten with the cloth: a
  // body at 95 with a radius of 20 would reach 115 and gets 109.
  const [top, hem] = [by - 0.72 * bry, Math.min(by + bry, LOWEST_HEM)]
  const height = hem - top
  const [shoulder, spread] = [0.9 * brx, beyondBody(brx, 1.6)]
  // The hem is four waves side by side, so a wave must be half of `spread` for them to span the
  // full width, twice `spread`.
  const [high, low, wave] = [top + 0.35 * height, hem - 0.3 * height, spread / 2]
  // The shoulders stay fixed while the hem shifts by half the sway, against its sign. With a
  // spread of 30 and a sway of 3 it runs from −31.5 to 28.5. Keep to one parameter: `map` below
  // would also pass its index to a second.
  const outline = (sway: number) =>
    path`M${-shoulder} ${top}C${-shoulder - 3} ${high} ${sway - spread} ${low} ${-spread - 0.5 * sway} ${hem}` +
    path`q${wave / 2} ${5 + 0.4 * sway} ${wave} -1t${wave} 2t${wave} -2t${wave} 2` +
    path`C${spread - sway} ${low} ${shoulder + 3} ${high} ${shoulder} ${top}Z`
  return (
    <At x={bx}>
      <Linear id={cloth} stops={['#ef4444', '#991b1b']} />
      <Shape d={outline(0)} fill={url(cloth)} stroke="#7f1d1d" sw={1.3}>
        <AnimAttr a="d" v={[-3, 3, -3].map(outline)} d={3.2} ease />
      </Shape>
      {each([-0.62, -0.3, 0.3, 0.62], (fold) => (
        <Line
          d={path`M${fold * shoulder} ${top + 6}Q${0.8 * fold * spread} ${top + 0.55 * height} ${0.92 * fold * spread} ${hem - 3}`}
          stroke="#7f1d1d"
          sw={1.2}
          o={0.35}
        />
      ))}
      <BothSides>
        <Line
          d={path`M${0.9 * shoulder} ${top + 3}Q${shoulder + 1} ${top + 0.5 * height} ${0.98 * spread} ${hem - 4}`}
          stroke="#fca5a5"
          sw={1.1}
          o={0.5}
        />
      </BothSides>
      <Shape
        d={bandPath([1.3 * shoulder, top + 7, top - 13], [1.3 * shoulder, top + 7, top + 1])}
        fill="#b91c1c"
        stroke="#7f1d1d"
        sw={1.2}
      />
      <Line d={edgePath([1.15 * shoulder, top + 4, top - 10.5])} stroke="#fbbf24" sw={1.4} />
      <BothSides>
        <Dot x={1.08 * shoulder} y={top + 4} r={2.3} fill="#fbbf24" stroke="#b45309" sw={0.7} />
      </BothSides>
    </At>
  )
}

/**
 * From behind, the dark outside shows with its folds and a red edge; otherwise the red lining lies
 * over it. The collar's points are placed from the head, not the body, so they follow it.
 */
export function VampireCape({ hx, hy, R, bx, by, brx, bry, uid, fromBehind }: AccessoryGeometry) {
  const lining = `${uid}-vampire-lining`
  // The fixed 9 wins for slim bodies, the factor for those wider than 30: a radius of 20 gives 29,
  // one of 40 gives 52.
  const [collar, hem, spread] = [hy + 0.55 * R, by + 0.95 * bry, Math.max(brx + 9, 1.3 * brx)]
  // Both hems are two curves, or the scallops couldn't melt into the one shallow bow.
  const outline = (half: number, middle: number) =>
    path`M${-0.7 * brx} ${collar}Q${-spread} ${by} ${-half} ${hem}` +
    path`Q${-half / 2} ${hem + 4 - middle} 0 ${hem + middle}Q${half / 2} ${hem + 4 - middle} ${half} ${hem}` +
    path`Q${spread} ${by} ${0.7 * brx} ${collar}Z`
  // With a middle of 0 each half sags on its own and they meet in a point. With 2, centre and
  // control points are all at hem + 2, so the curves meet level, as one bow.
  const [scalloped, billowing] = [outline(spread + 3, 0), outline(spread + 1, 2)]
  return (
    <>
      <Linear id={lining} dir="right" stops={['#991b1b', '#dc2626', '#991b1b']} />
      <At x={bx}>
        <Shape d={scalloped} fill="#111827" stroke={fromBehind ? '#b91c1c' : undefined} sw={1}>
          <AnimAttr a="d" v={[scalloped, billowing, scalloped]} d={3.4} />
        </Shape>
        {fromBehind ? (
          each([-0.6, -0.2, 0.2, 0.6], (fold) => (
            <Line
              d={path`M${0.6 * fold * brx} ${collar + 5}Q${0.8 * fold * spread} ${by} ${fold * spread} ${hem - 2}`}
              stroke="#4b5563"
              sw={1.1}
              o={0.7}
            />
          ))
        ) : (
          <Shape
            d={path`M${-0.6 * brx} ${collar + 2}Q${3 - spread} ${by} ${1 - spread} ${hem - 2}H${spread - 1}Q${spread - 3} ${by} ${0.6 * brx} ${collar + 2}Z`}
            fill={url(lining)}
            o={0.9}
          />
        )}
      </At>
      <At x={hx} y={hy}>
        <BothSides>
          <Shape
            d={path`M${0.55 * R} ${0.7 * R}L${1.12 * R} ${-0.25 * R}L${0.95 * R} ${0.85 * R}Z`}
            fill="#111827"
            stroke="#7f1d1d"
            sw={0.6}
          />
        </BothSides>
      </At>
    </>
  )
}

export function RoyalMantle({ bx, by, brx, bry }: AccessoryGeometry) {
  const w = beyondBody(brx, 1.7)
  const [collar, hem] = [by - 1.25 * bry, by + 1.3 * bry]
  // Goes on from wherever the path stands, so callers must first be at −1.05 · w and the same y.
  // The cloth's edge and the gold trim 2 above it share it and so stay parallel.
  const waves = (y: number) =>
    path`Q${-0.7 * w} ${y + 4} ${-0.3 * w} ${y - 1}Q0 ${y - 6} ${0.3 * w} ${y - 1}Q${0.7 * w} ${y + 4} ${1.05 * w} ${y}`
  // The dark spots follow the sag of the fur collar: the middle one lies at collar + 4, the
  // outermost at collar + 1.
  return (
    <At x={bx}>
      <Shape
        d={path`M${-0.55 * w} ${collar}C${-w} ${by} ${-1.1 * w} ${hem - 8} ${-1.05 * w} ${hem}${waves(hem)}C${1.1 * w} ${hem - 8} ${w} ${by} ${0.55 * w} ${collar}Z`}
        fill="#991b1b"
        stroke="#450a0a"
        sw={0.7}
      />
      <BothSides>
        <Shape
          d={path`M${0.55 * w} ${by - 0.4 * bry}Q${0.78 * w} ${by + 0.5 * bry} ${0.72 * w} ${hem}`}
          stroke="#7f1d1d"
          sw={1.4}
        />
      </BothSides>
      <Shape d={path`M${-1.05 * w} ${hem - 2}${waves(hem - 2)}`} stroke="#facc15" sw={1.6} />
      <Shape
        d={path`${edgePath([0.7 * w, collar + 3, collar + 7.5])}Q${0.68 * w} ${collar - 5} ${0.4 * w} ${collar - 5}H${-0.4 * w}Q${-0.68 * w} ${collar - 5} ${-0.7 * w} ${collar + 3}Z`}
        fill="#f8fafc"
        stroke="#cbd5e1"
        sw={0.5}
      />
      {each([-0.5, -0.25, 0, 0.25, 0.5], (across) => (
        <Oval x={across * w} y={collar + 1 + 3 * (1 - 2 * Math.abs(across))} rx={1} ry={1.7} fill="#111827" />
      ))}
    </At>
  )
}
