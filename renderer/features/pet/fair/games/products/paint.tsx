import type { ReactNode } from 'react'
import { Line, Linear, Radial, type Stop } from '#art/kit/index.ts'

/** Draws in a box of 64; `p` begins its gradients' ids. */
export type ProductDrawing = (p: string) => ReactNode

interface ShadeProps {
  id: string
  stops: readonly Stop[]
}

/** Light from above. */
export const Tall = (props: ShadeProps) => <Linear {...props} />

/** Lit from the upper left, for what is round. */
export const Ball = (props: ShadeProps) => <Radial cx={0.35} cy={0.3} r={0.85} {...props} />

export const Shine = ({ d, o = 0.55 }: { d: string; o?: number }) => (
  <Line d={d} stroke="#fff" sw={2.2} o={o} />
)
