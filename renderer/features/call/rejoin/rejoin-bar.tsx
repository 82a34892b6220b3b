import { useEffect, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { callEngine } from '../door.ts'
import { freeTalkKey } from '../start-call.ts'
import { callToRejoin, endOffer, type LastCall, OFFER_MS } from './last-call.ts'
import './rejoin-bar.css'

/** The way back into the call that the program ended in, for some minutes. */
export function RejoinBar() {
  const isInCall = useCall((call) => call.channelId !== null)
  const [offer, setOffer] = useState(callToRejoin)
  const end = () => {
    endOffer()
    setOffer(null)
  }
  useEffect(() => {
    if (!offer) return
    const timer = setTimeout(end, isInCall ? 0 : offer.at + OFFER_MS - Date.now())
    return () => clearTimeout(timer)
  }, [offer, isInCall])
  return offer && !isInCall && <Offer {...offer} onEnd={end} />
}

function Offer({ channelId, serverId, onEnd }: LastCall & { onEnd: () => void }) {
  const channel = useEntities((s) => s.channels[channelId]?.name)
  const server = useEntities((s) => s.servers[serverId ?? '']?.name)
  const places = channel ? [channel, server] : []
  const rejoin = () => {
    onEnd()
    void callEngine.join(channelId, serverId)
    showChannel(channelId, serverId)
    freeTalkKey()
  }
  return (
    <div className="rejoin-bar" role="status">
      <Icon name="phone" size={18} />
      <span className="cut">
        {['Volte para a chamada onde você estava', ...places].filter(Boolean).join(' · ')}
      </span>
      <button type="button" className="btn sm secondary" onClick={rejoin}>
        Voltar para a chamada
      </button>
      <IconButton icon="x" size={18} label="Fechar" onClick={onEnd} />
    </div>
  )
}
