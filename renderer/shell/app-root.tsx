import { useEffect, useState } from 'react'
import { errorText } from '#core/net/errors.ts'
import { boot } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'

let started: Promise<void> | undefined

/** What fills the window, from the first moment to the signed-in frame. */
export function AppRoot() {
  const phase = useSession((s) => s.phase)
  const user = useSession((s) => s.user)
  const [failure, setFailure] = useState<string | null>(null)
  useEffect(() => {
    started ??= boot()
    started.catch((error: unknown) => setFailure(errorText(error)))
  }, [])
  if (failure) return <p>Falha ao iniciar: {failure}</p>
  if (phase === 'booting') return <p>Iniciando…</p>
  if (phase === 'signedOut') return <p>Entrar</p>
  if (phase === 'loading') return <p>Conectando ao servidor…</p>
  return <p>{user?.username}</p>
}
