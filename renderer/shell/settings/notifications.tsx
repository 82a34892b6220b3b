import { useSession } from '#core/session/store.ts'
import { useSettingsSaver } from '#core/session/try-save.ts'
import { playMailSound } from '#core/sound/play-cue.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { Field, Slider, Toggle } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { UserSettings } from '#shared/protocol/records.ts'

type Notifications = UserSettings['notifications']

async function testNotification(): Promise<void> {
  try {
    const shown = await talvio.notify({ title: 'Bramblo', body: 'As notificações estão funcionando.' })
    if (!shown) showToast('Notificações não são suportadas neste sistema', 'error')
  } catch (error) {
    reportError(error)
  }
}

export function NotificationSettings() {
  const settings = useSession((s) => s.settings.notifications)
  const saveSettings = useSettingsSaver()
  const save = (change: Partial<Notifications>) => saveSettings({ notifications: { ...settings, ...change } })
  const { mailSound = true, allMessages = true, mailVolume = 0.05 } = settings
  return (
    <>
      <div className="card">
        <Toggle
          checked={settings.desktop}
          onChange={(desktop) => save({ desktop })}
          label="Notificações da área de trabalho"
          description="Exibe notificações do Windows para as mensagens que você recebe."
        />
        <Toggle
          checked={settings.sounds}
          onChange={(sounds) => save({ sounds })}
          label="Sons"
          description="Sons de mensagem, entrada/saída de chamadas e microfone."
        />
        <Toggle
          checked={mailSound}
          onChange={(on) => save({ mailSound: on })}
          label="Som das cartas"
          description="Toca quando chega carta nova nos Correios."
        />
        {mailSound && (
          <div className="mail-volume">
            <Field label="Volume do som das cartas">
              <Slider
                value={mailVolume}
                min={0}
                max={1}
                step={0.05}
                format={formatPercent}
                onChange={(value) => save({ mailVolume: Math.round(value * 100) / 100 })}
              />
            </Field>
            <button
              type="button"
              className="btn secondary sm"
              onClick={() => playMailSound(mailVolume, true)}
            >
              Testar som
            </button>
          </div>
        )}
      </div>
      <div className="card">
        <Toggle checked={settings.dms} onChange={(dms) => save({ dms })} label="Mensagens privadas" />
        <Toggle
          checked={settings.mentions}
          onChange={(mentions) => save({ mentions })}
          label="Menções em servidores"
        />
        <Toggle
          checked={allMessages}
          onChange={(all) => save({ allMessages: all })}
          label="Todas as mensagens dos servidores"
          description="Som e notificação para qualquer mensagem, não só menções. Canais e servidores silenciados continuam quietos."
        />
        <Toggle
          checked={settings.friendRequests}
          onChange={(friendRequests) => save({ friendRequests })}
          label="Pedidos de amizade"
        />
      </div>
      <button type="button" className="btn secondary" onClick={testNotification}>
        Enviar notificação de teste
      </button>
      <p className="settings-note">
        No status "Não perturbe", notificações e sons de mensagens ficam silenciados.
      </p>
    </>
  )
}
