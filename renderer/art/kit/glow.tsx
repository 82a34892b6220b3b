import type { ReactNode } from 'react'

/** Pulses on a pet. The class sits on a bare group: on a shape it would overrule the shape's own opacity. */
export const Glow = ({ children }: { children: ReactNode }) => <g className="pet-glow">{children}</g>
