import { useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { plural } from '#core/text/amounts.ts'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { BusyButton, Choices, TextInput } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { jumpToMessage } from '#features/chat/index.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Message } from '#shared/protocol/records.ts'
import { SearchResult } from './search-result.tsx'
import './search-modal.css'

const SHOWN = 25

interface SearchAnswer {
  total: number
  messages: Message[]
}

interface SearchModalProps {
  serverId: string | null
  channelId: string | null
}

type Scope = 'channel' | 'server' | 'all'

export function SearchModal({ serverId, channelId }: SearchModalProps) {
  const [text, setText] = useState('')
  const [scope, setScope] = useState<Scope>(channelId ? 'channel' : serverId ? 'server' : 'all')
  const [withFiles, setWithFiles] = useState(false)
  const [asked, setAsked] = useState<string | null>(null)
  const found = useLoad(async (signal) => (asked ? search(asked, signal) : null), [asked], true)

  const submit = () => {
    const q = text.trim()
    if (!q) return
    const query = new URLSearchParams({ q, limit: `${SHOWN}` })
    if (scope === 'channel' && channelId) query.set('channelId', channelId)
    if (scope === 'server' && serverId) query.set('serverId', serverId)
    if (withFiles) query.set('hasAttachment', 'true')
    if (`${query}` === asked) found.reload()
    else setAsked(`${query}`)
  }
  const scopes: { value: Scope; label: string }[] = [
    ...(channelId ? [{ value: 'channel' as const, label: 'Este canal' }] : []),
    ...(serverId ? [{ value: 'server' as const, label: 'Este servidor' }] : []),
    { value: 'all', label: 'Tudo' },
  ]
  return (
    <Modal title="Buscar mensagens" className="search-modal high" onSubmit={submit}>
      <div className="search-modal-query">
        <TextInput
          autoFocus
          placeholder="Palavras (busca por prefixo)"
          aria-label="Palavras"
          maxLength={LIMITS.SEARCH_QUERY_MAX}
          value={text}
          onChange={(event) => setText(event.currentTarget.value)}
        />
        <BusyButton type="submit" busy={asked !== null && found.loading}>
          Buscar
        </BusyButton>
      </div>
      <div className="search-modal-options">
        <Choices label="Onde buscar" choices={scopes} value={scope} onChange={setScope} />
        <CheckBox checked={withFiles} onChange={setWithFiles}>
          Com anexos
        </CheckBox>
      </div>
      {/* Stands there before the answer: only a change to it is read out. */}
      <p className="muted small" role="status">
        {asked !== null && !found.loading && found.value
          ? plural(found.value.total, 'resultado', 'resultados')
          : ' '}
      </p>
      {asked !== null && (
        <Loaded from={{ ...found, value: found.value ?? undefined }}>
          {({ messages, total }) => (
            <>
              {messages.length === 0 && <EmptyState mascot="surpreso" title="Nada encontrado" />}
              {messages.map((message) => (
                <SearchResult key={message.id} m={message} onOpen={() => jumpToMessage(message)} />
              ))}
              {total > messages.length && (
                <p className="muted small">
                  Estes são os {messages.length} mais novos. Escreva mais palavras para achar os outros.
                </p>
              )}
            </>
          )}
        </Loaded>
      )}
    </Modal>
  )
}

async function search(query: string, signal: AbortSignal): Promise<SearchAnswer> {
  const answer = await api.get(`/search/messages?${query}`, signal)
  useEntities.getState().upsertUsers(answer.messages.map(({ author }) => author))
  return answer
}
