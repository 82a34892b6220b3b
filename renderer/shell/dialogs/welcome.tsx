import { useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { Mascot, type MascotMood } from '#core/ui/look/mascot.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { openModal } from '#core/ui/store.ts'
import './welcome.css'

export const WELCOME_STEPS: readonly { mood: MascotMood; title: string; text: string }[] = [
  {
    mood: 'acenando',
    title: 'Oi! Eu sou o Tuvico',
    text: 'Vou te mostrar o básico em 20 segundos. Aqui é o cantinho da turma: chat, voz, vídeo e tela, sem anúncio.',
  },
  {
    mood: 'feliz',
    title: 'Chama a galera',
    text: 'Entre no servidor da turma com o link de convite (ícone de corrente na barra da esquerda) ou crie o seu no “+”.',
  },
  {
    mood: 'falando',
    title: 'Sua voz, sem barulho',
    text: 'No próximo passo a gente escolhe seu microfone e ajusta tudo ouvindo você de verdade. Depois dá para mexer em Voz e vídeo.',
  },
  {
    mood: 'surpreso',
    title: 'Dica de jogador',
    text: 'Prefere pressionar para falar? Ative em Voz e vídeo: funciona até com o jogo em tela cheia. Ctrl+Shift+M silencia o microfone.',
  },
]

/** Greets a new account; its end leads on to the audio setup. */
export function WelcomeModal() {
  const close = useCloseDialog()
  const name = useSession(({ user }) => user?.displayName || user?.username)
  const [at, setAt] = useState(0)
  const { mood, title, text } = WELCOME_STEPS[at]!
  const isLast = at === WELCOME_STEPS.length - 1
  const finish = () => {
    close()
    openModal({ kind: 'audioSetup' })
  }
  return (
    <Modal
      title={at === 0 && name ? `Bem-vindo(a), ${name}!` : 'Primeiros passos'}
      className="welcome"
      footer={
        <>
          <div className="welcome-dots" role="img" aria-label={`Passo ${at + 1} de ${WELCOME_STEPS.length}`}>
            {WELCOME_STEPS.map((step, dot) => (
              <span key={step.title} data-current={dot === at || undefined} />
            ))}
          </div>
          <button type="button" className="btn ghost" onClick={finish}>
            Pular
          </button>
          <button type="button" className="btn" autoFocus onClick={isLast ? finish : () => setAt(at + 1)}>
            {isLast ? 'Configurar áudio' : 'Próximo'}
          </button>
        </>
      }
    >
      <div aria-live="polite">
        <div key={at} className="welcome-page">
          <Mascot mood={mood} size={170} />
          <h3>{title}</h3>
          <p>{text}</p>
        </div>
      </div>
    </Modal>
  )
}
