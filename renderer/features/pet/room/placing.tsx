import type { ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { LuxuryThroneFront } from '#art/room/items/seats/luxury/trono-luxo.tsx'
import { roomItemTransform } from '#art/room/model.ts'
import { findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { findThrone } from '#shared/pet/house.ts'
import type { PetHome } from '#shared/pet/records.ts'
import { ROOM_SIZE, type RoomCamera, roomViewport } from '#shared/pet/room.ts'

/** In the room's units, on a throne of scale 1; `sink` is in percent of the frame's height. */
const SEAT = { height: 27, petSize: 66, sink: 3 }

/** Where the others stand beside a throne, in percent of the base band. */
export const BESIDE_THRONE = [24, 76, 10, 90]

/**
 * Pets stand in the middle band of a room, however far it was expanded. `x` turns a percent of that band into one
 * of the frame, and `k` scales their sizes.
 */
export function roomViewTransform(home: Pick<PetHome, 'size'>, view?: RoomCamera) {
  const { x, w, W } = roomViewport(home.size, view)
  const bandStart = (W - ROOM_SIZE.w) / 2
  return {
    x: (percent: number) => ((bandStart + (percent / 100) * ROOM_SIZE.w - x) / w) * 100,
    k: ROOM_SIZE.w / w,
  }
}

/** For `--tag`: the widest that the names of pets at these places may be before one covers the next. */
export function tagWidth(places: number[]): string {
  const inOrder = places.toSorted((a, b) => a - b)
  return `${Math.min(100, ...inOrder.slice(1).map((place, at) => place - inOrder[at])) - 1}cqw`
}

export interface ThroneSeat {
  /** Both in percent of the frame. */
  x: number
  bottom: number
  size: number
  /** The armrests, to be drawn over the pet. */
  front: ReactNode
}

export function throneSeatLayout(
  home: Pick<PetHome, 'size' | 'placed'>,
  view: RoomCamera | undefined,
  frameWidth: number,
): ThroneSeat | null {
  const throne = findThrone(home)
  const variant = throne && findFurnitureVariant(throne.item, throne.variant)
  if (!throne || !variant || !frameWidth) return null
  const { x, y, w, h } = roomViewport(home.size, view)
  const scale = throne.s ?? 1
  return {
    x: ((throne.x - x) / w) * 100,
    bottom: ((y + h - (throne.y - SEAT.height * scale)) / h) * 100 - SEAT.sink,
    size: Math.round((SEAT.petSize * scale * frameWidth) / w),
    front: (
      <ArtSvg
        className="pet-throne-front"
        pace={15}
        viewBox={`${x} ${y} ${w} ${h}`}
        preserveAspectRatio="xMidYMax slice"
      >
        <g transform={roomItemTransform(throne)}>
          <LuxuryThroneFront c={variant.c} />
        </g>
      </ArtSvg>
    ),
  }
}
