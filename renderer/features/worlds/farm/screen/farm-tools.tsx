import { FarmToolbar } from '../../hud/tool-bar.tsx'
import { useFarm } from '../../stores/farm.ts'

/** What the user works with on their farm. */
export function FarmTools() {
  const isVisiting = useFarm(({ vis }) => vis !== null)
  return !isVisiting && <FarmToolbar />
}
