import { type ReactNode, useEffect, useState } from 'react'
import { gateway, signOut } from '#core/session/actions.ts'
import { loadMeta } from '#core/session/meta.ts'
import { isInBrowser, useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Mascot, type MascotMood } from '#core/ui/look/mascot.tsx'
import './splash-screen.css'

const PATIENCE_MS = 10_000

interface SplashScreenProps {
  text: ReactNode
  mood?: MascotMood
  children?: ReactNode
}

export function SplashScreen({ text, mood = 'feliz', children }: SplashScreenProps) {
  return (
    <main className="splash-screen">
      <Mascot mood={mood} size={170} />
      <div role="status">{text}</div>
      {children}
    </main>
  )
}

export const reload = () => location.reload()

interface StartingScreenProps {
  text: string
  onChangeServer: () => void
}

/** The splash while the server is awaited. After a while it says what is wrong and offers ways out. */
export function StartingScreen({ text, onChangeServer }: StartingScreenProps) {
  const [turn, setTurn] = useState(0)
  const [late, setLate] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [turn])
  const trouble = useSession(({ gateway: line, metaError, device }) =>
    line === 'updating'
      ? 'O servidor está recebendo uma atualização e já volta.'
      : (metaError ?? `O servidor ${device?.apiUrl ?? ''} não respondeu.`),
  )
  const isWeb = useSession(isInBrowser)
  if (!late) return <SplashScreen text={text} />

  const retry = () => {
    // While the first requests run there is nothing yet that could try again.
    if (useSession.getState().phase === 'booting') return reload()
    setLate(false)
    setTurn(turn + 1)
    gateway.retryNow()
    void loadMeta()
  }
  return (
    <SplashScreen mood="triste" text={<h1>Ainda não deu para conectar</h1>}>
      <p>{trouble}</p>
      <div className="splash-screen-actions">
        <button type="button" className="btn" onClick={retry}>
          Tentar novamente
        </button>
        {!isWeb && (
          <button type="button" className="btn secondary" onClick={onChangeServer}>
            Alterar servidor
          </button>
        )}
        <BusyButton className="btn ghost" onClick={() => signOut()}>
          Sair
        </BusyButton>
      </div>
    </SplashScreen>
  )
}
