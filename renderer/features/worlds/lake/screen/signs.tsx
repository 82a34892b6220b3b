import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { walkTo } from '#features/pet/world/index.ts'
import { clamp } from '#shared/numbers.ts'
import { distance } from '#shared/world/geometry.ts'
import { LAKE_EXIT, LAKE_GUIDE_POS } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS, type FishingSpot } from '#shared/world/lake/spots.ts'
import { SignPlace } from '../../screen/view/world-sign.tsx'
import { moveThere, useAnchor } from '../../screen/view/world-view.ts'
import type { ScreenPoint } from '../../stage/world-controller.ts'

/** Beyond it nobody reads a spot's sign. */
const READABLE = 340

const SpotName = ({ name, sign }: FishingSpot) => (
  <SignPlace at={sign} lift={2.1} when={({ me }) => !!me && distance(me, sign) < READABLE}>
    <span className="world-sign lake-spot-name">{name}</span>
  </SignPlace>
)

export const SpotNames = () => FISHING_SPOTS.map((spot) => <SpotName key={spot.id} {...spot} />)

/** So many world units over the ground in the picture: seen from straight above, pets are still drawn upright. */
export const placeAbove =
  (height: number) =>
  (element: HTMLElement, point: ScreenPoint): void =>
    moveThere(element, { ...point, y: point.y - height * point.scale })

/** For what lies on the ground, and so is larger the nearer it is; but it must stay large enough to be pressed. */
export function placeScaled(element: HTMLElement, point: ScreenPoint): void {
  moveThere(element, point)
  element.style.scale = clamp(point.scale / 40, 0.75, 2.2).toFixed(3)
}

/** Lies open on the lectern beside the stall. */
export function GuideBook({ onOpen }: { onOpen: () => void }) {
  const ref = useAnchor<HTMLDivElement>(() => ({ at: LAKE_GUIDE_POS, lift: 1.15 }), placeScaled)
  return (
    <div ref={ref} className="world-anchor">
      <button type="button" className="lake-guide" title="Guia dos peixes" onClick={onOpen}>
        <Icon name="book" size={22} />
      </button>
    </div>
  )
}

/** Over the trail to the field. `arm` lets also those through who stand on it. */
export const ExitSign = ({ arm }: { arm: () => void }) => (
  <SignPlace at={LAKE_EXIT} lift={1.6}>
    <Piece
      className="world-sign"
      // Like all that can be pressed in the valley.
      onWheel={(event) => event.stopPropagation()}
      onClick={() => {
        arm()
        walkTo(LAKE_EXIT)
      }}
    >
      <Icon name="chevronLeft" size={14} />
      Voltar ao campo
    </Piece>
  </SignPlace>
)
