import { useEffect, useState } from 'react'
import type { UpdateStatus } from '#shared/host/bridge.ts'
import { BusyButton } from '../controls/controls.tsx'
import { Icon } from '../controls/icon.tsx'
import { leave } from '../navigation/leaving.ts'
import { reportError } from '../loading/report-error.ts'
import './update-bar.css'

/** The updater's latest status; null until the host has answered. */
export function useUpdateStatus(): UpdateStatus | null {
  const [status, setStatus] = useState<UpdateStatus | null>(null)
  useEffect(() => {
    const stop = talvio.updates.onStatus(setStatus)
    // An event that came meanwhile is newer than the answer.
    talvio.updates
      .status()
      .then((first) => setStatus((now) => now ?? first))
      .catch(() => {})
    return stop
  }, [])
  return status
}

export async function installUpdate(): Promise<void> {
  try {
    await leave('Reiniciar', () => talvio.updates.install())
  } catch (error) {
    reportError(error)
  }
}

/** Tells that an update is on its way or ready. */
export function UpdateBar() {
  const status = useUpdateStatus()
  if (status?.state === 'downloading') {
    return (
      <div className="update-bar" role="status">
        <Icon name="download" size={18} />
        <span className="grow">
          Baixando a versão {status.version}… {status.percent}%
        </span>
      </div>
    )
  }
  if (status?.state !== 'ready') return null
  return (
    <div className="update-bar" data-ready="true" role="status">
      <Icon name="download" size={18} />
      <span className="grow" title={`Versão ${status.version}`}>
        Nova atualização
      </span>
      <BusyButton className="btn sm secondary" onClick={installUpdate}>
        Reiniciar
      </BusyButton>
    </div>
  )
}
