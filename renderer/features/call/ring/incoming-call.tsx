import { type RefObject, useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { type CallRing, useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { callEngine } from '../door.ts'
import { freeTalkKey } from '../start-call.ts'
import './incoming-call.css'

export function IncomingCallDialog() {
  const ring = useCall((call) => call.incomingCall)
  return ring && <RingingCall key={ring.channelId} {...ring} />
}

/** It floats over everything but takes no focus: the user may be writing. */
function RingingCall({ channelId, caller, video }: CallRing) {
  const box = useRef<HTMLDivElement>(null)
  useTabStop(box)
  const dismiss = () => useCall.getState().set({ incomingCall: null })
  const decline = () => {
    dismiss()
    api.post('/voice/ring/decline', { channelId }).catch(() => {})
  }
  const answer = (withVideo: boolean) => {
    dismiss()
    showChannel(channelId, null)
    freeTalkKey()
    void callEngine.join(channelId, null, { video: withVideo })
  }
  return createPortal(
    <div ref={box} className="incoming-call" role="alertdialog" aria-label="Chamada recebida">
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

/** The first Tab leads to its buttons wherever the keyboard is, also from inside a dialog, and past them back there. */
function useTabStop(box: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const buttons = [...box.current!.querySelectorAll('button')]
    let from: Element | null = null
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Tab' || event.defaultPrevented) return
      const focus = document.activeElement
      const at = buttons.indexOf(focus as HTMLButtonElement)
      if (at < 0 && from) return
      if (at < 0) from = focus
      const next = at < 0 ? buttons[0] : (buttons[at + (event.shiftKey ? -1 : 1)] ?? from)
      event.preventDefault()
      if (next instanceof HTMLElement) next.focus()
    }
    // Before an open dialog, which keeps the keyboard inside.
    document.body.addEventListener('keydown', onKeyDown)
    return () => {
      document.body.removeEventListener('keydown', onKeyDown)
      if (from instanceof HTMLElement && buttons.includes(document.activeElement as HTMLButtonElement))
        from.focus()
    }
  }, [box])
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
