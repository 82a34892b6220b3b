import { useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { usePerson } from '#core/people/person.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { Popover } from '#core/ui/layers/popover.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { callEngine } from '#features/call/index.ts'
import { deadlineNow } from '#features/pet/index.ts'
import { parseUrl } from '#shared/links.ts'
import './live-badge.css'

interface StreamPlace {
  userId: string
  channelId: string
  serverId?: string
}

/** Shows the channel, joins its call if need be, and opens the stream. */
export async function joinAndWatch({ userId, channelId, serverId }: StreamPlace): Promise<void> {
  showChannel(channelId, serverId)
  const isHere = () => useCall.getState().channelId === channelId
  if (!isHere()) await callEngine.join(channelId, serverId)
  if (isHere() && useCall.getState().status !== 'failed') await callEngine.watchScreen(userId, true)
}

/** A click shows how the stream looks, two go there. */
export function LiveBadge(place: StreamPlace) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const close = () => setAnchor(null)
  return (
    <>
      <button
        type="button"
        className="live-badge"
        title="Ver prévia da transmissão (dois cliques entram na transmissão)"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
        onDoubleClick={() => {
          close()
          void joinAndWatch(place)
        }}
      >
        AO VIVO
      </button>
      {anchor && <StreamPreview {...place} anchor={anchor} onClose={close} />}
    </>
  )
}

export function previewAge(at: string, now: number): string {
  const minutes = Math.max(0, Math.round((now - new Date(at).getTime()) / 60_000))
  return minutes === 0 ? 'agora há pouco' : `${minutes} min atrás`
}

/** The picture comes from the streamer, who could name any address: only one on our own server counts. */
async function pictureAt(image: string, signal: AbortSignal): Promise<string | null> {
  if (image.startsWith('data:image/jpeg;base64,')) return image
  const address = parseUrl(image.startsWith('/') ? api.baseUrl + image : image)?.href
  if (!address?.startsWith(`${api.baseUrl}/`)) return null
  if (!address.startsWith(api.url('/'))) return address
  // These want the credential.
  const picture = URL.createObjectURL(await api.blob(address.slice(api.url('').length), signal))
  signal.addEventListener('abort', () => URL.revokeObjectURL(picture))
  return picture
}

async function loadPreview(userId: string, signal: AbortSignal) {
  const { image = '', ...preview } = await api.get(`/voice/streams/${userId}/preview`, signal)
  return { ...preview, picture: await pictureAt(image, signal) }
}

function StreamPreview({
  anchor,
  onClose,
  ...place
}: StreamPlace & { anchor: Element; onClose: () => void }) {
  const { userId, serverId } = place
  const { name } = usePerson(userId, serverId)
  const { value: preview, error } = useLoad((signal) => loadPreview(userId, signal), [userId])
  const hasEnded = error !== null
  const watch = () => {
    onClose()
    void joinAndWatch({ ...place, channelId: preview?.channelId ?? place.channelId })
  }
  return (
    <Popover
      anchor={anchor}
      side="right"
      className="stream-preview"
      label="Prévia da transmissão"
      onClose={onClose}
    >
      <header>
        <span className="live-badge">AO VIVO</span>
        <b className="cut">{name}</b>
      </header>
      {preview?.picture ? (
        <img src={preview.picture} alt="Prévia da transmissão" />
      ) : (
        <p className="stream-preview-empty">
          {hasEnded ? 'A transmissão acabou.' : preview ? 'Prévia ainda não disponível.' : 'Carregando…'}
        </p>
      )}
      {preview?.at && (
        <p className="muted small">Prévia de baixa qualidade, de {previewAge(preview.at, deadlineNow())}.</p>
      )}
      <button type="button" className="btn wide" disabled={hasEnded} onClick={watch}>
        <Icon name="eye" size={18} />
        Assistir transmissão
      </button>
    </Popover>
  )
}
