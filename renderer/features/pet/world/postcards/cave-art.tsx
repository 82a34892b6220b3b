import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Box, Dot, each, Shape } from '#art/kit/index.ts'

const CRYSTALS = [
  [100, 172, '#8fd3ff'],
  [224, 180, '#c49bff'],
  [60, 180, '#e5b54a'],
] as const

export function CavePostcardArt() {
  return (
    <ArtSvg viewBox="0 0 320 200" preserveAspectRatio="xMidYMid slice">
      <Box w={320} h={200} fill="#2a2420" />
      <Shape d="M0 200V60Q60 28 120 50T230 40Q280 36 320 60V200Z" fill="#4a403a" />
      <Shape d="M110 200Q112 84 160 80Q206 84 210 200Z" fill="#120d0a" />
      {each([70, 250], (x) => (
        <>
          <Box x={x - 3} y={110} w={6} h={40} fill="#6b3a22" />
          <Dot x={x} y={106} r={9} fill="#ffb347" o={0.9} />
        </>
      ))}
      {each(CRYSTALS, ([x, y, fill]) => (
        <Shape
          d={[
            [x, y - 12],
            [x + 7, y],
            [x, y + 8],
            [x - 7, y],
          ]}
          fill={fill}
        />
      ))}
    </ArtSvg>
  )
}
