import { useSession } from '#core/session/store.ts'
import { trySaveDevice } from '#core/session/try-save.ts'
import { BusyButton, Toggle } from '#core/ui/controls/controls.tsx'
import { leave } from '#core/ui/navigation/leaving.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { PageConfig } from '#shared/host/bridge.ts'
import { VersionCard } from './version-card.tsx'
import './app-settings.css'

export function AppSettings() {
  const device = useSession((s) => s.device)
  const info = useSession((s) => s.appInfo)
  const meta = useSession((s) => s.meta)
  if (!device) return null
  return (
    <>
      {info?.platform === 'web' ? (
        <WebNote />
      ) : (
        <>
          <VersionCard />
          <ProgramSettings device={device} packaged={info?.packaged ?? false} />
          <h3 className="settings-title">Servidor</h3>
          <div className="card">
            <p className="server-address">{device.apiUrl}</p>
            <small className="muted">
              Para trocar de servidor, saia da conta e use "alterar" na tela de entrada. Servidor de mídia:{' '}
              {meta?.mediaConfigured ? meta.mediaUrl : 'não configurado'}.
            </small>
          </div>
        </>
      )}
      <p className="settings-note">
        Bramblo {info?.version} · {info?.platform} · API {meta?.version ?? '—'}
      </p>
    </>
  )
}

function WebNote() {
  return (
    <div className="card">
      <p>
        Você está usando a versão do navegador. Ela conversa normalmente com quem usa o app para Windows. Para
        pressionar para falar dentro de jogos, notificações na bandeja e iniciar com o Windows, baixe o app.
      </p>
      <a className="btn" href="/" target="_blank" rel="noreferrer">
        Baixar o app para Windows
      </a>
    </div>
  )
}

function ProgramSettings({ device, packaged }: { device: PageConfig; packaged: boolean }) {
  const restart = () => leave('Reiniciar', () => talvio.relaunch()).catch(reportError)
  const accelerate = async (hardwareAcceleration: boolean) => {
    if (await trySaveDevice({ hardwareAcceleration })) showToast('Reinicie o aplicativo para aplicar')
  }
  return (
    <div className="card">
      <Toggle
        checked={device.launchAtStartup}
        disabled={!packaged}
        onChange={(launchAtStartup) => trySaveDevice({ launchAtStartup })}
        label="Abrir o Bramblo ao iniciar o Windows"
        description={!packaged && 'Disponível apenas no aplicativo instalado.'}
      />
      <Toggle
        checked={device.startMinimized}
        onChange={(startMinimized) => trySaveDevice({ startMinimized })}
        label="Iniciar minimizado na bandeja"
        description="Vale quando o app abre junto com o Windows."
      />
      <Toggle
        checked={device.minimizeToTray}
        onChange={(minimizeToTray) => trySaveDevice({ minimizeToTray })}
        label="Fechar para a bandeja"
        description="O app continua conectado ao fechar a janela."
      />
      <Toggle
        checked={device.hardwareAcceleration}
        onChange={accelerate}
        label="Aceleração de hardware"
        description="Desative se houver tela preta ou falhas de vídeo. Requer reinício."
      />
      <BusyButton className="btn secondary" onClick={restart}>
        Reiniciar aplicativo
      </BusyButton>
    </div>
  )
}
