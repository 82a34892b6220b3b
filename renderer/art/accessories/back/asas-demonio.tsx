/*
 * Draws a bat-like wing: a glow behind, then a swinging group of membrane, bones, claws and a
 * pulsing joint. Membrane and bones start from the same arm, so their outlines meet exactly. The
 * pulses last 2.6 and the swing 3, so light and movement drift against each other and meet again
 * only after 39.
 */
import { AnimAttr, Dot, Fade, glowStops, Line, Oval, Radial, Shape, url } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { SwingGroup } from '../kit/wings.tsx'
import { WingPair } from './wing-pair.tsx'

const ARM = 'M0 0Q4 -26 20 -42'
const MEMBRANE = `${ARM}L40 -34Q31 -23 40 -10Q27 -8 26 6Q12 2 3 14Q4 6 0 0Z`
/**
 * Appending works because the arm ends at 20 -42, where the next command picks up. The later
 * strokes jump back to that joint and run to the membrane's corners, so a corner moved there must
 * be moved here too.
 */
const BONES = `${ARM}L40 -34M20 -42L40 -10M20 -42L26 6M20 -42L3 14`

export function DemonWings(geo: AccessoryGeometry) {
  const [skin, glow] = [`${geo.uid}dm`, `${geo.uid}dg`]
  return (
    <>
      <Radial
        id={skin}
        user
        cx={20}
        cy={-42}
        r={64}
        stops={[
          [0, '#b91c1c'],
          [0.55, '#7f1d1d'],
          [1, '#2a0a14'],
        ]}
      />
      <Radial id={glow} stops={glowStops('#ef4444', 0.7)} />
      <WingPair geo={geo} root={[0.45, 0.45]} scale={0.9}>
        <Oval x={22} y={-14} rx={28} ry={36} fill={url(glow)}>
          <Fade v={[0.2, 0.85, 0.2]} d={2.6} />
        </Oval>
        <SwingGroup values={[-8, 5, -8]} dur={3}>
          <Shape d={MEMBRANE} fill={url(skin)} stroke="#450a0a" sw={1.2} />
          <Shape d={MEMBRANE} stroke="#f87171" sw={0.9}>
            <Fade v={[0.15, 0.8, 0.15]} d={2.6} />
          </Shape>
          <Line
            d="M20 -42Q25 -26 33 -14M20 -42Q18 -22 20 -4M20 -42Q15 -18 8 4"
            stroke="#ef4444"
            sw={0.6}
            o={0.55}
          />
          <Line d={BONES} stroke="#1c0a0a" sw={2.6} />
          <Line d={BONES} transform="translate(-0.3 -0.4)" stroke="#7f1d1d" sw={0.8} />
          <Shape d="M18 -42Q19 -49 13 -53Q23 -52 22 -42Z" fill="#1c0a0a" />
          <Shape
            d="M40.5 -35.5L45 -32L39.4 -32.5ZM41.4 -10.8L42.8 -5.4L38.6 -9.2ZM27.6 5.8L26.7 11.4L24.4 6.2ZM4.5 14.5L1.4 19.2L1.5 13.5Z"
            fill="#1c0a0a"
          />
          <Dot x={20} y={-42} r={2.4} fill="#450a0a" stroke="#ef4444" sw={0.7}>
            <AnimAttr a="stroke-opacity" v={[0.3, 1, 0.3]} d={2.6} />
          </Dot>
        </SwingGroup>
      </WingPair>
    </>
  )
}
