import type { RoomSlot } from '#shared/pet/furniture/slots.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { RoomItemArt, type RoomItemArtProps } from './item-art.tsx'

export const THUMB_VIEWBOX: Record<RoomSlot, string> = {
  tapete: '52 116 136 34',
  assento: '0 62 100 84',
  mesa: '84 104 72 42',
  canto: '182 58 58 88',
  parede: '28 8 64 64',
  janela: '140 6 78 66',
  teto: '84 0 72 48',
  piso: '60 104 120 46',
  papel: '60 14 120 80',
}

const FILL_VIEWBOX: Partial<Record<RoomSlot, string>> = { piso: '84 106 72 44', papel: '84 16 72 72' }

/** Crowns and caps stand out of their slot's frame: this share of the square's side still shows around it. */
const OVERHANG = 0.1

interface FurnitureThumbProps extends RoomItemArtProps {
  /** The side of its square, in pixels. */
  size?: number
  /** Covers its container instead: for swatches of floors and wallpapers. */
  fill?: boolean
  late?: boolean
}

/** One item alone, for shops, shelves and lists. */
export function FurnitureThumb(props: FurnitureThumbProps) {
  const { slot, item, variant, tint, size = 64, fill = false, late } = props
  const cover = slot === 'piso' || slot === 'papel'
  return (
    <ArtSvg
      className={fill ? 'furniture-thumb fill' : cover ? 'furniture-thumb cover' : 'furniture-thumb'}
      pace={15}
      late={late}
      viewBox={(fill && FILL_VIEWBOX[slot]) || THUMB_VIEWBOX[slot]}
      width={fill ? undefined : size}
      height={fill ? undefined : size}
      style={fill || cover ? undefined : { overflowClipMargin: `${Math.round(OVERHANG * size)}px` }}
      preserveAspectRatio={fill || cover ? 'xMidYMid slice' : 'xMidYMid meet'}
    >
      <RoomItemArt slot={slot} item={item} variant={variant} tint={fill ? undefined : tint} />
    </ArtSvg>
  )
}
