import { useId } from 'react'
import { ArtSvg } from './kit/art-svg.tsx'
import { At, Box, Dot, each, Line, Linear, Oval, path, polar, Shape, times, url } from './kit/index.ts'
import './farmer-figure.css'

interface Painted {
  p: string
}

/** The keeper of the bait stall. `bare` leaves out her stall and cuts her off at the waist. */
export function FarmerFigure({ bare = false }: { bare?: boolean }) {
  const p = `fz${useId()}`
  return (
    <ArtSvg className="farmer-figure" data-bare={bare || undefined} viewBox={`0 0 120 ${bare ? 116 : 150}`}>
      <Paints p={p} />
      <Oval x={60} y={148} rx={54} ry={4} fill="#000" o={0.25} />
      {!bare && <Rods />}
      <g className="farmer-body">
        <Clothes p={p} />
        <Arms p={p} />
        <Head p={p} />
        <StrawHat p={p} />
      </g>
      {!bare && <Counter p={p} />}
    </ArtSvg>
  )
}

const Paints = ({ p }: Painted) => (
  <defs>
    <Linear id={`${p}skin`} dir="diagonal" stops={['#f7d2b4', '#dca381']} />
    <Linear id={`${p}hair`} dir="diagonal" stops={['#d06a32', '#8a3a18']} />
    <Linear id={`${p}straw`} stops={['#f5d987', '#c99a3e']} />
    <Linear id={`${p}denim`} dir="right" stops={['#5b86c2', '#36598f']} />
    <Linear id={`${p}wood`} stops={['#c08a52', '#7d5228']} />
    <Linear id={`${p}board`} dir="diagonal" stops={['#3a4a3e', '#25302a']} />
    <pattern id={`${p}plaid`} patternUnits="userSpaceOnUse" width={8} height={8}>
      <Box w={8} h={8} fill="#c8402f" />
      <Box y={2.8} w={8} h={2.4} fill="#8f2418" o={0.7} />
      <Box x={2.8} w={2.4} h={8} fill="#8f2418" o={0.7} />
      <Box y={0.6} w={8} h={0.6} fill="#f2c7a8" o={0.5} />
    </pattern>
  </defs>
)

const Rods = () => (
  <>
    <Line d="M92 147L100 40M98 147L112 30M104 147L116 44" stroke="#8a5a2c" sw={1.6} />
    <Line d="M112 30Q114.6 48 114 63.6M100 40Q101.6 52 101 61.8" stroke="#e5e7eb" sw={0.5} />
    <Dot x={114} y={65} r={1.6} fill="#ef4444" />
    <Dot x={101} y={63} r={1.4} fill="#f59e0b" />
    <Dot x={95.6} y={104} r={2.2} fill="#2f3640" />
    <Line d="M97.6 104.6l2 1" stroke="#2f3640" sw={0.8} />
  </>
)

const Clothes = ({ p }: Painted) => (
  <>
    <Shape d="M50 79Q60 84 70 79Q80 81 82 90L86 121H34L38 90Q40 81 50 79Z" fill={url(`${p}plaid`)} />
    <Line d="M39.6 90L36 119" stroke="#ffd9c2" sw={1.4} o={0.4} />
    <Line d="M47.6 80.6L45 97M72.4 80.6L75 97" stroke={url(`${p}denim`)} sw={5} strokeLinecap="butt" />
    <Shape
      d="M42.6 95.4Q60 97.4 77.4 95.4Q77.6 106 85 114V121H35V114Q42.4 106 42.6 95.4Z"
      fill={url(`${p}denim`)}
    />
    <Dot x={45} y={97} r={1.7} fill="#f2c94c" />
    <Dot x={75} y={97} r={1.7} fill="#f2c94c" />
    <Line d="M57 102Q56 96.6 54.4 94M62 102Q62.6 96 65 93.6" stroke="#d6c08a" sw={0.9} />
    <Oval x={54} y={93.4} rx={0.9} ry={1.9} turn={-20} fill="#d6c08a" />
    <Oval x={65.6} y={92.8} rx={0.9} ry={1.9} turn={26} fill="#d6c08a" />
    <Shape d="M53 101H67V107.6Q66.6 110 60 110Q53.4 110 53 107.6Z" fill="#2f4f80" />
    <Line
      d="M54 102V107.4Q54.4 109 60 109Q65.6 109 66 107.4V102"
      stroke="#7aa0d6"
      sw={0.5}
      strokeDasharray="1.2 0.9"
      strokeLinecap="butt"
    />
    <Shape d="M54 68H66V80Q60 84.6 54 80Z" fill="#d8a07c" />
    <Shape d="M49 78Q60 84.4 71 78L70 83Q64 88.4 60 88.6Q56 88.4 50 83Z" fill="#f2c94c" />
    <Shape d="M59 86L54.6 93.6L59.6 92ZM61 86L65.4 93.6L60.4 92Z" fill="#f2c94c" />
    <Oval x={60} y={87} rx={2.6} ry={2.2} fill="#e0b53c" />
  </>
)

