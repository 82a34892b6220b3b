import { Box, Dot, each, Oval, seriesPath, Shape, times } from '../../kit/index.ts'
import { WallBand } from '../blocks/bands.tsx'
import type { RoomArtProps } from '../drawer.ts'

export function PapelRasgadoArt({ c: [paper, plaster, dirt] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      <Shape
        d="M30 20L44 24L41 36L29 33ZM160 50L180 48L184 62L166 68ZM90 70L100 72L98 81L89 80Z"
        fill={plaster}
      />
      <Shape d="M44 24L50 34M184 50L188 68M100 72L103 80" stroke={dirt} />
      <Oval x={200} y={20} rx={14} ry={8} fill={dirt} o={0.18} />
    </g>
  )
}

export function PapelListradoArt({ c: [paper, stripe, line] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(12, (n) => (
        <Box x={20 * n + 6} w={8} h={104} fill={stripe} />
      ))}
      <Shape d={seriesPath(12, (n) => `M${20 * n + 10} 0V104`)} stroke={line} sw={0.5} o={0.5} />
    </g>
  )
}

export function PapelBolinhasArt({ c: [paper, dot, darkDot] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(70, (n) => {
        const row = Math.floor(n / 14)
        const x = 18 * (n % 14) + 9 * (row % 2) + 4
        return <Dot x={x} y={20 * row + 10} r={3} fill={n % 5 ? dot : darkDot} />
      })}
    </g>
  )
}

export function ParedeTijoloArt({ c: [brick, darkBrick, mortar] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={mortar} />
      {times(8, (course) =>
        times(9, (column) => (
          <Box
            x={28 * column - 14 * (course % 2)}
            y={13 * course + 1}
            w={26}
            h={11}
            r={1}
            fill={(course + column) % 3 ? brick : darkBrick}
          />
        )),
      )}
    </g>
  )
}

export function ParedeMadeiraArt({ c: [wood, darkWood, seam] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={wood} />
      {times(16, (n) => (
        <Box x={15 * n} w={15} h={104} fill={n % 2 ? darkWood : wood} />
      ))}
      <Shape d={seriesPath(16, (n) => `M${15 * n} 0V104`)} stroke={seam} sw={0.8} />
      <Box y={58} w={240} h={3} fill={seam} o={0.6} />
    </g>
  )
}

export function PapelFloralArt({ c: [paper, petal, leaf] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      {times(30, (n) => {
        const row = Math.floor(n / 8)
        return (
          <g transform={`translate(${32 * (n % 8) + 16 * (row % 2) + 8} ${26 * row + 13})`}>
            <Shape d="M-6 5Q-3 1 0 4" stroke={leaf} sw={1.2} />
            {each([0, 72, 144, 216, 288], (turn) => (
              <Dot x={2.6} r={2} fill={petal} turn={[turn, 0, 0]} />
            ))}
            <Dot r={1.2} fill="#fde68a" />
          </g>
        )
      })}
    </g>
  )
}

export function ParedeGalaxiaArt({ c: [space, nebula, star] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={space} />
      <Oval x={70} y={40} rx={70} ry={22} fill={nebula} o={0.35} turn={[-12, 70, 40]} />
      <Oval x={180} y={66} rx={60} ry={18} fill={nebula} o={0.25} turn={[10, 180, 66]} />
      {times(40, (n) => (
        <Dot
          className={n % 6 ? undefined : 'room-bulb'}
          x={(53 * n) % 240}
          y={(31 * n) % 100}
          r={n % 7 ? 0.7 : 1.4}
          fill={star}
        />
      ))}
    </g>
  )
}

export function ParedeOuroArt({ c: [gold, diamond, edge] }: RoomArtProps) {
  const diamonds = seriesPath(48, (n) => {
    const row = Math.floor(n / 12)
    return `M${20 * (n % 12) + 10 * (row % 2)} ${26 * row + 5}l7 8l-7 8l-7-8Z`
  })
  return (
    <g>
      <WallBand fill={gold} />
      <Shape d={diamonds} fill={diamond} stroke={edge} sw={0.6} />
    </g>
  )
}
