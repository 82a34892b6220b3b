/*
 * Draws the foot of the sidebar for the signed-in user: the update bar, the place for the voice
 * panel, and a panel with the user's name, status and audio buttons. A status picked in the menu
 * goes through the shared `choices` to the server, whose answer becomes the session user. Menu and
 * panel both ask `choices` for the newest pick first and fall back to the known status, so they
 * agree with each other while a request is under way.
 */
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { setSessionUser } from '#core/session/own-user.ts'
import { useSession } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { wishes } from '#core/ui/controls/wishes.ts'
import { menuAbove } from '#core/ui/layers/open-menu.ts'
import { Place } from '#core/ui/places.tsx'
import { type ContextMenuItem, openModal } from '#core/ui/store.ts'
import { UpdateBar } from '#core/ui/layers/update-bar.tsx'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { AudioButton } from '#features/call/index.ts'
import type { User, UserStatus } from '#shared/protocol/records.ts'
import { useNewsDot } from '../news/news-dot.ts'
import './user-area.css'

export const PRESENCE_OPTIONS: readonly { id: UserStatus; label: string; hint?: string }[] = [
  { id: 'online', label: 'Online' },
  { id: 'idle', label: 'Ausente' },
  { id: 'dnd', label: 'Não perturbe', hint: 'Silencia notificações' },
  { id: 'invisible', label: 'Invisível', hint: 'Aparece offline para os outros' },
]

/**
 * One instance for the module, with one key: the menu reads it when it opens, the panel subscribes
 * to it.
 */
const choices = wishes<UserStatus>()
const MINE = 'status'

/**
 * The server answers with the whole user, and the session takes that over, not just the status
 * that was sent.
 */
const setMyStatus = (chosen: UserStatus) =>
  void choices.send(MINE, chosen, async (status) => setSessionUser(await api.patch('/users/@me', { status })))

/**
 * Built anew at each press of the chip, outside rendering, hence `newest` here and the hook
 * `useNewest` in the panel. A user record without a status counts as online.
 */
function statusMenu({ id, status = 'online' }: User): ContextMenuItem[] {
  const current = choices.newest(MINE) ?? status
  return [
    ...PRESENCE_OPTIONS.map((option) => ({
      label: option.label,
      hint: option.hint,
      dot: option.id === 'invisible' ? ('offline' as const) : option.id,
      checked: option.id === current,
      onClick: () => setMyStatus(option.id),
    })),
    { separator: true },
    {
      label: 'Editar perfil',
      icon: 'edit',
      onClick: () => void openModal({ kind: 'settings', tab: 'profile' }),
    },
    {
      label: 'Copiar ID do usuário',
      icon: 'copy',
      onClick: () => void copyText(id, 'ID do usuário copiado'),
    },
  ]
}

/** The bottom of the lists: news of the program, the call, and the user. */
export function UserArea() {
  const user = useSession((s) => s.user)
  // Without a user the update bar and the voice panel are left out as well.
  if (!user) return null
  return (
    <div className="user-area">
      <UpdateBar />
      <Place name="voicePanel" alone="painel da call" />
      <UserPanel user={user} />
    </div>
  )
}

function UserPanel({ user }: { user: User }) {
  const told = useUserStatus(user.id)
  const chosen = choices.useNewest(MINE)
  // Invisible is a choice, not a look: picking it shows the dot as offline, as in the menu.
  // Picking 'dnd' shows 'dnd', and without a pick the told status is shown.
  const status = chosen === 'invisible' ? 'offline' : (chosen ?? told)
  // An entry in `speaking` counts only while there is a call.
  const speaking = useCall((call) => Boolean(call.channelId && call.speaking[user.id]))
  const hasNews = useNewsDot((news) => news.on)
  const { text, emoji } = user.customStatus ?? {}
  return (
    <section className="user-panel" aria-label="Você">
      <button
        type="button"
        className="user-chip grow"
        title="Definir status"
        aria-haspopup="menu"
        onClick={({ currentTarget }) => menuAbove(currentTarget, statusMenu(user))}
      >
        <UserAvatar user={user} size={34} status={status} speaking={speaking} />
        <span className="grow">
          <b className="cut">{displayName(user)}</b>
          <small className="cut">{text ? `${emoji ?? ''} ${text}` : `@${user.username}`}</small>
        </span>
      </button>
      <AudioButton of="muted" title="Silenciar microfone" />
      <AudioButton of="deafened" />
      <IconButton
        icon="settings"
        label="Configurações (Ctrl+,)"
        data-news={hasNews || undefined}
        onClick={() => openModal({ kind: 'settings' })}
      />
    </section>
  )
}