const Arms = ({ p }: Painted) => (
  <>
    <Dot x={35} y={117.6} r={4.4} fill={url(`${p}skin`)} />
    <Line d="M38.6 90Q36 99 35.6 111" stroke={url(`${p}plaid`)} sw={11} />
    <Line d="M30.4 113.6H40.8" stroke="#8f2418" sw={1.4} />
    <At x={80} y={88}>
      <g className="farmer-arm">
        <At x={-80} y={-88}>
          <Line d="M83.6 102L86 116" stroke="#e9b896" sw={6.6} />
          <Dot x={86} y={119} r={4.6} fill={url(`${p}skin`)} />
          <Line d="M88.6 116.4Q91 115.6 91 113.6" stroke="#eebf9d" sw={2.2} />
          <Line d="M81.4 90Q83 95 83.8 102" stroke={url(`${p}plaid`)} sw={11} />
          <Line d="M78.4 107.4L89.2 105.6" stroke="#8f2418" sw={1.6} />
        </At>
      </g>
    </At>
  </>
)

const FRECKLES = [
  [49, 61],
  [52, 62.4],
  [46.6, 62.6],
  [71, 61],
  [68, 62.4],
  [73.4, 62.6],
]
const TIES = [66, 72.6, 79.2, 85.8]

const Head = ({ p }: Painted) => (
  <>
    <Oval x={41.5} y={56} rx={3} ry={4.2} fill="#e4ad8a" />
    <Oval x={78.5} y={56} rx={3} ry={4.2} fill="#e4ad8a" />
    <Oval x={60} y={54} rx={19} ry={20} fill={url(`${p}skin`)} />
    <Shape
      d="M40.4 57Q36.6 33 60 32Q83.4 33 79.6 57Q77.6 47.6 71 43.6Q64 47.6 55 45Q45 47 40.4 57Z"
      fill={url(`${p}hair`)}
    />
    <Line d="M46 46Q52 40.6 60 42.6" stroke="#e98a4e" sw={1.6} o={0.8} />
    <Line d="M45 44Q40 52 40.4 60" stroke="#b4552a" sw={6.4} />
    {each(TIES, (y, at) => (
      <Oval x={39.6} y={y - 3.4} rx={3.9} ry={4.4} turn={at % 2 ? 14 : -14} fill={url(`${p}hair`)} />
    ))}
    <Oval x={39.8} y={89.6} rx={3.3} ry={3.6} fill={url(`${p}hair`)} />
    {each(TIES, (y) => (
      <Line d={path`M36.4 ${y - 1.4}Q39.6 ${y + 2} 42.8 ${y - 1.4}`} stroke="#6f2c10" sw={1} />
    ))}
    <Shape d="M40 94.4L35.4 91.4V97.4ZM40 94.4L44.6 91.4V97.4Z" fill="#4fae7c" stroke="#4fae7c" sw={1} />
    <Dot x={40} y={94.4} r={1.6} fill="#3e9168" />

    <Oval x={48} y={63} rx={4} ry={2.6} fill="#f08a7a" o={0.35} />
    <Oval x={72} y={63} rx={4} ry={2.6} fill="#f08a7a" o={0.35} />
    {each(FRECKLES, ([x, y]) => (
      <Dot x={x} y={y} r={0.55} fill="#b8693e" />
    ))}
    <Eye p={p} x={52} />
    <Eye p={p} x={68} delay={0.02} />
    <Line d="M47.6 49.2Q51.6 47.2 56 48.8M64 48.8Q68.4 47.2 72.4 49.2" stroke="#8a3a18" sw={1.2} />
    <Line d="M60 58Q58.6 61.4 60.8 61.6" stroke="#b8754f" sw={0.9} />
    <Shape d="M53.6 65Q60 67 66.4 65Q65 71 60 71Q55 71 53.6 65Z" fill="#a8432f" />
    <Shape d="M55 65.5Q60 67 65 65.5L64.4 67.2Q60 68.4 55.6 67.2Z" fill="#fff" />
  </>
)

function Eye({ p, x, delay = 0 }: Painted & { x: number; delay?: number }) {
  return (
    <At x={x} y={55}>
      <Oval y={0.3} rx={4} ry={3.6} fill="#fff" />
      <Dot y={0.3} r={2.6} fill="#4b7a3a" />
      <Dot y={0.3} r={1.4} fill="#20160f" />
      <Dot x={-1} y={-0.9} r={0.8} fill="#fff" />
      <At y={-3.6}>
        <Oval
          className="farmer-eyelid"
          y={3.9}
          rx={4.4}
          ry={4.1}
          fill={url(`${p}skin`)}
          style={{ animationDelay: `${delay}s` }}
        />
      </At>
      <Line d="M-4.6-0.6Q-3-3.9 0-3.8Q3-3.9 4.6-0.6" stroke="#4a1f0c" sw={1} />
    </At>
  )
}

