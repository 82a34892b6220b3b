import { shadeColor } from '#shared/art/colors.ts'
import { At, Dot, each, Fade, glowStops, Line, Linear, Radial, url } from '../../kit/index.ts'

export const darker = (color: string, by = 0.25) => shadeColor(color, -by)
export const lighter = (color: string, by = 0.25) => shadeColor(color, by)

const NEAR_BLACK = 0x3c

/** A near-black thing gets a paler edge: with a darker one its thumbnail would vanish on the dark theme. */
function edgeOf(color: string): string {
  const brightest = Math.max(...[1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16)))
  return brightest < NEAR_BLACK ? lighter(color, 0.33) : darker(color, 0.45)
}

/** The paint of a flat shape with an outline of its own hue. */
export const inked = (color: string, sw = 0.5) => ({ fill: color, stroke: edgeOf(color), sw })

const litId = (uid: string, color: string) => `${uid}-lit-${color.slice(1)}`

/** Like `inked`, with light from the upper left. The drawing's `Lighting` must list the colour. */
export const lit = (uid: string, color: string) => ({ ...inked(color), fill: url(litId(uid, color)) })

export function Lighting({ uid, colors }: { uid: string; colors: readonly string[] }) {
  // A tint may equal another of the colours, and an id must not stand twice.
  return each([...new Set(colors)], (color) => (
    <Linear
      id={litId(uid, color)}
      dir="diagonal"
      stops={[lighter(color, 0.18), color, darker(color, 0.22)]}
    />
  ))
}

/** A round bar along a path: a leg, a pole, a branch. */
export function Rod({ d, color, sw }: { d: string; color: string; sw: number }) {
  return (
    <>
      <Line d={d} stroke={edgeOf(color)} sw={sw + 0.8} />
      <Line d={d} stroke={color} sw={sw} />
      <At x={-0.2 * sw} y={-0.2 * sw}>
        <Line d={d} stroke="#fff" sw={sw / 4} o={0.2} />
      </At>
    </>
  )
}

export const Glint = ({ d, sw = 0.8, o = 0.45 }: { d: string; sw?: number; o?: number }) => (
  <Line d={d} stroke="#fff" sw={sw} o={o} />
)

interface HaloProps {
  id: string
  x?: number
  y: number
  r: number
  color: string
  o?: number
  /** The seconds of one swell; without them it is steady. */
  pulse?: number
}

/** The soft light around something that shines. */
export function Halo({ id, color, o = 0.5, pulse, ...disc }: HaloProps) {
  return (
    <>
      <Radial id={id} stops={glowStops(color, o)} />
      <Dot {...disc} fill={url(id)}>
        {pulse && <Fade v={[1, 0.6, 1]} d={pulse} />}
      </Dot>
    </>
  )
}
