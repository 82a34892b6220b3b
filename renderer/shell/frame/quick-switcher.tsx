import { type KeyboardEvent, useEffect, useMemo, useRef, useState } from 'react'
import { myChannelPermissions } from '#core/entities/permissions.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'
import { matcher } from '#core/text/search.ts'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import type { Channel } from '#shared/protocol/records.ts'
import './quick-switcher.css'

const SHOWN = 12
const ICONS = { dm: 'message', voice: 'speaker', text: 'hash', category: 'folder' } as const

interface Destination {
  channel: Channel
  label: string
  sub: string
}

/** Channels and conversations whose name, or whose server's name, contains the text. */
export function findDestinations(text: string): Destination[] {
  const entities = useEntities.getState()
  const fits = matcher(text)
  const [named, beside]: Destination[][] = [[], []]
  for (const channel of Object.values(entities.channels)) {
    const { id, type, serverId = '' } = channel
    if (type === 'category') continue
    const label = type === 'dm' ? displayName(partnerOf(entities, id)) : channel.name
    const sub = type === 'dm' ? 'Mensagem privada' : (entities.servers[serverId]?.name ?? '')
    if (!fits(label, sub)) continue
    if (myChannelPermissions(id) === 0n) continue
    const list = fits(label) ? named! : beside!
    if (list.length < SHOWN) list.push({ channel, label, sub })
    if (named!.length === SHOWN) break
  }
  return [...named!, ...beside!].slice(0, SHOWN)
}

export function QuickSwitcher({ onClose }: { onClose: () => void }) {
  const [query, setQuery] = useState('')
  const [selected, setSelected] = useState(0)
  const channels = useEntities((s) => s.channels)
  const servers = useEntities((s) => s.servers)
  const list = useRef<HTMLDivElement>(null)
  const found = useMemo(
    () => findDestinations(query),
    // eslint-disable-next-line react/exhaustive-deps -- read from the store, which holds what is watched here
    [query, channels, servers],
  )
  useEffect(() => {
    list.current?.children[selected]?.scrollIntoView({ block: 'nearest' })
  }, [selected])

  const choose = (destination: Destination | undefined) => {
    if (!destination) return
    openChannel(destination.channel.id)
    onClose()
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.nativeEvent.isComposing) return
    if (event.key === 'ArrowDown') setSelected(Math.min(found.length - 1, selected + 1))
    else if (event.key === 'ArrowUp') setSelected(Math.max(0, selected - 1))
    else if (event.key === 'Enter') choose(found[selected])
    else return
    event.preventDefault()
  }
  return (
    <Modal size="sm" className="quick-switcher high" label="Troca rápida de canais" onClose={onClose}>
      <TextInput
        autoFocus
        placeholder="Para onde você quer ir?"
        aria-label="Para onde você quer ir?"
        role="combobox"
        aria-expanded
        aria-controls="quick-switcher-list"
        aria-activedescendant={found[selected] && `quick-switcher-${found[selected].channel.id}`}
        value={query}
        onChange={(event) => {
          setQuery(event.currentTarget.value)
          setSelected(0)
        }}
        onKeyDown={onKeyDown}
      />
      <div ref={list} id="quick-switcher-list" className="quick-switcher-list" role="listbox">
        {found.map((destination, at) => {
          const { channel, label, sub } = destination
          return (
            <button
              key={channel.id}
              id={`quick-switcher-${channel.id}`}
              type="button"
              role="option"
              tabIndex={-1}
              aria-selected={at === selected}
              onClick={() => choose(destination)}
            >
              <Icon name={ICONS[channel.type]} size={16} />
              <span className="grow cut">{label}</span>
              <span className="muted small cut">{sub}</span>
            </button>
          )
        })}
      </div>
      {found.length === 0 && (
        <p className="muted">
          {query.trim() ? 'Nada com esse nome por aqui.' : 'Seus canais e conversas aparecerão aqui.'}
        </p>
      )}
    </Modal>
  )
}
