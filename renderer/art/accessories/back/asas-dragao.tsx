/*
 * Draws a dragon's wing, with embers rising beside it. The arm path is the start of both membrane
 * and bones, and the membrane is painted three times: skin, scale pattern, then a glowing rim.
 * Embers lie outside the swinging group, so they rise without following the beat.
 */
import { AnimAttr, Dot, Fade, glowStops, Line, Oval, Radial, Shape, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { SwingGroup } from '../kit/wings.tsx'
import { WingEmbers, WingPair } from './wing-pair.tsx'

/**
 * Shared by wing and embers, so that both count from the same point.
 */
const ROOT = [0.42, 0.55] as const
const ARM = 'M0 0Q4 -26 22 -42'
const MEMBRANE = `${ARM}Q34 -42 44 -34Q37 -23 45 -12Q35 -5 37 8Q24 8 20 20Q12 11 3 15Q4 7 0 0Z`
const BONES = `${ARM}Q34 -42 44 -34M22 -42L45 -12M22 -42L37 8M22 -42L20 20M22 -42L3 15`
/**
 * Joined into one path, so a single colour change and a single fade run through all of them at
 * once.
 */
const VEINS = [
  'M27 -39Q34 -34 39 -25',
  'M33 -34L39 -32.6',
  'M28 -29Q32 -17 38 -5',
  'M33.4 -15L39.6 -12.6',
  'M24 -24Q25 -6 28 8',
  'M25.6 -5L31.6 2',
  'M18.6 -20Q15 -3 12 11',
].join('')
/**
 * The base of each spike lies on the arm's curve, so a new arm needs new spikes.
 */
const SPIKES = 'M3.6 -14.4L-1.4 -20L5.4 -19.6ZM8 -25.4L4.4 -32L11 -30ZM14 -33.6L11.4 -40.6L17.6 -37.6Z'
/**
 * The first sits on the joint at 22 -42, the others at the wing tip and at three of the membrane's
 * corners.
 */
const CLAWS = [
  'M20 -43Q20.6 -50 15 -54Q25 -53 24 -43Z',
  'M45 -35.4Q48.6 -33.6 49.6 -29.4L43 -32.6Z',
  'M46.3 -13Q48.6 -10 48.2 -6.2L43.7 -11Z',
  'M38.6 7.5Q39.8 11 38.4 14.4L35.4 8.5Z',
  'M21.6 20Q21.8 23.8 19.2 26.4L18.4 20Z',
].join('')

const EMBERS = [
  { dx: 24, dy: -30, r: 1.2, fill: '#fb923c', begin: 0 },
  { dx: 34, dy: -14, r: 0.9, fill: '#fde047', begin: 0.7 },
  { dx: 30, dy: 0, r: 1.2, fill: '#fb923c', begin: 1.3 },
  { dx: 16, dy: -40, r: 0.9, fill: '#fde047', begin: 1.9 },
]

export function DragonWings(geo: AccessoryGeometry) {
  const [skin, scales, glow] = [`${geo.uid}gm`, `${geo.uid}gs`, `${geo.uid}ge`]
  // A scale's arc peaks at 0.25 · 5 − 0.5 · 4.2 + 0.25 · 5 = 0.4 within its tile. Half the stroke
  // of 0.55 still fits above that; a higher arc would be cut off at the tile's top edge.
  return (
    <>
      <Radial
        id={skin}
        user
        cx={22}
        cy={-42}
        r={66}
        stops={[
          [0, '#059669'],
          [0.6, '#064e3b'],
          [1, '#022c22'],
        ]}
      />
      <pattern id={scales} width={6} height={5} patternUnits="userSpaceOnUse">
        <Shape d="M0 5Q3 -4.2 6 5" stroke="#6ee7b7" sw={0.55} o={0.5} />
      </pattern>
      <Radial id={glow} stops={glowStops('#fb923c', 0.75)} />
      <WingPair geo={geo} root={ROOT} scale={0.84}>
        <Oval x={26} y={-16} rx={26} ry={34} fill={url(glow)}>
          <Fade v={[0.25, 0.8, 0.25]} d={3.2} />
        </Oval>
        <SwingGroup values={[-7, 5, -7]} dur={3.4}>
          <Shape d={MEMBRANE} fill={url(skin)} fillOpacity={0.88} stroke="#022c22" sw={1.2} />
          <Shape d={MEMBRANE} fill={url(scales)} />
          <Shape d={MEMBRANE} stroke="#fdba74" sw={0.8} o={0.55} />
          <Line d={VEINS} stroke="#f97316" sw={0.8}>
            <AnimAttr a="stroke" v="#f97316;#fde047;#f97316" d={2.2} />
            <Fade v={[0.45, 1, 0.45]} d={2.2} />
          </Line>
          <Line d={BONES} stroke="#052e16" sw={3.2} />
          <Line d={BONES} transform="translate(-0.4 -0.5)" stroke="#10b981" sw={0.9} o={0.8} />
          <Line d={ARM} stroke="#fb923c" sw={0.7}>
            <Fade v={[0.2, 0.9, 0.2]} d={2.2} />
          </Line>
          <Shape d={SPIKES} fill="#022c22" stroke="#10b981" sw={0.4} />
          <Shape d={CLAWS} fill="#fef3c7" stroke="#b45309" sw={0.5} />
          <Dot x={22} y={-42} r={2.8} fill="#052e16" stroke="#fb923c" sw={0.8}>
            <AnimAttr a="stroke" v="#fb923c;#fde047;#fb923c" d={2.2} />
          </Dot>
        </SwingGroup>
      </WingPair>
      <WingEmbers geo={geo} root={ROOT} embers={EMBERS} rise={16} dur={2.2} lag={0.35} />
    </>
  )
}
