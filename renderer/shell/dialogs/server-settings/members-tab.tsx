import { type FormEvent, useEffect, useState } from 'react'
import { loadMembers } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { matcher } from '#core/text/search.ts'
import { BusyButton, Field, SearchBox, TextInput } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { LongList } from '#core/ui/controls/long-list.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { PersonRow } from '#core/ui/people/person-row.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import type { Member } from '#shared/protocol/records.ts'
import { memberMenuItems } from '../member-menu.ts'
import { useMembers } from '../use-members.ts'

export function MembersTab({ serverId }: { serverId: string }) {
  const members = useMembers(serverId)
  // Whoever administers gets a fresh list; where that fails, the known one will do.
  useEffect(() => void loadMembers(serverId, true).catch(() => {}), [serverId])
  const ownerId = useEntities((s) => s.servers[serverId]!.ownerId)
  const [text, setText] = useState('')
  const [heir, setHeir] = useState<Member | null>(null)
  const fits = matcher(text)
  const matches = ({ user, nickname }: Member) => fits(displayName(user, nickname), user.username)
  return (
    <>
      <SearchBox
        placeholder="Buscar membros"
        value={text}
        onChange={(event) => setText(event.currentTarget.value)}
      />
      {/* The password typed for one person must not serve for another. */}
      {heir && (
        <TransferForm key={heir.user.id} serverId={serverId} heir={heir} onDone={() => setHeir(null)} />
      )}
      <Loaded from={members}>
        {(list) => (
          <div className="members-tab-list">
            {!list.some(matches) && <p className="muted">Ninguém com esse nome.</p>}
            <LongList items={list.filter(matches)} rowHeight={56}>
              {(member) => (
                <MemberRow
                  key={member.user.id}
                  serverId={serverId}
                  member={member}
                  isOwner={member.user.id === ownerId}
                  onTransfer={ownerId === myId() ? () => setHeir(member) : undefined}
                />
              )}
            </LongList>
          </div>
        )}
      </Loaded>
    </>
  )
}

interface MemberRowProps {
  serverId: string
  member: Member
  isOwner: boolean
  onTransfer?: () => void
}

function MemberRow({ serverId, member, isOwner, onTransfer }: MemberRowProps) {
  const user = useEntities((s) => s.users[member.user.id] ?? member.user)
  const roles = useEntities((s) => s.servers[serverId]?.roles ?? [])
  const names = member.roleIds.flatMap((id) => roles.find((role) => role.id === id)?.name ?? [])
  return (
    <PersonRow
      user={user}
      nickname={member.nickname}
      size={32}
      mark={isOwner && <Icon name="crown" size={13} aria-hidden={false} aria-label="Dono(a) do servidor" />}
      detail={`@${user.username} · ${names.join(', ') || 'sem cargos'}`}
    >
      {onTransfer && !isOwner && (
        <button type="button" className="btn sm ghost" onClick={onTransfer}>
          Transferir propriedade
        </button>
      )}
      <IconButton
        icon="more"
        label="Mais"
        onClick={(event) => menuAt(event, memberMenuItems(serverId, member))}
      />
    </PersonRow>
  )
}

function TransferForm({ serverId, heir, onDone }: { serverId: string; heir: Member; onDone: () => void }) {
  const [password, setPassword] = useState('')
  const { busy, submit } = useSubmit()
  const transfer = (event: FormEvent) => {
    event.preventDefault()
    if (!password) return
    void submit(async () => {
      try {
        await api.post(`/servers/${serverId}/transfer`, { userId: heir.user.id, password })
        showToast('Propriedade transferida', 'success')
        onDone()
      } catch (error) {
        reportError(error)
      }
    })
  }
  return (
    <form className="card transfer-form" onSubmit={transfer}>
      <p className="server-note">
        Transferir a propriedade para <b>{displayName(heir.user)}</b>? Você deixará de ser o proprietário.
      </p>
      <Field label="Confirme sua senha">
        <TextInput
          autoFocus
          type="password"
          autoComplete="current-password"
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
      </Field>
      <div className="server-buttons">
        <button type="button" className="btn ghost" onClick={onDone}>
          Cancelar
        </button>
        <BusyButton type="submit" className="btn danger" busy={busy} disabled={!password}>
          Transferir
        </BusyButton>
      </div>
    </form>
  )
}
