import { type ReactNode, useMemo, useState } from 'react'
import { buildPermissionInput, myChannelPermissions, permissionAllows } from '#core/entities/permissions.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { type EntityState, useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { matcher } from '#core/text/search.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { SearchBox, Spinner, TextInput } from '#core/ui/controls/controls.tsx'
import type { DialogProps } from '#core/ui/dialogs/dialog-props.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { showToast } from '#core/ui/store.ts'
import { useBlobAddress } from '#core/ui/loading/use-blob-address.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { sendMessage } from '#features/chat/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { User } from '#shared/protocol/records.ts'
import { byPosition } from '#core/entities/channel-order.ts'
import { rowKeys } from '../frame/row-keys.ts'
import './share-to-chat.css'

const CAPTION_MAX = 500
/** More rows than anybody reads only make typing slow. */
const SHOWN_MAX = 200
const NEEDED = PERMISSIONS.VIEW_CHANNEL | PERMISSIONS.SEND_MESSAGES | PERMISSIONS.ATTACH_FILES

interface ShareTarget {
  id: string
  label: string
  sub: string
  dmUser?: User
}

/** Conversations first, then the text channels in which the user may post a picture. */
function shareTargets(entities: EntityState, dmOrder: readonly string[]): ShareTarget[] {
  const { serverOrder, servers, serverChannels, channels } = entities
  const conversations = dmOrder.flatMap((id) => {
    const dmUser = partnerOf(entities, id)
    return dmUser ? { id, label: displayName(dmUser), sub: 'Mensagem privada', dmUser } : []
  })
  const places = serverOrder.flatMap((serverId) => {
    const server = servers[serverId]
    if (!server) return []
    // Once for each server: there may be thousands of channels.
    const input = buildPermissionInput(server, myId() ?? '', server.myRoleIds)
    return (serverChannels[serverId] ?? [])
      .map((id) => channels[id]!)
      .filter(({ id, type }) => type === 'text' && permissionAllows(myChannelPermissions(id, input), NEEDED))
      .sort(byPosition)
      .map(({ id, name }) => ({ id, label: `#${name}`, sub: server.name }))
  })
  return [...conversations, ...places]
}

/** Posts a picture that is drawn on the spot into a conversation of the user's choice. */
export function ShareToChatDialog({ title, file: produce, caption = '' }: DialogProps['shareCard']) {
  const close = useCloseDialog()
  const { value: file, error } = useLoad(produce, [])
  const [text, setText] = useState(caption)
  const [query, setQuery] = useState('')

  const send = ({ id, label }: ShareTarget, file: File) => {
    if (!sendMessage(id, text.trim(), [file])) return
    showToast(`Compartilhado em ${label}`, 'success')
    close()
  }
  return (
    <Modal title={title} className="share-to-chat">
      <div className="share-preview">
        {error ? (
          <p className="error" role="alert">
            Não deu para gerar a imagem
          </p>
        ) : file ? (
          <Preview file={file} />
        ) : (
          <Spinner large />
        )}
      </div>
      <div className="share-form">
        <TextInput
          placeholder="Escreva algo (opcional)"
          aria-label="Legenda"
          maxLength={CAPTION_MAX}
          value={text}
          onChange={(event) => setText(event.currentTarget.value)}
        />
        <SearchBox
          autoFocus
          placeholder="Buscar conversa ou canal"
          value={query}
          onChange={(event) => setQuery(event.currentTarget.value)}
        />
        <Targets query={query} onChoose={file && ((target) => send(target, file))} />
      </div>
    </Modal>
  )
}

interface TargetsProps {
  query: string
  /** Absent while there is nothing to send. */
  onChoose?: (target: ShareTarget) => void
}

function Targets({ query, onChoose }: TargetsProps) {
  // One click sends: a message that comes meanwhile must not put somebody else under the pointer.
  const [dmOrder] = useState(() => useEntities.getState().dmOrder)
  const { serverOrder, servers, channels, users } = useEntities((s) => ({
    serverOrder: s.serverOrder,
    servers: s.servers,
    channels: s.channels,
    users: s.users,
  }))
  const targets = useMemo(
    () => shareTargets(useEntities.getState(), dmOrder),
    // eslint-disable-next-line react/exhaustive-deps -- read from the store, which holds what is watched here
    [dmOrder, serverOrder, servers, channels, users],
  )
  const fits = matcher(query)
  const found = targets.filter(({ label, sub }) => fits(label, sub))
  if (found.length === 0) return <p className="muted">Nada encontrado.</p>
  return (
    <div className="share-targets" onKeyDown={rowKeys}>
      {found.slice(0, SHOWN_MAX).map((target) => (
        <Target key={target.id} target={target} disabled={!onChoose} onClick={() => onChoose?.(target)}>
          {target.dmUser ? <UserAvatar user={target.dmUser} size={28} /> : <Icon name="hash" />}
        </Target>
      ))}
      {found.length > SHOWN_MAX && <p className="muted small">Busque pelo nome para ver os outros.</p>}
    </div>
  )
}

interface TargetProps {
  target: ShareTarget
  disabled: boolean
  onClick: () => void
  children: ReactNode
}

const Target = ({ target: { label, sub }, disabled, onClick, children }: TargetProps) => (
  <button type="button" disabled={disabled} onClick={onClick}>
    {children}
    <span className="grow">
      <b className="cut">{label}</b>
      <small className="cut">{sub}</small>
    </span>
    <Icon name="send" size={18} />
  </button>
)

function Preview({ file }: { file: File }) {
  return <img ref={useBlobAddress(file)} alt="Prévia do cartão" />
}
