/*
 * Draws a bat from one wing, mirrored to the other side. The vertical scale passes through zero to
 * -0.5, which turns the wings over at half height; body and eyes stay outside it.
 */
import { BothSides, Line, Scaling, Shape } from '../../kit/index.ts'

/** At the origin, 14 wide, beating its wings. */
export function FlyingBat({ color = '#0c0a14', phase }: { color?: string; phase?: number }) {
  return (
    <g fill={color}>
      <Scaling v="1 1;0.85 -0.5;1 1" d={0.6} b={phase}>
        <BothSides>
          <Shape d="M0-.6Q2-1 3.4-3.4Q6-3 7-.4Q5.4-1.2 4.6.6Q3.2-.4 2.4 1.4Q1.2.6 0 1.4Z" />
        </BothSides>
      </Scaling>
      <Shape d="M-1.3-1L-1.2-3L-.4-2H.4L1.2-3L1.3-1Q1.4 2 0 2.4Q-1.4 2-1.3-1Z" />
      <Line d="M-.55-1h0M.55-1h0" stroke="#fde047" sw={0.55} />
    </g>
  )
}
