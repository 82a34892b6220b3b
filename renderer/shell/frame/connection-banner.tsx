import { useEffect, useState } from 'react'
import { gateway } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import './connection-banner.css'

/** A line that is back within this time was never worth a word. */
const PATIENCE_MS = 1_200

/** Tells that the program has lost its server, and what it does about it. */
export function ConnectionBanner() {
  const isDown = useSession((s) => s.gateway !== 'connected')
  return isDown && <Trouble />
}

function Trouble() {
  const status = useSession((s) => s.gateway)
  const retryMs = useSession((s) => s.gatewayRetryMs)
  const [shown, setShown] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setShown(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [])
  if (!shown) return null

  if (status === 'updating') {
    return (
      <div className="connection-banner" data-kind="updating" role="status">
        <Icon name="download" size={18} />
        O servidor está recebendo uma atualização e já volta
      </div>
    )
  }
  if (status === 'connecting') {
    return (
      <div className="connection-banner" role="status">
        <Spinner />
        Conectando…
      </div>
    )
  }
  return (
    <div className="connection-banner" data-kind="warning" role="status">
      <Icon name="alert" size={18} />
      <span>
        Sem conexão. {retryMs === null ? 'Tentando de novo…' : <Countdown key={retryMs} ms={retryMs} />}
      </span>
      <button
        type="button"
        className="btn sm secondary"
        disabled={retryMs === null}
        onClick={() => gateway.retryNow()}
      >
        Tentar agora
      </button>
    </div>
  )
}

/** The seconds are for the eye: read out each time, they would drown everything else. */
function Countdown({ ms }: { ms: number }) {
  const [end] = useState(() => performance.now() + ms)
  const [left, setLeft] = useState(ms)
  useEffect(() => {
    const timer = setInterval(() => setLeft(end - performance.now()), 250)
    return () => clearInterval(timer)
  }, [end])
  return (
    <>
      Tentando de novo <span aria-hidden="true">em {Math.max(1, Math.ceil(left / 1000))} s</span>
    </>
  )
}
