import { useEffect } from 'react'
import { api } from '#core/net/api.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { BusyButton, Toggle } from '#core/ui/controls/controls.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { showToast } from '#core/ui/store.ts'
import { later } from '#features/pet/index.ts'
import type { FarmVisitAskRequest, FarmVisitAutoRequest } from '#shared/protocol/requests/farm.ts'
import type { VisitCandidate } from '#shared/world/farm/visits.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { forgetAskedHost, useAskedHost } from './visit-news.ts'
import './visits.css'

/** So long the server waits for the host. */
const ASK_LASTS_MS = 60_000

/** Whom one may visit. The host's answer comes as an event, which leads there. */
export function VisitFarmPanel({ onClose }: { onClose: () => void }) {
  const people = useLoad((signal) => api.get('/farm/visit/friends', signal), [])
  const asked = useAskedHost(({ userId }) => userId)
  // The host may never answer, or their answer be lost.
  useEffect(() => (asked ? later(ASK_LASTS_MS, forgetAskedHost) : undefined), [asked])
  useEffect(forgetAskedHost, [])
  const { busy, submit } = useSubmit()
  const ask = ({ userId, name }: VisitCandidate) =>
    submit(async () => {
      try {
        const body: FarmVisitAskRequest = { ownerId: userId }
        const { auto } = await api.post('/farm/visit/ask', body)
        useAskedHost.setState({ userId })
        if (!auto) showToast(`Pedido enviado para ${name}`, 'success')
      } catch (error) {
        reportError(error)
      }
    })
  return (
    <FarmSheet title="Visitar uma fazenda" sub="A pessoa recebe o aviso e aceita ou recusa" onClose={onClose}>
      <OpenGate />
      {!people.value && !people.error ? (
        <p className="farm-sheet-empty">Procurando quem está conectado…</p>
      ) : (
        <Loaded
          from={people}
          empty={
            <p className="farm-sheet-empty">
              Ninguém para visitar agora: nem amigo, nem gente dos seus servidores, conectado ou aceitando
              visita sozinho.
            </p>
          }
        >
          {(candidates) => (
            <ItemRows>
              {candidates.map((candidate) => {
                const { userId, name, avatarUrl, petName, online, auto } = candidate
                const isAsked = asked === userId
                return (
                  <ItemRow
                    key={userId}
                    icon={
                      <UserAvatar
                        user={{ id: userId, username: name, displayName: name, avatarUrl }}
                        size={28}
                      />
                    }
                    name={name}
                    detail={`${petName}${online ? '' : ' · desconectado'}`}
                    end={
                      <BusyButton
                        className="btn sm"
                        disabled={busy || isAsked}
                        onClick={() => ask(candidate)}
                      >
                        {auto ? (isAsked ? 'Entrando…' : 'Visitar') : isAsked ? 'Esperando…' : 'Pedir visita'}
                      </BusyButton>
                    }
                  />
                )
              })}
            </ItemRows>
          )}
        </Loaded>
      )}
    </FarmSheet>
  )
}

/** Whether the user's own farm lets everybody in. Hidden while that isn't known. */
function OpenGate() {
  const { value, set } = useLoad((signal) => api.get('/farm/visit/auto', signal), [])
  if (!value) return null
  async function change(auto: boolean) {
    set(() => ({ auto }))
    try {
      await api.put('/farm/visit/auto', { auto } satisfies FarmVisitAutoRequest)
    } catch (error) {
      set(() => ({ auto: !auto }))
      reportError(error)
    }
  }
  return (
    <div className="visit-gate">
      <Toggle
        label="Aceitar visitas na minha fazenda automaticamente"
        description="Quem pedir entra direto, mesmo com você longe da fazenda ou desconectado. Começa só olhando."
        checked={value.auto}
        onChange={(auto) => void change(auto)}
      />
    </div>
  )
}
