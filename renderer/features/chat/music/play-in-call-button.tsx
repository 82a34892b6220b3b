import { useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isCommand } from '#shared/music.ts'
import type { Message } from '#shared/protocol/records.ts'
import { usePlayInCall } from './play-in-call.ts'

/** Queues the same song in the user's own call. */
export function PlayInCallButton({ message: { music, content } }: { message: Message }) {
  const queue = usePlayInCall((s) => s.queue)
  const isInCall = useCall((s) => s.status === 'connected')
  const [isAdding, setIsAdding] = useState(false)
  if (!queue || !music || isCommand(music)) return null

  const add = async () => {
    setIsAdding(true)
    try {
      await queue(content.trim())
    } finally {
      setIsAdding(false)
    }
  }
  return (
    <BusyButton
      className="btn sm secondary play-in-call"
      title={
        isInCall
          ? 'Toca na sua call (abre o Bramblo Music se ele não estiver lá)'
          : 'Entre numa call para adicionar'
      }
      disabled={!isInCall || isAdding}
      onClick={() => void add()}
    >
      <Icon name={isAdding ? 'music' : 'plus'} size={16} />
      {isAdding ? 'Adicionando...' : 'Adicionar ao Bramblo Music'}
    </BusyButton>
  )
}
