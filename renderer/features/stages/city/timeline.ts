import type { CityPhase, CityView } from '#shared/call-games/city-view.ts'

/** Milliseconds into a phase. Sounds, narrator and figures all follow them. */
export const ROLES = { turned: 2300 }
export const DAWN = {
  shot: 1500,
  care: 1800,
  calm: 1900,
  death: 2300,
  told: 2400,
  revival: 3300,
  lateCare: 4400,
}
export const VERDICT = { told: 1400 }

const MOMENTS: Partial<Record<CityPhase, number[]>> = {
  roles: Object.values(ROLES),
  dawn: Object.values(DAWN),
  verdict: Object.values(VERDICT),
}

/** The last moment that has passed. Between two of them nothing on the stage changes. */
export const momentOf = (phase: CityPhase, elapsed: number): number =>
  Math.max(0, ...(MOMENTS[phase] ?? []).filter((moment) => moment <= elapsed))

/** The doctor's care waits until a death has been told. */
export const careMoment = (dawn: CityView['dawn']): number => (dawn?.died ? DAWN.lateCare : DAWN.care)

/** The view without what the stage has yet to tell: a death with its role, or the role on the unturned card. */
export function toldSoFar(view: CityView, elapsed: number): CityView {
  const { phase, dawn, verdict, players } = view
  if (phase === 'roles' && elapsed < ROLES.turned)
    return { ...view, players: players.map((player) => ({ ...player, role: undefined })) }
  const untold =
    (phase === 'dawn' && elapsed < DAWN.told && dawn?.died) ||
    (phase === 'verdict' && elapsed < VERDICT.told && verdict?.out)
  if (!untold) return view
  return {
    ...view,
    players: players.map((player) => (player.id === untold ? { id: untold, alive: true } : player)),
  }
}
