import { Blur, Box, Linear, Oval, Radial, url } from '#art/kit/index.ts'

/** A drawing's pieces find its paints by this prefix of their ids. */
export interface Painted {
  p: string
}

/** The paints that all pieces of scenery share, once in each drawing. */
export function SceneryDefs({ p }: Painted) {
  return (
    <defs>
      <Linear id={`${p}leafD`} dir="diagonal" stops={['#3f7d32', '#1f4a22']} />
      <Linear id={`${p}leafM`} dir="diagonal" stops={['#7cb342', '#3f7d32']} />
      <Linear id={`${p}leafL`} dir="diagonal" stops={['#b3d26c', '#7cad45']} />
      <Linear
        id={`${p}bark`}
        dir="right"
        stops={[
          [0, '#8a6240'],
          [0.45, '#6b4a2e'],
          [1, '#3e2a19'],
        ]}
      />
      <Linear
        id={`${p}rock`}
        dir="diagonal"
        stops={[
          [0, '#d6d3cb'],
          [0.55, '#9c978c'],
          [1, '#5f5b54'],
        ]}
      />
      <Linear
        id={`${p}cloud`}
        stops={[
          [0, '#fff'],
          [0.65, '#f6f4ef'],
          [1, '#c9d6e6'],
        ]}
      />
      <Radial
        id={`${p}shadow`}
        stops={[
          [0, '#1b2a12', 0.42],
          [1, '#1b2a12', 0],
        ]}
      />
      <Radial
        id={`${p}vignette`}
        cy={0.45}
        r={0.75}
        stops={[
          [0.6, '#10170c', 0],
          [1, '#10170c', 0.42],
        ]}
      />
      <Blur id={`${p}blur4`} by={5} margin={0.4} />
      <filter id={`${p}grain`} x={0} y={0} width={1} height={1}>
        <feTurbulence type="fractalNoise" baseFrequency={0.9} numOctaves={2} seed={7} />
        <feColorMatrix values="0 0 0 0 0.25  0 0 0 0 0.2  0 0 0 0 0.12  0 0 0 1.4 -0.6" />
      </filter>
    </defs>
  )
}

interface SoftShadowProps extends Painted {
  x: number
  y: number
  w: number
  h?: number
  /** How far it falls to the right, in widths: the light comes from the upper left. */
  skew?: number
}

export const SoftShadow = ({ p, x, y, w, h = 0.22 * w, skew = 0.25 }: SoftShadowProps) => (
  <Oval x={x + skew * w} y={y} rx={0.62 * w} ry={h} fill={url(`${p}shadow`)} />
)

/** Film grain, and darker edges, over the whole map. */
export const GrainVignette = ({ p, grain = 0.14 }: Painted & { grain?: number }) => (
  <g pointerEvents="none">
    <Box w={480} h={300} filter={url(`${p}grain`)} o={grain} />
    <Box w={480} h={300} fill={url(`${p}vignette`)} />
  </g>
)
