import type { ReactNode } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import { PARTY_GAMES, type PartyGame } from '#shared/party/games.ts'

const SOLID = { fill: 'currentColor', stroke: 'none' }

const squares = (count: number, draw: (x: number, y: number, at: number) => ReactNode) =>
  Array.from({ length: count * count }, (_, at) => draw(at % count, Math.floor(at / count), at))

const DRAWINGS: Record<PartyGame, ReactNode> = {
  mira: (
    <>
      <circle cx="32" cy="32" r="19" />
      <circle cx="32" cy="32" r="5" {...SOLID} />
      <path d="M32 5v14m0 26v14M5 32h14m26 0h14" />
    </>
  ),
  estante: (
    <>
      <rect x="8" y="7" width="48" height="50" rx="4" />
      <path d="M8 32h48" />
      <circle cx="42" cy="23" r="7" {...SOLID} />
      <path d="M15 14h5v17h-5zm7 4h5v13h-5zM14 55l8-16 8 16zm22-13h13v13H36z" {...SOLID} />
    </>
  ),
  batata: (
    <>
      <path
        d="M9 45c0-11 12-13 20-16s24-5 26 7-10 19-23 21S9 54 9 45z"
        fill="currentColor"
        fillOpacity=".3"
      />
      <path d="M22 45v.1M33 48v.1M42 39v.1M19 22c-5-5 5-8 0-13m13 11c-5-5 5-9 0-14m13 13c-5-5 5-7 0-12" />
    </>
  ),
  torre: (
    <>
      <path d="M23 58V23h18v35z" fill="currentColor" fillOpacity=".3" />
      <path d="M18 23h28M14 58h36M11 47h12m18-10h12M31 23V5" />
      <path d="m32 4 15 6-15 6z" {...SOLID} />
    </>
  ),
  crime: (
    <>
      <circle cx="27" cy="27" r="18" fill="currentColor" fillOpacity=".15" />
      <path d="M17 26a10 10 0 0 1 9-9" />
      <path d="m42 42 13 13" strokeWidth="9" />
    </>
  ),
  piso: squares(3, (x, y, at) => (
    <rect
      key={at}
      x={7 + x * 17.5}
      y={7 + y * 17.5}
      width="15"
      height="15"
      rx="3"
      {...SOLID}
      opacity={at % 2 ? 0.3 : 1}
    />
  )),
  bomba: (
    <>
      <circle cx="27" cy="39" r="19" {...SOLID} />
      <path d="m37 24 3-4" strokeWidth="10" strokeLinecap="square" />
      <path d="M42 17c2-5 6-6 9-5" />
      <path d="M55 3v4m6 4h-3m1 7-2-2M47 4l2 3" strokeWidth="3" />
    </>
  ),
  ponte: (
    <>
      <path d="M3 44h15v14H3zM46 6h15v14H46z" {...SOLID} />
      <path d="m20 50 22-5-20-20 22-11" strokeWidth="9" strokeDasharray="4.5 3" strokeLinecap="butt" />
      <path d="M9 35v.1M8 26v.1M13 18v.1M21 13v.1M30 9v.1" />
    </>
  ),
  bomber: (
    <>
      {squares(2, (x, y, at) => (
        <rect key={at} x={6 + x * 39} y={6 + y * 39} width="13" height="13" rx="3" {...SOLID} opacity=".4" />
      ))}
      <circle cx="32" cy="34" r="12" {...SOLID} />
      <path d="M34 22c0-5 2-7 6-7M5 33h9m36 0h9M32 52v7M29 4v7" />
    </>
  ),
  corre: (
    <>
      <circle cx="36" cy="11" r="7" {...SOLID} />
      <path d="m32 22-5 15 10 6-3 14M27 37l-5 11-10 2M19 27l5-5h8l5 8h8" strokeWidth="5" />
      <path d="M3 20h9M2 30h8m-6 9h10" strokeWidth="3" />
      <path d="M45 42h15v15H45zl15 15" strokeWidth="3" />
    </>
  ),
}

/** On a disc of the game's own colour. */
export function GameIcon({ g }: { g: PartyGame }) {
  return (
    <span
      className="party-game-icon"
      style={cssVars({ tone: `oklch(0.82 0.13 ${PARTY_GAMES.indexOf(g) * 67})` })}
    >
      <svg
        viewBox="0 0 64 64"
        fill="none"
        stroke="currentColor"
        strokeWidth="4.5"
        strokeLinecap="round"
        strokeLinejoin="round"
        aria-hidden="true"
      >
        {DRAWINGS[g]}
      </svg>
    </span>
  )
}
