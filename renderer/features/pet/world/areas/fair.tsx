import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import type { SceneProps } from '../../state/later-rooms.ts'
import { FairBackdrop } from '../../fair/backdrop/fair-backdrop.tsx'
import { FairGarlands, FairNightLights } from '../../fair/backdrop/garlands.tsx'
import { WorldChatBubbles } from '../chat/world-chat-bubbles.tsx'
import { WorldChat } from '../chat/world-chat.tsx'
import { BackToRoomHeader } from '../countryside/back-header.tsx'
import { AreaScene } from '../scene/area-scene.tsx'

export function Screen({ onBack, ...props }: SceneProps) {
  return (
    <AreaScene
      {...props}
      area="feira"
      backdrop={<FairBackdrop />}
      foreground={<FairGarlands />}
      lights={<FairNightLights />}
      chatOf={(userId) => <WorldChatBubbles userId={userId} />}
      hud={
        <>
          <WorldChat live={props.variant === 'panel'} />
          <BackToRoomHeader pet={props.pet} onBack={onBack} />
        </>
      }
    />
  )
}

export const map = () => FLAT_AREAS.feira
