import { useEffect, useState } from 'react'
import { BusyButton, Spinner } from '#core/ui/controls/controls.tsx'
import type { BattleProfile } from '#shared/battle/records.ts'
import { loadProfile, useBattle } from './store.ts'
import './profile-wait.css'

/** What a screen shows at once, while it asks for a newer one. Where there is none, it shows `ProfileWait`. */
export function useFreshProfile(): BattleProfile | null {
  useEffect(() => {
    if (useBattle.getState().profile) void loadProfile()
  }, [])
  return useBattle(({ profile }) => profile)
}

/** Loads the profile, in place of the screen that needs it. */
export function ProfileWait({ text }: { text: string }) {
  const [hasFailed, setFailed] = useState(false)
  const load = () => loadProfile().then((profile) => setFailed(!profile))
  useEffect(() => void load(), [])
  return (
    <p className="profile-wait" role="status">
      {hasFailed ? (
        <>
          Os dados de batalha não puderam ser carregados.
          <BusyButton className="btn secondary sm" onClick={load}>
            Tentar de novo
          </BusyButton>
        </>
      ) : (
        <>
          <Spinner /> {text}
        </>
      )}
    </p>
  )
}
