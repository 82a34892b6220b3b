import { Box, Dot, each, Shape } from '../kit/index.ts'

const PLANKS = ['#b45309', '#c2410c', '#a16207']

/** What lies about while a room is being built. */
export function BuildingProps() {
  return (
    <g>
      {each(PLANKS, (fill, plank) => (
        <Box
          x={20 + 3 * plank}
          y={136 - 5 * plank}
          w={52}
          h={5}
          r={1}
          fill={fill}
          stroke="#78350f"
          sw={0.6}
        />
      ))}
      <Shape d="M180 140L188 116H218L226 140" stroke="#78350f" sw={3} />
      <Box x={184} y={114} w={38} h={5} r={1} fill="#b45309" />
      <Box x={216} y={126} w={14} h={14} r={2} fill="#e5e7eb" stroke="#94a3b8" />
      <Shape d="M216 130H230" stroke="#38bdf8" sw={3} />
      <g fill="#e7e5e4" opacity={0.7}>
        <g className="room-dust">
          <Dot x={104} y={140} r={3} />
          <Dot x={132} y={142} r={2.4} />
          <Dot x={118} y={138} r={1.8} />
        </g>
      </g>
    </g>
  )
}
