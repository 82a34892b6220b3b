/*
 * Hangs signs over the ladder up and the cart, and a label over the way down once its place is
 * known. The cart's sign decides by distance whether to open the panel or to walk the pet there,
 * while the ladder's sign hands over to the caller's onLeave.
 */
import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { CAVE_CART, CAVE_EXIT } from '#shared/world/cave/map.ts'
import { caveFloorRocks, caveRockPos } from '#shared/world/cave/rocks.ts'
import { distance } from '#shared/world/geometry.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { SignPlace } from '../../screen/view/world-sign.tsx'
import { useFarm } from '../../stores/farm.ts'
import { AREA, useCaveScene } from './scene.ts'
import { walkInCave } from './ways.ts'

/** Over the ladder it would lie on the pet that has just come. */
const BESIDE_THE_LADDER = { x: CAVE_EXIT.x - 30, y: CAVE_EXIT.y }
const CART_REACH = 40
/**
 * Has to stay below CART_REACH: a pet that was sent to this spot stands 26 away, within 40, so the
 * next click opens the panel. The click from afar only walks.
 */
const BESIDE_CART = 26

export const CART_SUB = 'Leva ao andar 1 e aos de 5 em 5 que você já alcançou'

function goToCart(): void {
  const me = walkerNow(AREA)
  if (me && distance(me, CAVE_CART) <= CART_REACH) useCaveScene.setState({ isCartOpen: true })
  else walkInCave({ x: CAVE_CART.x - BESIDE_CART, y: CAVE_CART.y })
}

/** On the cave's ways out: up, by cart, and down. */
export function CaveSigns({ onLeave }: { onLeave: () => void }) {
  const { floor, day } = useFarm(({ cv }) => cv)
  const ladder = useFarm(({ s }) => s?.cave.ladder ?? -1)
  // The ladder is kept as the id of the rock that hid it, so its place is looked up among the
  // rocks of this floor and day. Without a state the id is -1, as for a ladder not yet found.
  const down = caveRockPos(caveFloorRocks(floor, day), ladder)
  return (
    <>
      <SignPlace at={BESIDE_THE_LADDER} lift={0.9}>
        <Piece className="world-sign" title="Subir a escada e voltar à Vila" onClick={onLeave}>
          <Icon name="chevronDown" size={14} className="cave-up" />
          Voltar à Vila
        </Piece>
      </SignPlace>
      <SignPlace at={CAVE_CART} lift={1.9}>
        <Piece
          className="world-sign"
          title={`Carrinho: ${CART_SUB[0].toLowerCase()}${CART_SUB.slice(1)}`}
          onClick={goToCart}
        >
          Carrinho
        </Piece>
      </SignPlace>
      {down && (
        <SignPlace key={`${floor}`} at={down} lift={1.4}>
          <span className="world-sign cave-way-down">Passe por cima para descer ({floor + 1})</span>
        </SignPlace>
      )}
    </>
  )
}
