import { useEffect } from 'react'
import { createPortal } from 'react-dom'
import { wallTime } from '#core/graphics/frames.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { answerVisitAsk, dropVisitAsk, useFarmVisitAsks } from './visit-requests.ts'
import './visit-request-prompt.css'

const STAYS_MS = 55_000
const SHOWN_MS = 1_000

/** Somebody wants to visit the user's farm. It takes no focus: the user may be writing. */
export function VisitRequestPrompt() {
  const ask = useFarmVisitAsks(({ asks }) => asks[0])
  useEffect(() => {
    if (!ask) return
    const left = ask.at + STAYS_MS - wallTime()
    const timer = setTimeout(() => dropVisitAsk(ask.from), Math.max(SHOWN_MS, left))
    return () => clearTimeout(timer)
  }, [ask])
  if (!ask) return null
  const { from, name, avatarUrl } = ask
  // The next one stands in the same place at once, before the server has answered.
  const answer = (ok: boolean) => () => void answerVisitAsk(ask, ok)
  return createPortal(
    <div className="visit-request" role="alertdialog" aria-label="Pedido de visita">
      <UserAvatar user={{ id: from, username: name, displayName: name, avatarUrl }} size={40} />
      <p className="grow">
        <b>{name}</b> quer visitar a sua fazenda
      </p>
      <div>
        <BusyButton className="btn sm secondary" onClick={answer(false)}>
          Recusar
        </BusyButton>
        <BusyButton className="btn sm" onClick={answer(true)}>
          Aceitar
        </BusyButton>
      </div>
    </div>,
    layerRoot(),
  )
}
