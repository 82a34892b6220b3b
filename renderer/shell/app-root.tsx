import { Suspense, useEffect, useRef, useState } from 'react'
import { errorText } from '#core/net/errors.ts'
import { boot } from '#core/session/actions.ts'
import { type SessionPhase, useSession } from '#core/session/store.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { focusFirstOf } from '#core/ui/layers/keyboard.ts'
import { ToastStack } from '#core/ui/layers/toast-stack.tsx'
import { AppShell } from './frame/app-shell.tsx'
import { Overlays } from './overlays.tsx'
import { followHost } from './start/host-events.ts'
import { reload, SplashScreen, StartingScreen } from './start/splash-screen.tsx'
import './app-root.css'

// With its forms come the schemas that check them, which nobody needs who is signed in.
const AuthScreen = lazily(async () => (await import('./auth/auth-screen.tsx')).AuthScreen)

let started: Promise<void> | undefined

/** What fills the window, from the first moment to the signed-in frame. */
export function AppRoot() {
  return (
    <>
      <Screen />
      <ToastStack />
    </>
  )
}

function Screen() {
  const phase = useSession((s) => s.phase)
  const [failure, setFailure] = useState<string | null>(null)
  useEffect(() => {
    started ??= boot()
    started.catch((error: unknown) => setFailure(errorText(error)))
    return followHost()
  }, [])
  const wasOut = useRef(false)
  useEffect(() => {
    if (phase === 'signedOut') wasOut.current = true
    if (phase !== 'ready' || !wasOut.current) return
    wasOut.current = false
    // The form has taken the keyboard with it.
    if (document.activeElement === document.body)
      focusFirstOf(document.querySelectorAll('.shell [aria-current=page]'))
  }, [phase])

  if (failure !== null) {
    return (
      <SplashScreen mood="triste" text={`Falha ao iniciar: ${failure}`}>
        <button type="button" className="btn" onClick={reload}>
          Tentar novamente
        </button>
      </SplashScreen>
    )
  }
  if (phase !== 'ready') return <Entrance phase={phase} />
  return (
    <ErrorBoundary label="aplicativo">
      <AppShell />
      <Overlays />
    </ErrorBoundary>
  )
}

/** Until somebody is signed in and connected. */
function Entrance({ phase }: { phase: SessionPhase }) {
  // The session stays until another address is saved: a look costs nothing.
  const [isChangingServer, setChangingServer] = useState(false)
  if (phase === 'signedOut' || isChangingServer) {
    return (
      <ErrorBoundary label="entrada">
        <Suspense fallback={<SplashScreen text="Iniciando…" />}>
          <AuthScreen
            startWith={isChangingServer ? 'server' : 'login'}
            onServerKept={() => setChangingServer(false)}
          />
        </Suspense>
      </ErrorBoundary>
    )
  }
  return (
    <StartingScreen
      text={phase === 'booting' ? 'Iniciando…' : 'Conectando ao servidor…'}
      onChangeServer={() => setChangingServer(true)}
    />
  )
}
