import { useFarmScene } from '../screen/scene.ts'
import './farm-signs.css'

/** While the pet sleeps. */
export const SleepersNight = () =>
  useFarmScene(({ isSleeping }) => isSleeping) && (
    <p className="farm-sleep" role="status">
      Zzz…
    </p>
  )