const StrawHat = ({ p }: Painted) => {
  const straw = url(`${p}straw`)
  return (
    <g transform="rotate(-6 60 38) translate(0 -1.4)">
      {times(14, (k) => {
        const [x, y] = polar(1, 14 + 11.7 * k)
        return (
          <Line
            d={path`M${60 + 30 * x} ${39.6 + 6.6 * y}l${2.6 * x + 0.6 * (k % 2)} ${1.6 * y + 0.6}`}
            stroke="#b8893a"
            sw={0.8}
          />
        )
      })}
      <Oval x={60} y={40.4} rx={31} ry={7} fill="#b3852f" />
      <Oval x={60} y={38.6} rx={31} ry={6.6} fill={straw} />
      <Line d="M33 40.6Q60 47 87 40.6M38 35.8Q40 35 43 34.4" stroke="#b8893a" sw={0.5} o={0.7} />
      <Shape d="M43 38Q42 21 52 19.6Q60 17.8 68 19.6Q78 21 77 38Q60 43.4 43 38Z" fill={straw} />
      <Line
        d="M45 27.6Q60 31.6 75 27.6M47.6 23.6Q60 27 72.4 23.6M55 19.8Q54 26 54.6 33"
        stroke="#b8893a"
        sw={0.6}
        o={0.8}
      />
      <Shape d="M43.2 32.8Q60 37.8 76.8 32.8L77 38Q60 43.4 43 38Z" fill="#4fae7c" />
      <Shape d="M75.6 35L84 37.6L82 40.4L84.6 43L75 38.6Z" fill="#3e9168" />
      <Line d="M49 24.6Q50.6 22 54 21.6" stroke="#fff4d0" sw={1.6} o={0.8} />
    </g>
  )
}

const Counter = ({ p }: Painted) => (
  <>
    <Box x={14} y={120} w={92} h={28} fill="#9a6a38" />
    <Line d="M30 121V148M46 121V148M62 121V148M78 121V148M94 121V148" stroke="#6b4522" sw={0.8} />
    <Box x={14} y={120} w={92} h={4} fill="#000" o={0.22} />
    <Box x={10} y={114} w={100} h={7} r={1.4} fill={url(`${p}wood`)} />
    <Line d="M11.6 114.8H108.4" stroke="#e3b780" sw={0.8} />

    <g transform="rotate(-3 60 134)" textAnchor="middle" fontFamily="system-ui, sans-serif">
      <Box x={30} y={125.4} w={60} h={18.6} r={1.6} fill={url(`${p}board`)} stroke="#8a5a2c" sw={2} />
      <text x={60} y={134} fontSize={6.6} fontWeight={700} fill="#f8fafc">
        Iscas e Varas
      </text>
      <text x={60} y={140.4} fontSize={4.6} fill="#fde68a">
        aberto
      </text>
    </g>

    <At x={24} y={114}>
      <Line d="M-6.6-11Q0-21 6.6-11" stroke="#5f6b75" sw={0.9} />
      <Shape d="M-7-11H7L5.4 0.4H-5.4Z" fill="#7d8b96" />
      <Shape d="M-4.8-10L-3.6-0.6" stroke="#b9c4cc" sw={1.2} o={0.7} />
      <Oval y={-11} rx={7} ry={2} fill="#5a3a22" stroke="#98a5af" sw={0.8} />
      <Line
        d="M-3.6-11Q-5-14.6-2.6-15Q-0.8-15-1.4-12.6M1.4-11.4Q1-15.6 3.2-15.4Q5.4-15 4.4-12"
        stroke="#e8909a"
        sw={1.5}
      />
    </At>

    <At x={92} y={114}>
      <At x={-2.4} y={-10} turn={-62}>
        <FishHead color="#7fb6cf" />
      </At>
      <At x={3.6} y={-9.6} turn={-14}>
        <FishHead color="#c3cbd3" />
      </At>
      <Shape d="M-9-8.6H9L7 0.4H-7Z" fill="#c9963e" />
      <Line d="M-8.4-5.6H8.4M-7.8-2.6H7.8M-5-8V0M-1.6-8V0M1.6-8V0M5-8V0" stroke="#94692a" sw={0.6} />
      <Box x={-9.6} y={-9.8} w={19.2} h={2.4} r={1.2} fill="#dbab55" />
    </At>
  </>
)

/** It looks to the right; the basket hides the rest. */
const FishHead = ({ color }: { color: string }) => (
  <>
    <Shape d="M-9 0Q-2-5 5-2.4Q7.6-1 7.6 0Q7.6 1.4 5 2.6Q-2 4.6-9 0Z" fill={color} />
    <Line d="M2.4-2.6Q1 0 2.4 2.6" stroke="#fff" sw={0.5} o={0.6} />
    <Dot x={4.8} y={-0.6} r={0.7} fill="#1f2937" />
  </>
)
