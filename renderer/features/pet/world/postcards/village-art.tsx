import { ArtSvg } from '#art/kit/art-svg.tsx'
import { At, Box, Dot, each, Line, Oval, Shape, times } from '#art/kit/index.ts'
import { Sky } from './sky.tsx'

const HOUSES = [
  [18, '#4f5d75', '#a89a8a'],
  [70, '#7a3b2a', '#c9452f'],
  [146, '#2a9d8f', '#f6f3ea'],
  [196, '#e07a2f', '#f8e6c2'],
] as const

const PENNANTS = ['#ff4f8b', '#ffd23f', '#4fc3ff', '#7ad04a', '#ff7a2f', '#b77bff']

function pennant(k: number) {
  const x = 8 + 17 * k
  const y = 56 + 10 * Math.sin((Math.PI * k) / 13) - (k % 7 === 3 ? 2 : 0)
  return (
    <Shape
      d={[
        [x - 4, y],
        [x + 4, y],
        [x, y + 8],
      ]}
      fill={PENNANTS[k % PENNANTS.length]}
    />
  )
}

export function VillagePostcardArt() {
  return (
    <ArtSvg viewBox="0 0 240 150" preserveAspectRatio="xMidYMid slice">
      <Sky />
      <Shape d="M0 84Q60 70 120 76T240 70V150H0Z" fill="#3fae46" />
      <Box y={104} w={240} h={46} fill="#e8d2a8" />
      {each(HOUSES, ([x, roof, wall]) => (
        <At x={x} y={70}>
          <Box y={14} w={34} h={22} fill={wall} />
          <Shape d="M-3 15L17 0L37 15Z" fill={roof} />
          <Box x={13} y={24} w={8} h={12} fill="#6b3d1c" />
        </At>
      ))}
      <Line d="M0 52Q60 60 120 60T240 52" stroke="#6b3d1c" sw={0.8} />
      {times(14, pennant)}
      <Oval x={120} y={120} rx={30} ry={9} fill="#c9b99d" />
      <Oval x={120} y={117} rx={25} ry={6} fill="#4fc3ff" />
      <Box x={117} y={98} w={6} h={18} fill="#e2d3bc" />
      <Oval x={120} y={98} rx={11} ry={3.5} fill="#e2d3bc" />
      <Dot x={120} y={93} r={2.6} fill="#f2c14e" />
    </ArtSvg>
  )
}
