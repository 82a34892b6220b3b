import type { CallActivity, CallActs } from '#shared/call-games/activities.ts'
import { areaState, type App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { sees, viewers } from '../servers/rights.ts'

/** Who takes part in what during a call, by channel. */
const callActs = areaState(() => new Map<string, CallActs>())

/** Lists the people of an activity, and tells whoever sees the channel if that is news. */
export function setCallActs(
  app: App,
  channelId: string,
  kind: CallActivity,
  people: string[],
  { startedBy, fone }: { startedBy?: string; fone?: boolean } = {},
): void {
  const before = callActs(app).get(channelId) ?? { channelId }
  const acts: CallActs = { ...before, [kind]: [...people], fone: fone ?? before.fone }
  if (!startedBy && String(before[kind] ?? []) === String(people) && !before.fone === !acts.fone) return
  if (Object.values(acts).some((value) => Array.isArray(value) && value.length))
    callActs(app).set(channelId, acts)
  else callActs(app).delete(channelId)
  const channel = app.data.channels.get(channelId)
  const started = startedBy ? { kind, userId: startedBy } : undefined
  if (channel) app.gateway.send(viewers(app, channel), 'CALL_ACTS', { ...acts, started })
}

export function mustBeInCall(app: App, channelId: string, userId: string): void {
  if (app.data.voice.get(userId)?.channelId !== channelId) throw new Failure(409, 'Entre na chamada primeiro')
}

export function registry(app: App): void {
  app.routes.get('/call-acts', ({ me }) =>
    [...callActs(app).values()].filter(({ channelId }) => sees(app, channelId, me.id)),
  )
}
