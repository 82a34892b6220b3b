import { Slider } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { PetHome } from '#shared/pet/records.ts'
import { DEFAULT_ROOM_CAMERA } from '#shared/pet/room.ts'
import { saveRoomView, setViewDraft, useRoomViewDraft } from './camera.ts'
import './controls.css'

const LOCK = {
  locked: {
    icon: 'lock',
    label: 'Destrancar câmera',
    title: 'Câmera trancada: o cômodo fica fixo e visitas não podem arrastar. Clique para destrancar.',
  },
  open: {
    icon: 'unlock',
    label: 'Trancar câmera',
    title:
      'Câmera destrancada: você e as visitas podem arrastar para ver o restante do cômodo. Clique para trancar.',
  },
} as const

function saveDraft(): void {
  const { draft } = useRoomViewDraft.getState()
  if (draft) void saveRoomView(draft)
}

export function RoomCameraControls({ home }: { home: PetHome }) {
  const camera = useRoomViewDraft(({ draft }) => draft) ?? home.view
  const { z, x, locked } = camera
  return (
    <div
      className="room-controls room-camera"
      role="group"
      aria-label="Controles da câmera do cômodo"
      onPointerDown={(event) => event.stopPropagation()}
    >
      <div
        className="room-zoom"
        role="group"
        aria-label="Zoom do cômodo"
        title="Zoom do cômodo (é o que as visitas veem). Arraste o cômodo para escolher o lado."
        onPointerUp={saveDraft}
        onKeyUp={saveDraft}
      >
        <Icon name="minus" size={14} />
        <Slider
          label="Zoom do cômodo"
          {...{ min: 0, max: 1, step: 0.05, value: z }}
          onChange={(zoom) => setViewDraft({ ...camera, z: zoom })}
        />
        <Icon name="plus" size={14} />
      </div>
      <IconButton
        icon="maximize"
        size={17}
        label="Voltar ao enquadramento padrão"
        title="Voltar ao enquadramento padrão (cômodo inteiro)"
        disabled={z <= 0.001 && Math.abs(x - DEFAULT_ROOM_CAMERA.x) <= 0.01}
        onClick={() => void saveRoomView({ ...DEFAULT_ROOM_CAMERA, locked })}
      />
      <IconButton
        {...LOCK[locked ? 'locked' : 'open']}
        size={17}
        on={locked}
        onClick={() => void saveRoomView({ ...camera, locked: !locked })}
      />
    </div>
  )
}
