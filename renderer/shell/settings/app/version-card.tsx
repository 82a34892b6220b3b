import { useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { installUpdate, useUpdateStatus } from '#core/ui/layers/update-bar.tsx'
import { compareVersions } from '#shared/versions.ts'
import { fetchLatestVersion, installerUrl, type LatestVersion } from '../../news/versions.ts'

/** The installed version, and whether there is a newer one. */
export function VersionCard() {
  const installed = useSession((s) => s.appInfo?.version) ?? ''
  const update = useUpdateStatus()
  const [found, setFound] = useState<LatestVersion | 'failed' | null>(null)
  const check = async () => {
    const [release] = await Promise.all([
      fetchLatestVersion().catch(() => null),
      talvio.updates.check().catch(() => null),
    ])
    setFound(release ?? 'failed')
  }

  const release = found === 'failed' ? null : found
  const onItsWay = update?.state === 'downloading' || update?.state === 'ready' ? update.version : null
  const newer =
    onItsWay ?? (release && compareVersions(release.version, installed) > 0 ? release.version : null)
  return (
    <div className="card version-card">
      <p>
        <Icon name={newer ? 'download' : 'check'} size={18} />
        <span className="grow">
          Versão instalada: <b>{installed || '—'}</b>
        </span>
        <BusyButton className="btn secondary sm" disabled={update?.state === 'checking'} onClick={check}>
          Verificar se é a mais recente
        </BusyButton>
      </p>
      {newer ? (
        <p className="version-newer" role="alert">
          <span className="grow">
            <b>Sua versão está desatualizada.</b> A mais recente é a {newer}. Atualize para ter as correções e
            novidades.
          </span>
          {update?.state === 'ready' ? (
            <BusyButton className="btn sm" onClick={installUpdate}>
              Atualizar agora
            </BusyButton>
          ) : update?.state === 'downloading' ? (
            <span>Baixando a atualização… {update.percent}%</span>
          ) : (
            release && (
              <button
                type="button"
                className="btn sm"
                onClick={() => talvio.openExternal(installerUrl(release)).catch(reportError)}
              >
                Baixar e instalar
              </button>
            )
          )}
        </p>
      ) : (
        <small className="muted" role="status">
          {found === null &&
            'O aplicativo também procura novas versões sozinho ao abrir e a cada 10 minutos.'}
          {release && 'Você está na versão mais recente.'}
          {found === 'failed' &&
            `Não foi possível verificar agora${update?.state === 'error' ? `: ${update.message}` : ''}. Tente de novo em instantes.`}
        </small>
      )}
    </div>
  )
}
