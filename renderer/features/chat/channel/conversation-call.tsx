import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Place } from '#core/ui/places.tsx'
import { startCall } from '#features/call/index.ts'

/** The call of a conversation, above its messages while somebody is in it. */
export function ConversationCall({ channelId }: { channelId: string }) {
  const isSmall = useCall((s) => s.smallCall === channelId)
  const isHere = useCall((s) => s.channelId === channelId)
  const isRinging = useCall((s) => s.outgoingCall === channelId)
  const hasPeople = useEntities((s) =>
    Object.values(s.voiceStates).some((state) => state.channelId === channelId),
  )
  if (!isHere && !hasPeople) return null

  const sizeLabel = isSmall ? 'Mostrar a chamada' : 'Minimizar a chamada e mostrar o chat'
  const sizeButton = (
    <IconButton
      icon={isSmall ? 'chevronDown' : 'chevronUp'}
      label={sizeLabel}
      aria-expanded={!isSmall}
      onClick={() => useCall.setState({ smallCall: isSmall ? null : channelId })}
    />
  )
  if (isSmall) {
    return (
      <section className="conversation-call" data-small="true" aria-label="Chamada">
        <Icon name="phone" size={18} />
        <b className="grow">{isHere ? 'Chamada em andamento' : 'Chamada ativa nesta conversa'}</b>
        {isHere && <Place name="callControls" alone="botões da call" compact />}
        {sizeButton}
      </section>
    )
  }
  return (
    <section className="conversation-call" aria-label="Chamada">
      <div className="conversation-call-tools">
        <Place name="musicButton" channelId={channelId} />
        {sizeButton}
      </div>
      <Place name="callGrid" alone="call" channelId={channelId} />
      {isRinging && <p role="status">Chamando…</p>}
      {isHere ? (
        <Place name="callControls" alone="botões da call" />
      ) : (
        <BusyButton onClick={() => startCall(channelId, false)}>
          <Icon name="phone" size={18} /> Entrar na chamada
        </BusyButton>
      )}
    </section>
  )
}
