import { type FormEvent, useState } from 'react'
import { api } from '#core/net/api.ts'
import { signOut } from '#core/session/actions.ts'
import { loadMeta } from '#core/session/meta.ts'
import { useSession } from '#core/session/store.ts'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'

const EXAMPLE = 'https://api.exemplo.com.br'

/** The address without its path, or null for a text that names no server. */
function originOf(text: string): string | null {
  const address = text.trim()
  if (!URL.canParse(address)) return null
  const { protocol, origin } = new URL(address)
  return protocol === 'http:' || protocol === 'https:' ? origin : null
}

export function ServerAddressForm({ onDone }: { onDone: () => void }) {
  const apiUrl = useSession((s) => s.device?.apiUrl ?? '')
  const [address, setAddress] = useState(apiUrl)
  const { busy, submit, error, setError } = useSubmit()

  async function save(origin: string) {
    const { changed } = await changeServer(origin, apiUrl)
    if (changed) return location.reload()
    if (!(await loadMeta())) throw new Error('Salvo, mas o servidor não respondeu. Verifique o endereço.')
    onDone()
  }
  const send = (event: FormEvent) => {
    event.preventDefault()
    const origin = originOf(address)
    if (origin) void submit(() => save(origin))
    else setError(`Informe uma URL válida, como ${EXAMPLE}`)
  }
  return (
    <form noValidate onSubmit={send}>
      <h2>Servidor</h2>
      <p className="auth-note">
        Endereço do servidor do grupo. Para uso local, normalmente é http://127.0.0.1:4000.
      </p>
      <Field label="URL da API" error={error}>
        <TextInput
          autoFocus
          inputMode="url"
          autoComplete="url"
          spellCheck={false}
          placeholder={EXAMPLE}
          value={address}
          invalid={Boolean(error)}
          onChange={(event) => setAddress(event.currentTarget.value)}
        />
      </Field>
      <div className="auth-buttons">
        <button type="button" className="btn ghost" onClick={onDone}>
          Cancelar
        </button>
        <button type="submit" className="btn" disabled={busy}>
          {busy ? 'Verificando…' : 'Salvar e conectar'}
        </button>
      </div>
    </form>
  )
}

/**
 * This page may reach only the servers it was loaded for. With another one it has to be loaded again, and then tells
 * by itself whether that server answers.
 */
async function changeServer(origin: string, before: string): Promise<{ changed: boolean }> {
  if (origin !== before.replace(/\/+$/, '')) {
    // Or the next server would get this one's token.
    if (api.token) await signOut()
    await talvio.config.set({ apiUrl: origin })
    return { changed: true }
  }
  return talvio.config.refreshMedia()
}
