import { useEffect, useRef, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Place } from '#core/ui/places.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { ClipButton } from '../controls/clip-button.tsx'
import { useDeviceButtons } from '../controls/device-buttons.ts'
import { callEngine } from '../door.ts'
import { openCallChannel } from '../view/call-place.ts'
import { ConnectionInfo } from './connection-info.tsx'
import { isBad } from './connection-texts.ts'
import './voice-panel.css'

/** The user's call, wherever in the program they are. */
export function VoicePanel() {
  const channelId = useCall((call) => call.channelId)
  const isRinging = useCall((call) => call.outgoingCall === call.channelId)
  return (
    channelId && (
      <section className="voice-panel" aria-label="Chamada">
        <div>
          <VoiceStatus />
          <IconButton
            icon="hangup"
            size={18}
            className="danger"
            label="Desconectar"
            onClick={() => void callEngine.leave()}
          />
        </div>
        <TalkHint />
        {isRinging && (
          <p className="voice-hint" role="status">
            Chamando…
          </p>
        )}
        <div>
          <button type="button" className="voice-where grow cut" onClick={openCallChannel}>
            <CallName channelId={channelId} />
          </button>
          <ClipButton compact />
          <Place name="callEffects" compact />
        </div>
        <DeviceSplits />
      </section>
    )
  )
}

const STATUS_TEXTS = {
  idle: 'Voz conectada',
  connecting: 'Conectando…',
  connected: 'Voz conectada',
  reconnecting: 'Reconectando…',
  failed: 'Falha na conexão',
}
const SHOW_AFTER_MS = 250
const HIDE_AFTER_MS = 200

/** How the call is; resting on it tells more. */
function VoiceStatus() {
  const status = useCall((call) => call.status)
  const hasTrouble = useCall((call) => isBad(call.quality))
  const isUpdating = useSession((s) => s.gateway === 'updating') && status !== 'failed'
  const [anchor, setAnchor] = useState<Element | null>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const soon = (next: Element | null) => {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setAnchor(next), next ? SHOW_AFTER_MS : HIDE_AFTER_MS)
  }
  return (
    <div
      className="voice-status grow"
      role="status"
      tabIndex={0}
      data-status={isUpdating ? 'updating' : status}
      data-trouble={hasTrouble || undefined}
      // A click leads nowhere, so one goes on writing.
      onMouseDown={(event) => event.preventDefault()}
      // Not when it enters: a dialog that closes under a resting pointer would bring this up over what it has opened.
      onPointerMove={({ currentTarget }) => soon(currentTarget)}
      onPointerLeave={() => soon(null)}
      onFocus={({ currentTarget }) => soon(currentTarget)}
      onBlur={() => soon(null)}
    >
      <Icon name="signal" size={17} />
      <span className="cut">{isUpdating ? 'Recebendo atualização…' : STATUS_TEXTS[status]}</span>
      {anchor && (
        <Popover
          anchor={anchor}
          side="top"
          className="connection-popover"
          label="Conexão"
          focus={false}
          onClose={() => setAnchor(null)}
        >
          <ConnectionInfo />
        </Popover>
      )}
    </div>
  )
}

function TalkHint() {
  const isPtt = useSession((s) => s.device?.audio.inputMode === 'ptt')
  const key = useSession(({ device }) => device && talkShortcuts(device.shortcuts)[0]?.label)
  const isConnected = useCall((call) => call.status === 'connected')
  const isTalking = useCall((call) => call.pttActive && !call.muted)
  if (!isPtt || !isConnected) return null
  return (
    <p className="voice-hint" data-on={isTalking || undefined}>
      {isTalking ? 'Transmitindo…' : `Segure ${key ?? '?'} para falar`}
    </p>
  )
}

function CallName({ channelId }: { channelId: string }) {
  const channel = useEntities((s) => s.channels[channelId]?.name)
  const partner = useEntities((s) => partnerOf(s, channelId))
  const serverId = useCall((call) => call.serverId)
  const server = useEntities((s) => s.servers[serverId ?? '']?.name)
  return serverId ? `${channel ?? ''} / ${server ?? ''}` : `Chamada com ${displayName(partner)}`
}

function DeviceSplits() {
  const devices = useDeviceButtons()
  return (
    <div>
      {devices.map(({ label, title, icon, on, disabled, press, menuTitle, openMenu }) => (
        <span key={label} className="voice-split" data-on={on || undefined}>
          <button type="button" title={title} disabled={disabled} onClick={press}>
            <Icon name={icon} size={18} />
            {label}
          </button>
          <button
            type="button"
            title={menuTitle}
            aria-label={menuTitle}
            aria-haspopup="menu"
            disabled={disabled}
            onClick={({ currentTarget }) => void openMenu(currentTarget)}
          >
            <Icon name="chevronDown" size={14} />
          </button>
        </span>
      ))}
    </div>
  )
}
