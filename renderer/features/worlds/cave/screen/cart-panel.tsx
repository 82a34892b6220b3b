/*
 * Turns the deepest floor the farm's state knows into buttons for the cart's stops, and a click on
 * one into a trip. Whether it shows is kept in the cave's scene store, so closing it only flips a
 * flag there.
 */
import { cartFloors } from '#shared/world/cave/map.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { useFarm } from '../../stores/farm.ts'
import { CART_SUB } from './cave-signs.tsx'
import { useCaveScene } from './scene.ts'
import { travel } from './travel.ts'

const close = () => useCaveScene.setState({ isCartOpen: false })

export function CartPanel() {
  const deep = useFarm(({ s }) => s?.cave.deep ?? 0)
  const here = useFarm(({ cv }) => cv.floor)
  return (
    <FarmSheet title="Carrinho" sub={CART_SUB} mood="cave" size="sm" onClose={close}>
      <div className="cave-stops">
        {cartFloors(deep).map((floor) => (
          <button
            key={floor}
            type="button"
            className={floor === here ? 'btn' : 'btn secondary'}
            aria-current={floor === here || undefined}
            onClick={() => {
              // Closes without waiting for the trip, which fades the picture, asks the server and
              // shows a refusal by itself.
              close()
              void travel(floor)
            }}
          >
            Andar {floor}
          </button>
        ))}
      </div>
    </FarmSheet>
  )
}
