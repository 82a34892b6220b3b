import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { useSettingsSaver } from '#core/session/try-save.ts'
import { Toggle } from '#core/ui/controls/controls.tsx'
import { EVERYONE_COOLDOWN_MS } from '#shared/rolls.ts'

export function MentionSettings() {
  const notifications = useSession((s) => s.settings.notifications)
  const save = useSettingsSaver()
  const { everyone = true } = notifications
  return (
    <>
      <div className="card">
        <Toggle
          checked={notifications.mentions}
          onChange={(mentions) => save({ notifications: { ...notifications, mentions } })}
          label="Quando alguém me marcar com @"
          description="Som, notificação e a bolinha vermelha quando escrevem @seu nome."
        />
        <Toggle
          checked={everyone}
          onChange={(on) => save({ notifications: { ...notifications, everyone: on } })}
          label="Quando alguém usar @todos"
          description="O @todos chama todo mundo que vê o canal. Desligado, ele vira uma mensagem comum para você."
        />
      </div>
      {everyone && <ServerMentions />}
      <p className="settings-callout">
        <b>Contra spam:</b> cada pessoa só pode usar @todos uma vez a cada{' '}
        {Math.round(EVERYONE_COOLDOWN_MS / 60_000)} minutos em cada servidor, e só quem tem a permissão
        "Mencionar @todos" no cargo. Canal ou servidor silenciado nunca avisa.
      </p>
    </>
  )
}

function ServerMentions() {
  const servers = useEntities((s) => s.servers)
  const { serverOrder, mutedServerIds, everyoneMutedServerIds: off = [] } = useSession((s) => s.settings)
  const save = useSettingsSaver()
  const ids = [...new Set([...serverOrder, ...Object.keys(servers)])].filter((id) => servers[id])
  if (!ids.length) return null
  const change = (id: string, on: boolean) =>
    save({ everyoneMutedServerIds: on ? off.filter((other) => other !== id) : [...off, id] })
  return (
    <>
      <h3 className="settings-title">@todos em cada servidor</h3>
      <div className="card">
        {ids.map((id) => (
          <Toggle
            key={id}
            checked={!off.includes(id)}
            onChange={(on) => change(id, on)}
            label={servers[id]!.name}
            description={mutedServerIds.includes(id) && 'Servidor silenciado: não avisa de jeito nenhum.'}
          />
        ))}
      </div>
    </>
  )
}
