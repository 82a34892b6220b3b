import { createPortal } from 'react-dom'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/avatar.tsx'
import { Icon, type IconName } from '#core/ui/icon.tsx'
import { layerRoot } from '#core/ui/layer-root.ts'
import { useUi } from '#core/ui/store.ts'
import { callEngine } from '../door.ts'
import './incoming-call.css'

/** A ringing call. It floats over everything but takes no focus: the user may be writing. */
export function IncomingCallDialog() {
  const ring = useCall((call) => call.incomingCall)
  if (!ring) return null
  const { channelId, caller, video } = ring
  const dismiss = () => useCall.getState().set({ incomingCall: null })
  const decline = () => {
    dismiss()
    api.post('/voice/ring/decline', { channelId }).catch(() => {})
  }
  const answer = (withVideo: boolean) => {
    dismiss()
    useUi.getState().navigate({ kind: 'dm', channelId })
    void callEngine.join(channelId, null, { video: withVideo })
  }
  return createPortal(
    <div className="incoming-call" role="alertdialog" aria-label="Chamada recebida">
      <UserAvatar user={caller} size={72} speaking />
      <b className="cut">{displayName(caller)}</b>
      <p className="muted">{video ? 'Chamada de vídeo recebida…' : 'Chamada de voz recebida…'}</p>
      <div>
        <RingButton icon="hangup" label="Recusar" refuses onClick={decline} />
        <RingButton icon="phone" label="Atender com voz" onClick={() => answer(false)} />
        <RingButton icon="video" label="Atender com vídeo" onClick={() => answer(true)} />
      </div>
    </div>,
    layerRoot(),
  )
}

interface RingButtonProps {
  icon: IconName
  label: string
  refuses?: boolean
  onClick: () => void
}

const RingButton = ({ icon, label, refuses, onClick }: RingButtonProps) => (
  <button type="button" data-refuses={refuses} title={label} aria-label={label} onClick={onClick}>
    <Icon name={icon} size={24} />
  </button>
)
