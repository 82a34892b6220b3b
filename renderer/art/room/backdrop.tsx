import type { ReactNode } from 'react'
import { ROOM_SIZE } from '#shared/pet/room.ts'
import { At, Linear } from '../kit/index.ts'

/** What the wall shells refer to. */
export function SceneDefs({ uid }: { uid: string }) {
  return (
    <defs>
      <Linear id={`sky${uid}`} stops={['#bae6fd', '#ecfeff']} />
      <filter
        id={`glow${uid}`}
        x="-20%"
        y="-200%"
        width="140%"
        height="500%"
        colorInterpolationFilters="sRGB"
      >
        <feGaussianBlur stdDeviation={2} result="blurred" />
        <feMerge>
          <feMergeNode in="blurred" />
          <feMergeNode in="SourceGraphic" />
        </feMerge>
      </filter>
    </defs>
  )
}

/** Widens a wall to an expanded room's; its height stays. */
export function WallStretch({ w, children }: { w: number; children: ReactNode }) {
  return w > ROOM_SIZE.w ? <At scale={[w / ROOM_SIZE.w, 1]}>{children}</At> : children
}

/** A little more than the room needs, so that no edge shows. */
const FLOOR_OVERFILL = 1.02

/** Enlarges a floor evenly, about the middle of the wall line. */
export function FloorStretch({ w, h, children }: { w: number; h: number; children: ReactNode }) {
  const { w: firstWidth, h: firstHeight, wall } = ROOM_SIZE
  if (w <= firstWidth && h <= firstHeight) return children
  const scale = Math.max(w / firstWidth, (h - wall) / (firstHeight - wall)) * FLOOR_OVERFILL
  return (
    <g
      transform={`translate(${w / 2} ${wall}) scale(${+scale.toFixed(4)}) translate(${-firstWidth / 2} ${-wall})`}
    >
      {children}
    </g>
  )
}
