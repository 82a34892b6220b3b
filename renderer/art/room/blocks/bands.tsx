import type { ReactNode, SVGProps } from 'react'
import { ROOM_SIZE } from '#shared/pet/room.ts'
import { Clip } from '../../kit/index.ts'

const { w, h, wall } = ROOM_SIZE

/** The whole wall of a room that was never expanded. */
export const WallBand = (paint: SVGProps<SVGRectElement>) => <rect width={w} height={wall} {...paint} />

export const FloorBand = (paint: SVGProps<SVGRectElement>) => (
  <rect y={wall} width={w} height={h - wall} {...paint} />
)

/** Keeps a floor or a wallpaper inside its band, so that patterns may run past the edges. */
export function BandClip({
  slot,
  uid,
  children,
}: {
  slot: 'piso' | 'papel'
  uid: string
  children: ReactNode
}) {
  return (
    <g className={slot === 'piso' ? 'room-floor' : 'room-wall'}>
      <Clip id={`${uid}-band`} shape={slot === 'piso' ? <FloorBand /> : <WallBand />}>
        {children}
      </Clip>
    </g>
  )
}
