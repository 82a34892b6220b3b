/*
 * Draws a chain with six small stones and a large cut diamond that glitters. The stones are placed
 * along the curve from neckArc and the diamond hangs from its lowest point. Facets change colour
 * at staggered times, and a band of light crosses them, clipped to the gem's outline.
 */
import {
  AnimAttr,
  At,
  Clip,
  Dot,
  each,
  Fade,
  Glow,
  glowStops,
  Line,
  Linear,
  Radial,
  Shape,
  Sliding,
  TwinkleSparkle,
  url,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { neckArc } from '../kit/head.tsx'

/**
 * Outline of the whole gem, used for its edge and as the clip. The facets below tile it exactly,
 * so a corner moved here must move there too.
 */
const GEM = 'M-4 -6H4L7.6 -1.4L0 7.8L-7.6 -1.4Z'

/**
 * `dim` is both the resting fill and the first and last colour of the loop, so a facet starts and
 * repeats without a jump.
 */
const FACETS = [
  { outline: 'M-4 -6H4L2.6 -1.4H-2.6Z', dim: '#f0f9ff', lit: '#ffffff', begin: 0 },
  { outline: 'M-4 -6L-2.6 -1.4H-7.6Z', dim: '#bae6fd', lit: '#e0f2fe', begin: 0.6 },
  { outline: 'M4 -6L2.6 -1.4H7.6Z', dim: '#7dd3fc', lit: '#bae6fd', begin: 1.2 },
  { outline: 'M-7.6 -1.4H-2.6L0 7.8Z', dim: '#38bdf8', lit: '#7dd3fc', begin: 1.8 },
  { outline: 'M-2.6 -1.4H2.6L0 7.8Z', dim: '#e0f2fe', lit: '#ffffff', begin: 0.3 },
  { outline: 'M7.6 -1.4H2.6L0 7.8Z', dim: '#0ea5e9', lit: '#38bdf8', begin: 0.9 },
]

/**
 * The stones skip the stretch from 0.34 to 0.66 to leave room for the pendant. Its ring sits at
 * -7.6 in a group scaled by 1.3, so its centre is 10.6 - 9.88 = 0.72 below the chain's lowest
 * point, and the ring loops round the chain. The shine crosses during the first 45% of 2.8
 * seconds, then waits at 12, where the clip hides it.
 */
export function DiamondNecklace({ hx, hy, R, uid }: AccessoryGeometry) {
  const neck = neckArc(hx, hy, R, 1.16)
  const [halo, shine] = [`${uid}-diamond-halo`, `${uid}-diamond-shine`]
  return (
    <>
      <Radial id={halo} stops={glowStops('#e0f2fe', 0.8, '#7dd3fc')} />
      <Linear
        id={shine}
        dir="right"
        stops={[
          [0, '#fff', 0],
          [0.5, '#fff', 0.95],
          [1, '#fff', 0],
        ]}
      />
      <Line d={neck.d} stroke="#94a3b8" sw={1.1} />
      <Shape d={neck.d} stroke="#f8fafc" sw={0.7} strokeDasharray="1.1 1" />
      {each([0.1, 0.22, 0.34, 0.66, 0.78, 0.9].map(neck.at), ({ x, y }, at) => (
        <At x={x} y={y}>
          <Shape d="M0 -2L1.7 0L0 2L-1.7 0Z" fill="#e0f2fe" stroke="#94a3b8" sw={0.4} />
          <Shape d="M0 -2L1.7 0H-1.7Z" fill="#fff" o={0.9}>
            <Fade v={[0.4, 1, 0.4]} d={1.8} begin={0.3 * at} />
          </Shape>
        </At>
      ))}
      <At x={hx} y={neck.mid + 10.6}>
        <Glow>
          <Dot r={15} fill={url(halo)} o={0.6} />
        </Glow>
        <At scale={1.3}>
          <Dot y={-7.6} r={1.5} stroke="#94a3b8" sw={0.8} />
          {each(FACETS, ({ outline, dim, lit, begin }) => (
            <Shape d={outline} fill={dim} stroke="#f8fafc" sw={0.35}>
              <AnimAttr a="fill" v={[dim, lit, dim]} d={2.4} begin={begin} />
            </Shape>
          ))}
          <Shape d={GEM} stroke="#0369a1" sw={0.7} />
          <Clip id={`${uid}-diamond`} shape={GEM}>
            <Sliding
              v={[
                [-12, 0],
                [12, 0],
                [12, 0],
              ]}
              k={[0, 0.45, 1]}
              d={2.8}
            >
              <Shape d="M0 -9h5l-5 19h-5z" fill={url(shine)} />
            </Sliding>
          </Clip>
        </At>
        <TwinkleSparkle x={-8} y={-6.5} r={5} dur={2.2} />
        <TwinkleSparkle x={8.5} y={1} r={3.8} dur={2.2} begin={0.9} />
        <TwinkleSparkle x={1} y={11} r={2.8} fill="#e0f2fe" dur={2.2} begin={1.5} />
      </At>
    </>
  )
}
