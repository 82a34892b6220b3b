import { memo, useId } from 'react'
import {
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { FieldDrawing } from '../arena.tsx'
import { Awning } from '../awning.tsx'
import { SHELF_COLS_X, SHELF_ROWS_Y } from './rules.ts'

interface ShelvesSceneProps {
  color: string
  accentColor: string
  name: string
}

const LIGHTS = ['#fcd34d', '#f9a8d4', '#86efac', '#93c5fd']
const lightY = (x: number) => 78 + 9 * Math.sin(x / 64)

export const ShelvesScene = memo(function ShelvesScene({ color, accentColor, name }: ShelvesSceneProps) {
  const p = `sh${useId()}`
  return (
    <>
      <FieldDrawing>
        <Linear id={`${p}wall`} stops={['#f3d3a2', '#dba968']} />
        <Linear id={`${p}plank`} stops={['#b97b43', '#85522a']} />
        <Linear id={`${p}crate`} stops={['#d29a58', '#a86f38']} />
        <Radial id={`${p}light`} cx={0.5} cy={0} r={0.9} stops={glowStops('#fff4cf', 0.65)} />
        <Box w={800} h={500} fill={url(`${p}wall`)} />
        <Line
          d={Array.from({ length: 15 }, (_, at) => path`M${50 * at + 50} 0V500`).join('')}
          stroke="#a9753d"
          sw={2}
          o={0.45}
        />
        <Line
          d={Array.from(
            { length: 16 },
            (_, at) => path`M${50 * at + 16 + (at % 3) * 7} ${90 + ((at * 73) % 300)}q4 20 0 44`,
          ).join('')}
          stroke="#a9753d"
          sw={1.6}
          o={0.4}
        />
        <Box w={800} h={500} fill={url(`${p}light`)} />

        {/* All of them before the planks, or each would darken the one above it. */}
        {each(SHELF_ROWS_Y, (y) => (
          <Box x={66} y={y - 56} w={668} h={92} r={6} fill="#5b3416" o={0.2} />
        ))}
        {each(SHELF_ROWS_Y, (y) => (
          <>
            <Shape d={path`M92 ${y + 44}H112V${y + 62}ZM708 ${y + 44}H688V${y + 62}Z`} fill="#6b3f1c" />
            <Box x={52} y={y + 34} w={696} h={12} r={3} fill={url(`${p}plank`)} stroke="#5b3416" sw={1.4} />
            <Line d={path`M58 ${y + 37}H742`} stroke="#e5b27a" sw={1.6} o={0.7} />
            {each(SHELF_COLS_X, (x) => (
              <>
                <Box x={x - 20} y={y + 36} w={40} h={8} r={2.5} fill="#fff3d9" stroke="#8a5a2b" sw={1} />
                <Line d={path`M${x - 12} ${y + 40}H${x + 12}`} stroke="#8a5a2b" sw={1.4} />
              </>
            ))}
          </>
        ))}

        {/* The open crate: its hollow, then its front. */}
        <Oval x={400} y={494} rx={290} ry={14} fill="#000" o={0.25} />
        <Shape d="M166 384H634L650 496H150Z" fill="#6b421f" />
        <Shape d="M178 392H622L634 480H166Z" fill="#4f2e14" />
        <Line d="M180 420H620M176 452H624" stroke="#6b421f" sw={2} />
        <Box x={150} y={376} w={500} h={13} r={4} fill={url(`${p}crate`)} stroke="#6b421f" sw={1.6} />
        <Shape
          d="M150 376H166V500H142ZM650 376H634V500H658Z"
          fill={url(`${p}crate`)}
          stroke="#6b421f"
          sw={1.6}
        />
        <Box x={142} y={488} w={516} h={12} fill={url(`${p}crate`)} stroke="#6b421f" sw={1.4} />
        <Box x={340} y={371} w={120} h={20} r={4} fill={accentColor} stroke="#5b3416" sw={1.8} />
        <text
          x={400}
          y={386}
          textAnchor="middle"
          fontSize={13}
          fontWeight={900}
          letterSpacing={1.2}
          fill="#3b220d"
        >
          {name.split(' ')[0].toUpperCase()}
        </text>
        <Awning color={color} />
        <Line
          d={Array.from({ length: 41 }, (_, at) => [20 * at, lightY(20 * at) - 4] as const)}
          stroke="#4d3a2a"
          sw={2}
        />
      </FieldDrawing>
      <FieldDrawing moves box={[0, 60, 800, 40]}>
        {times(16, (at) => {
          const x = 50 * at + 25
          const color = LIGHTS[at % LIGHTS.length]
          return (
            <>
              <Dot x={x} y={lightY(x) + 2} r={9} fill={color} o={0.35} />
              <g>
                <Fade v={[1, 0.45, 1]} d={2.2} begin={-0.5 * (at % 4)} />
                <Dot x={x} y={lightY(x) + 2} r={5} fill={color} stroke="#7c5a30" sw={1} />
              </g>
            </>
          )
        })}
      </FieldDrawing>
    </>
  )
})
