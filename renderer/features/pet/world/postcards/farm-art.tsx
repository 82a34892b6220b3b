import { ArtSvg } from '#art/kit/art-svg.tsx'
import { At, Box, Dot, each, Line, Shape } from '#art/kit/index.ts'
import { Sky } from './sky.tsx'

const TREES = [
  [20, '#43b54a'],
  [34, '#43b54a'],
  [196, '#ff96c8'],
  [222, '#43b54a'],
  [60, '#ff8a2a'],
] as const

export function FarmPostcardArt() {
  return (
    <ArtSvg viewBox="0 0 240 150" preserveAspectRatio="xMidYMid slice">
      <Sky />
      <Dot x={48} y={34} r={13} fill="#fff3c4" />
      <Shape d="M0 92L40 60L78 88L120 52L168 90L206 62L240 84V150H0Z" fill="#5f9ab0" o={0.7} />
      <Shape d="M0 104Q60 88 120 96T240 92V150H0Z" fill="#2f9a45" />
      <Shape d="M0 118Q80 106 150 112T240 110V150H0Z" fill="#6fd24a" />
      <Shape d="M112 150Q121 130 122 112H128Q131 130 140 150Z" fill="#e0ad6c" />
      <Farmhouse />
      <Barn />
      <Windmill />
      {each(TREES, ([x, leaves], at) => (
        <At x={x} y={100 + 6 * (at % 2)}>
          <Box x={-1.2} y={6} w={2.4} h={8} fill="#7a4f2c" />
          <Dot y={2} r={8} fill={leaves} />
        </At>
      ))}
    </ArtSvg>
  )
}

function Farmhouse() {
  return (
    <At x={84} y={86}>
      <Box y={10} w={34} h={18} fill="#f8e6c2" />
      <Shape d="M-3 11L17 -2L37 11Z" fill="#e2452f" />
      <Box x={14} y={17} w={6} h={11} fill="#8b4a26" />
      <Box x={5} y={15} w={6} h={5} fill="#7fb4d6" />
      <Box x={23} y={15} w={6} h={5} fill="#7fb4d6" />
    </At>
  )
}

function Barn() {
  return (
    <At x={146} y={84}>
      <Shape d="M0 30V12L6 4L16 0L26 4L32 12V30Z" fill="#d23a2e" />
      <Line d="M10 17H22V30H10ZL22 30M22 17L10 30" stroke="#fbf6ea" sw={1.6} />
      <Box x={36} y={6} w={10} h={24} fill="#efe5d3" />
      <Shape d="M36 6Q41 -1 46 6Z" fill="#6f93a8" />
    </At>
  )
}

function Windmill() {
  return (
    <At x={202} y={60}>
      <Shape d="M-2 8H2L4 34H-4Z" fill="#f6eedf" />
      <Shape d="M-4 9L0 2L4 9Z" fill="#d0402f" />
      <Line d="M0 6V-10M0 6H16M0 6V22M0 6H-16" stroke="#f4e9d4" sw={1.8} />
    </At>
  )
}
