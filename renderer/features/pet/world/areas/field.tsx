import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import type { SceneProps } from '../../state/later-rooms.ts'
import { BackToRoomHeader } from '../countryside/back-header.tsx'
import { CampoBackdrop } from '../countryside/backdrop.tsx'
import { CampoForeground } from '../countryside/foreground.tsx'
import { CampoNightLights } from '../countryside/night-lights.tsx'
import { CampoScenery } from '../countryside/scenery.tsx'
import { AreaScene } from '../scene/area-scene.tsx'

export function Screen({ onBack, ...props }: SceneProps) {
  return (
    <AreaScene
      {...props}
      area="campo"
      backdrop={<CampoBackdrop />}
      scenery={<CampoScenery />}
      foreground={<CampoForeground />}
      lights={<CampoNightLights />}
      hud={<BackToRoomHeader pet={props.pet} onBack={onBack} />}
    />
  )
}

export const map = () => FLAT_AREAS.campo
