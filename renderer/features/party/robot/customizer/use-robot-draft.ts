import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import { errorText } from '#core/net/errors.ts'
import { showToast } from '#core/ui/store.ts'
import { defaultRobotLook, emptyRobotFace, type RobotLook } from '#shared/party/robots.ts'
import { partySynth } from '../../sound/synth.ts'

interface SavedRobot {
  look: RobotLook | null
  /** The drawn face is unlocked. */
  paid: boolean
  price: number
}

const USUAL_PRICE = 500

const loadRobot = () => api.get('/robots/@me')

/** What was being drawn when the party began: the dialog goes with the lobby, and the next one continues it. */
let interrupted: { me: string; look: RobotLook } | null = null

/** The look being edited, and the requests that load, unlock and save it. */
export function useRobotDraft(me: string, partyColor: number) {
  const [look, setLook] = useState<RobotLook | null>(null)
  /** Null while the server hasn't told. */
  const [saved, setSaved] = useState<SavedRobot | null>(null)
  const [busy, setBusy] = useState(false)
  const [isEdited, setEdited] = useState(false)

  useEffect(() => {
    // Without the stored look, the draft lacks its drawing.
    if (isEdited && look && saved) interrupted = { me, look }
  }, [isEdited, look, saved, me])
  useEffect(() => {
    let open = true
    function take(answer: SavedRobot | null): void {
      if (!open) return
      const kept = answer && interrupted?.me === me ? interrupted.look : null
      setEdited(kept !== null)
      setSaved(answer)
      setLook(kept ?? answer?.look ?? defaultRobotLook(me, partyColor))
    }
    loadRobot().then(take, (error) => {
      if (open) showToast(errorText(error), 'error')
      take(null)
    })
    return () => {
      open = false
    }
  }, [me, partyColor])

  function change(fields: Partial<RobotLook>): void {
    setEdited(true)
    setLook((held) => held && { ...held, ...fields })
  }

  /** After a failed load the draft lacks the stored drawing, and saving it would erase that. */
  async function withStoredFace(draft: RobotLook): Promise<RobotLook> {
    if (saved) return draft
    const answer = await loadRobot()
    const face = { draw: answer.look?.draw ?? null, drawOn: answer.look?.drawOn ?? false }
    setSaved(answer)
    change(face)
    return { ...draft, ...face }
  }

  async function attempt(task: (draft: RobotLook) => Promise<void>): Promise<boolean> {
    if (!look) return false
    setBusy(true)
    try {
      await task(await withStoredFace(look))
      return true
    } catch (error) {
      showToast(errorText(error), 'error')
      return false
    } finally {
      setBusy(false)
    }
  }

  return {
    look,
    isEdited,
    paid: saved?.paid ?? false,
    price: saved?.price ?? USUAL_PRICE,
    busy,
    change,
    /** Its user closes the dialog. */
    finish(): void {
      interrupted = null
    },
    pick(fields: Partial<RobotLook>): void {
      change(fields)
      partySynth.fxs.pop()
    },
    save: () =>
      attempt(async (draft) => {
        await api.put('/robots/@me', draft)
        showToast('Robô salvo! Ele aparece assim em todos os jogos.', 'success')
        partySynth.fxs.fanfare()
      }),
    unlock: () =>
      attempt(async ({ draw }) => {
        await api.post('/robots/@me/draw').catch(async (error) => {
          // Where only the answer was lost, the face is paid, and nobody shall pay for it twice.
          const isPaid = await loadRobot().then(
            ({ paid }) => paid,
            () => false,
          )
          if (!isPaid) throw error
        })
        setSaved((held) => held && { ...held, paid: true })
        change({ draw: draw ?? emptyRobotFace(), drawOn: true })
        showToast('Rosto desenhado liberado! Desenhe e salve.', 'success')
        partySynth.fxs.coin()
      }),
  }
}

export type RobotDraft = ReturnType<typeof useRobotDraft>
