import { path, polar, type Point } from '#art/kit/paths.ts'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { At, Dot, Line, Shape } from '#art/kit/shapes.tsx'

const CROWN: readonly Point[] = [
  [3, 15],
  [1, 5],
  [8, 9],
  [11, 3.5],
  [14.5, 8],
  [16, 2.5],
  [17.5, 8],
  [21, 3.5],
  [24, 9],
  [31, 5],
  [29, 15],
]

export function LobbyCrownIcon() {
  return (
    <ArtSvg className="lobby-crown" viewBox="0 0 32 20">
      <Shape d={CROWN} fill="#ffd04a" stroke="#8a5a08" sw={1} />
      <Shape d="M3 15h26v4H3z" fill="#f0a824" stroke="#8a5a08" sw={1} />
      <Dot x={16} y={2.4} r={2} fill="#fffaf0" />
    </ArtSvg>
  )
}

export function LobbyGemIcon() {
  return (
    <ArtSvg className="lobby-gem" viewBox="-16 -13 32 28">
      <At scale={0.55}>
        <use href="#apx-gem" />
      </At>
    </ArtSvg>
  )
}

/** Two persons, one behind the other, in the colour of the text. */
export function LobbyPlayersIcon() {
  return (
    <svg
      width={15}
      height={15}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={2.2}
      strokeLinecap="round"
      aria-hidden="true"
    >
      <circle cx={9} cy={8} r={4} />
      <path d="M2 20c0-4 3-6.5 7-6.5s7 2.5 7 6.5M15.5 4.3a4 4 0 0 1 0 7.4M18 14.2c2.5.8 4 2.9 4 5.8" />
    </svg>
  )
}

const quarter = (from: number) => {
  const [x1, y1] = polar(5.4, from - 22, 6.5, 6.5)
  const [x2, y2] = polar(5.4, from + 22, 6.5, 6.5)
  return path`M6.5 6.5L${x1} ${y1}A5.4 5.4 0 0 1 ${x2} ${y2}Z`
}

export function TickerWheelIcon() {
  return (
    <svg width={13} height={13} viewBox="0 0 13 13" aria-hidden="true">
      <Dot x={6.5} y={6.5} r={5.8} fill="#1b1216" stroke="#ffd04a" sw={1.2} />
      <path d={[0, 90, 180, 270].map(quarter).join('')} fill="#e0303f" />
      <Dot x={6.5} y={6.5} r={1.8} fill="#ffd04a" />
    </svg>
  )
}

const HORSESHOE = 'M3.2 11.3C1.2 8.5 1 2 6.5 2s5.3 6.5 3.3 9.3'

export function TickerHorseshoeIcon() {
  return (
    <svg width={13} height={13} viewBox="0 0 13 13" aria-hidden="true">
      <Line d={HORSESHOE} stroke="#6b3d10" sw={3.6} />
      <Line d={HORSESHOE} stroke="#ffd04a" sw={2} />
    </svg>
  )
}
