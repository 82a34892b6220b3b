import { BothSides, Dot, Line, Shape, Turning } from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { HeadScale } from '../kit/head.tsx'

function HeadbandArc({ color = '#27272a', shine = '#52525b' }: { color?: string; shine?: string }) {
  return (
    <>
      <Line d="M-26.22 -10.59A28.3 28.3 0 0 1 26.22 -10.59" stroke={color} sw={3.2} />
      <Line d="M-24.25 -14A28 28 0 0 1 14 -24.25" stroke={shine} sw={0.9} o={0.7} />
    </>
  )
}

export function CatEars(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <HeadbandArc />
      <BothSides>
        {(side) => (
          <Turning v={[0, 0, -9, 0, 0]} k={[0, 0.6, 0.66, 0.74, 1]} d={side < 0 ? 6.3 : 5} about={[14, -26]}>
            <Shape
              d="M4 -26Q7 -38 21 -43Q27 -32 25.5 -16Q17 -25 4 -26Z"
              fill="#3f3f46"
              stroke="#18181b"
              sw={1.2}
            />
            <Shape d="M9 -28Q11.5 -35 19.5 -39Q23.4 -31 22 -21Q16.6 -26.4 9 -28Z" fill="#f9a8d4" />
            <Line d="M14.6 -27.6Q15.6 -32 18.6 -35" stroke="#f472b6" sw={0.9} />
            <Line d="M18.4 -25.4Q19 -28.6 20.4 -31" stroke="#fce7f3" sw={0.8} o={0.8} />
            <Line d="M6.6 -29Q9.6 -36.4 17 -40" stroke="#71717a" sw={1} o={0.8} />
          </Turning>
        )}
      </BothSides>
    </HeadScale>
  )
}

export function BunnyEars(geo: AccessoryGeometry) {
  const fur = { fill: '#f5f5f4', stroke: '#d6d3d1', sw: 1.2 }
  return (
    <HeadScale {...geo}>
      <HeadbandArc color="#f9a8d4" shine="#fce7f3" />
      <Turning v={[-1.5, 2, -1.5]} d={3.8} about={[-12, -26]}>
        <Shape d="M-20 -23C-24 -33 -22.6 -46 -14.5 -46C-7.6 -46 -6 -35 -6 -25Q-13 -25.6 -20 -23Z" {...fur} />
        <Shape d="M-17 -27C-19.6 -33 -18.6 -41 -14.5 -41C-10.6 -41 -9.4 -33 -9.5 -27Z" fill="#fbcfe8" />
        <Line d="M-13.4 -28.6Q-14.4 -33 -14.3 -37.6" stroke="#f9a8d4" sw={0.9} />
      </Turning>
      <Turning v={[2, -3, 2]} d={4.4} about={[8, -26]}>
        <Shape
          d="M5 -26C6 -35 10.6 -41 18 -41C28 -41 35.5 -34 35.5 -26Q35.4 -22 32 -21C27.6 -22 25.4 -29 21 -30.6Q18.4 -28 18 -22.4Q12 -25.6 5 -26Z"
          {...fur}
        />
        <Shape
          d="M9.4 -27.6C10.6 -34 14 -37.6 19 -37.4C26 -37 32.4 -32 32 -24.6C29 -27 26.6 -32.6 21 -33.4Q16 -32.4 15 -26.4Z"
          fill="#fbcfe8"
        />
        <Line d="M12 -37Q17 -40.6 24 -38.6" stroke="#fff" sw={0.9} o={0.8} />
      </Turning>
      <Shape d="M3 -26.5Q6 -29 9 -26.5Q6 -24 3 -26.5Z" fill="#f9a8d4" />
      <Dot x={6} y={-26.5} r={1.1} fill="#fbcfe8" />
    </HeadScale>
  )
}
