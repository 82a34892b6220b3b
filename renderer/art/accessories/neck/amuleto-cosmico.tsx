/*
 * Draws a gold amulet on a dashed chain, with a small galaxy turning behind its round window.
 * neckArc gives the chain and its lowest point, and the amulet is laid out about its own centre
 * 13.5 below that. Later shapes cover earlier ones, so the order runs from aura and rings through
 * wings, rays and disc to the window, its rim and the sparkles. Galaxy fills the window and relies
 * on its caller to clip it.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Clip,
  Dot,
  each,
  Fade,
  Line,
  Radial,
  RisingMote,
  Shape,
  times,
  Turning,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { neckArc, spiralPath } from '../kit/head.tsx'

const GOLD = '#fbbf24'
const BRONZE = '#92400e'

/**
 * Two equal arms half a turn apart. They reach out to 7.2, just past the window's radius of 6.9,
 * so the clip trims their ends.
 */
const ARMS = [spiralPath(7.2, 1.05, 0), spiralPath(7.2, 1.05, Math.PI)]
/**
 * Each lies within 5.3 of the centre, clear of the window's rim. The last `begin` is one whole
 * loop of 1.8, so that star twinkles in step with the first.
 */
const STARS = [
  { x: -3.6, y: -2.4, begin: 0 },
  { x: 3.2, y: -3.6, begin: 0.7 },
  { x: 4.4, y: 2.8, begin: 1.3 },
  { x: -2.4, y: 4.2, begin: 0.4 },
  { x: 0.8, y: -5, begin: 1.8 },
]
/**
 * Spread straight into RisingMote, so the keys must match its props. The durations differ, which
 * keeps the motes from rising in step.
 */
const MOTES = [
  { x: -12, y: 6, rise: 18, r: 1.2, fill: '#c4b5fd', dur: 2.4, begin: 0 },
  { x: 11, y: 8, rise: 20, r: 1.3, fill: '#67e8f9', dur: 2.6, begin: 0.8 },
  { x: 3, y: 12, rise: 16, r: 1, fill: '#f9a8d4', dur: 2.2, begin: 1.5 },
  { x: -5, y: 11, rise: 18, r: 1.1, fill: '#fff', dur: 2.8, begin: 0.4 },
]

export function CosmicAmulet({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.1)
  // Ids hold for the whole document, so `uid` keeps two pets from sharing gradients. The names are
  // taken by position: keep both lists in the same order.
  const [aura, disc, space] = ['aura', 'disc', 'space'].map((tag) => `${uid}-amulet-${tag}`)
  return (
    <>
      <Radial
        id={aura}
        stops={[
          [0, '#c4b5fd', 0.75],
          [0.45, '#8b5cf6', 0.35],
          [1, '#6366f1', 0],
        ]}
      />
      <Radial
        id={disc}
        cx={0.35}
        cy={0.28}
        r={0.85}
        stops={[
          [0, '#fef9c3'],
          [0.45, GOLD],
          [1, BRONZE],
        ]}
      />
      <Radial
        id={space}
        stops={[
          [0, '#4c1d95'],
          [0.6, '#1e1b4b'],
          [1, '#020617'],
        ]}
      />
      <Line d={neck.d} stroke="#b45309" sw={1.7} />
      <Shape d={neck.d} stroke="#fde68a" sw={1} strokeDasharray="1.8 0.9" />
      <At x={hx} y={neck.mid + 13.5}>
        <Dot r={19} fill={url(aura)}>
          <AnimAttr a="r" v={[16, 23, 16]} d={3} />
          <Fade v={[0.7, 1, 0.7]} d={3} />
        </Dot>
        <Turning v={[0, 360]} d={14}>
          <Dot r={14.5} stroke="#ddd6fe" sw={0.7} strokeDasharray="1 3.2" strokeLinecap="round" o={0.85} />
        </Turning>
        <Turning v={[360, 0]} d={20}>
          <Dot r={17} stroke="#67e8f9" sw={0.5} strokeDasharray="0.6 4" o={0.7} />
        </Turning>
        <BothSides>
          <Shape d="M5 -6Q8 -12.6 15.5 -14Q14 -6.6 7.6 -3.6Z" fill={GOLD} stroke={BRONZE} sw={0.5} />
          <Shape d="M7 -4Q12 -8.8 18 -9.6Q15.4 -2 8.6 0Z" fill="#fde68a" stroke={BRONZE} sw={0.5} />
        </BothSides>
        {times(8, (ray) => (
          <Shape d="M-2 -9.2h4L0 -12.6z" turn={45 * ray} fill={GOLD} />
        ))}
        <Dot r={9.4} fill={url(disc)} stroke={BRONZE} sw={0.8} />
        <Dot r={7.9} fill="#78350f" />
        <Dot r={6.9} fill={url(space)} />
        <Clip id={`${uid}-amulet-window`} shape={<Dot r={6.9} />}>
          <Galaxy />
        </Clip>
        <Dot r={6.9} stroke={GOLD} sw={0.8} />
        <Line d="M-5.6 -2.1A6 6 0 0 1 -2.1 -5.6" stroke="#fff" sw={0.7} o={0.7} />
        {each(MOTES, (mote) => (
          <RisingMote {...mote} />
        ))}
        <TwinkleSparkle x={-13} y={-6} r={3.4} fill="#fde68a" dur={2.4} begin={0.3} />
        <TwinkleSparkle x={14} y={-2} r={3} fill="#a5f3fc" dur={2.4} begin={1.2} />
      </At>
    </>
  )
}

/**
 * Both wide arms come before the thin bright ones, so no glow covers a core. The core and the
 * stars stand outside the turning group and keep their places while the arms go round.
 */
function Galaxy() {
  return (
    <>
      <Turning v={[0, 360]} d={9}>
        <Line d={ARMS[0]} stroke="#a78bfa" sw={2.2} o={0.75} />
        <Line d={ARMS[1]} stroke="#f0abfc" sw={2.2} o={0.75} />
        <Line d={ARMS[0]} stroke="#67e8f9" sw={0.8} />
        <Line d={ARMS[1]} stroke="#fff" sw={0.8} o={0.85} />
      </Turning>
      <Dot r={2.2} fill="#fef08a" o={0.9}>
        <AnimAttr a="r" v={[1.8, 2.8, 1.8]} d={2.4} />
      </Dot>
      <Dot r={1} fill="#fff" />
      {each(STARS, ({ x, y, begin }) => (
        <Dot x={x} y={y} r={0.5} fill="#fff" o={0}>
          <Fade v={[0, 1, 0]} d={1.8} begin={begin} />
        </Dot>
      ))}
    </>
  )
}
