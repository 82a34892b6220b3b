import { Box, Line, Shape, times } from '#art/kit/index.ts'

/** Eight stripes along the top of a stall, seen from inside. */
export const Awning = ({ color }: { color: string }) => (
  <>
    {times(8, (at) => (
      <Shape
        d={`M${100 * at} 0H${100 * at + 100}V46Q${100 * at + 50} 82 ${100 * at} 46Z`}
        fill={at % 2 ? '#fff8ea' : color}
        stroke="#2b1a10"
        strokeOpacity={0.25}
        sw={1.5}
      />
    ))}
    <Box w={800} h={12} fill="#000" o={0.16} />
    <Line
      d={Array.from(
        { length: 8 },
        (_, at) => `M${100 * at + 4} 43Q${100 * at + 50} 74 ${100 * at + 96} 43`,
      ).join('')}
      stroke="#fff"
      sw={2}
      o={0.4}
    />
  </>
)
