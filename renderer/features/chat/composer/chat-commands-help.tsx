import type { ReactNode } from 'react'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import type { CommandGroup } from '../commands/command.ts'
import { COMMANDS } from '../commands/index.ts'
import './chat-commands-help.css'

const MUSIC_GROUP: CommandGroup = 'Bramblo Music'
const COMMAND_HELP_GROUPS: CommandGroup[] = ['Sorte e brincadeiras', 'Utilidades', 'Texto', MUSIC_GROUP]

const TEXT_TRICKS = [
  ['||texto||', 'Spoiler: só aparece quando alguém clica'],
  ['@nome', 'Marca alguém (escolha na lista que aparece)'],
  ['@todos', 'Avisa todo mundo que vê o canal (uma vez a cada 5 minutos)'],
]

/** Everything that can be typed into the composer besides plain text. */
export function ChatCommandsHelp() {
  return (
    <Modal size="md" title="Comandos do chat" className="chat-commands-help">
      <p className="muted">
        Digite <code>/</code> na caixa de mensagem para ver a lista. Os sorteios são feitos pelo servidor,
        então ninguém consegue roubar no dado.
      </p>
      {COMMAND_HELP_GROUPS.map((group) => (
        <section key={group}>
          <h3>
            {group}
            {group === MUSIC_GROUP && (
              <span className="muted"> (só no canal #baladinha, na call em que você estiver)</span>
            )}
          </h3>
          <dl>
            {COMMANDS.filter((command) => command.group === group).map(
              ({ name, usage, desc, serverOnly }) => (
                <Row key={name} typed={usage ? `/${name} ${usage}` : `/${name}`}>
                  {desc}
                  {serverOnly && <span className="muted"> (só em servidor)</span>}
                </Row>
              ),
            )}
          </dl>
        </section>
      ))}
      <section>
        <h3>Truques de texto</h3>
        <dl>
          {TEXT_TRICKS.map(([typed, effect]) => (
            <Row key={typed} typed={typed!}>
              {effect}
            </Row>
          ))}
        </dl>
      </section>
    </Modal>
  )
}

function Row({ typed, children }: { typed: string; children: ReactNode }) {
  return (
    <div>
      <dt>
        <code>{typed}</code>
      </dt>
      <dd>{children}</dd>
    </div>
  )
}
