import { Suspense, useEffect, useRef, useState } from 'react'
import { errorText } from '#core/net/errors.ts'
import { boot, signOut } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { focusFirstOf } from '#core/ui/layers/keyboard.ts'
import { ToastStack } from '#core/ui/layers/toast-stack.tsx'
import type { AuthMode } from './auth/auth-screen.tsx'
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
  const [authMode, setAuthMode] = useState<AuthMode>('login')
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
  if (phase === 'signedOut') {
    return (
      <ErrorBoundary label="entrada">
        <Suspense fallback={<SplashScreen text="Iniciando…" />}>
          <AuthScreen startWith={authMode} />
        </Suspense>
      </ErrorBoundary>
    )
  }
  if (phase !== 'ready') {
    const leaveTo = (mode: AuthMode) => () => {
      setAuthMode(mode)
      return signOut()
    }
    return (
      <StartingScreen
        text={phase === 'booting' ? 'Iniciando…' : 'Conectando ao servidor…'}
        onChangeServer={leaveTo('server')}
        onSignOut={leaveTo('login')}
      />
    )
  }
  return (
    <ErrorBoundary label="aplicativo">
      <AppShell />
      <Overlays />
    </ErrorBoundary>
  )
}
