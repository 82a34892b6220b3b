/*
 * Draws northern lights in two layers. The back holds a pulsing arc and a row of eight swaying
 * curtains with sparkles, and the front holds two narrow curtains at the edges with sparkles and
 * rising dots. Both layers declare the same pair of gradients, which the curtains refer to by id,
 * and Curtain turns a position and a sway into a looping path.
 */
import type { ReactNode } from 'react'
import { AnimAttr, Dot, each, Fade, Line, Linear, Shape, url } from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import { AuraSparkle, auroraCurtainPath, GlowDot, RisingPuff, type Phased } from '../../kit/auras.tsx'

/**
 * Left edges, 14 apart. The back curtains are 16 wide, so neighbours overlap by 2 and leave no
 * gap.
 */
const AURORA_CURTAIN_XS = [6, 20, 34, 48, 62, 76, 90, 104] as const

interface CurtainProps extends Phased {
  x: number
  top: number
  width: number
  /**
   * How far the cloth bends; the sign decides which way it goes first.
   */
  sway: number
  /** The id of its gradient. */
  gid: string
  o: number
  /**
   * Further animations for the curtain's shape, such as the fade the back row adds.
   */
  children?: ReactNode
}

function Curtain({ x, top, width, sway, d, b, gid, o, children }: CurtainProps) {
  // The path can only be interpolated smoothly if the frames have the same commands, so all three
  // come from one function and differ only in bend. The last equals the first, which closes the
  // loop.
  const frames = [sway, -sway, sway].map((bend) => auroraCurtainPath(x, top, width, bend))
  return (
    <Shape d={frames[0]} fill={url(gid)} o={o}>
      <AnimAttr a="d" v={frames} d={d} b={b} />
      {children}
    </Shape>
  )
}

export function AuroraAura({ layer, uid }: EffectProps) {
  // The layer is part of the id because each layer declares its own gradients, and equal ids on
  // one page would collide.
  const [teal, violet] = [`${uid}-aurora-teal-${layer}`, `${uid}-aurora-violet-${layer}`]
  return (
    <>
      <Linear
        id={teal}
        dir="up"
        stops={[
          [0, '#34d399', 0],
          [0.2, '#34d399', 0.8],
          [0.6, '#2dd4bf', 0.45],
          [1, '#818cf8', 0],
        ]}
      />
      <Linear
        id={violet}
        dir="up"
        stops={[
          [0, '#4ade80', 0],
          [0.2, '#4ade80', 0.7],
          [0.6, '#a78bfa', 0.5],
          [1, '#c084fc', 0],
        ]}
      />
      {layer === 'back' ? (
        <>
          <Line d="M10 76Q60 -16 110 76" stroke="#4ade80" sw={9} strokeOpacity={0.12}>
            <AnimAttr a="stroke-opacity" v={[0.12, 0.3, 0.12]} d={4} />
          </Line>
          {each(AURORA_CURTAIN_XS, (x, at) => {
            // Gives 5, 6 or 7 seconds, so direct neighbours never sway at the same pace.
            const period = 5 + (at % 3)
            // A parabola over the curtain's centre, x + 8, lowest in value near x 60. The top is
            // about 33.6 at x 6, 6.2 at x 48 and 41.2 at x 104, so the row forms an arch.
            const top = 6 + 38 * ((x + 8 - 60) / 54) ** 2
            // The fade takes 0.7 of the sway's period, 3.5 seconds against 5, so brightness and
            // movement drift apart.
            return (
              <Curtain
                x={x}
                top={top}
                width={16}
                sway={at % 2 ? 5 : -5}
                d={period}
                b={0.9 * at}
                gid={at % 2 ? violet : teal}
                o={0.8}
              >
                <Fade v={[0.55, 0.95, 0.55]} d={0.7 * period} b={1.3 * at} />
              </Curtain>
            )
          })}
          <AuraSparkle x={30} y={14} r={3} fill="#fff" d={2.8} b={0} />
          <AuraSparkle x={92} y={12} r={3.2} fill="#fef9c3" d={3.2} b={1.2} />
          <AuraSparkle x={60} y={5} r={2.6} fill="#bae6fd" d={2.6} b={2} />
          <GlowDot x={10} y={36} r={1.2} fill="#fff" d={2.4} b={0.4} />
          <GlowDot x={112} y={30} r={1.2} fill="#e9d5ff" d={2.9} b={1.5} />
        </>
      ) : (
        <>
          <Curtain x={1} top={28} width={11} sway={4} d={6} b={2} gid={violet} o={0.55} />
          <Curtain x={108} top={24} width={11} sway={-4} d={7} b={4} gid={teal} o={0.55} />
          <AuraSparkle x={16} y={50} r={3.6} fill="#fff" d={2.7} b={0.5} />
          <AuraSparkle x={104} y={60} r={3.2} fill="#a7f3d0" d={3.1} b={1.6} />
          <AuraSparkle x={18} y={86} r={2.6} fill="#e9d5ff" d={2.9} b={2.3} />
          <AuraSparkle x={102} y={22} r={2.8} fill="#fff" d={3.3} b={0.9} />
          <RisingPuff x={12} y={96} dx={3} dy={50} d={5} b={1} ov={[0, 0.9, 0.7, 0]}>
            <Dot r={1.4} fill="#6ee7b7" />
          </RisingPuff>
          <RisingPuff x={106} y={98} dx={-3} dy={56} d={5.6} b={3.2} ov={[0, 0.9, 0.7, 0]}>
            <Dot r={1.3} fill="#c4b5fd" />
          </RisingPuff>
        </>
      )}
    </>
  )
}
