import { partyNow, partyToLocal, useParty } from '../client.ts'
import { displayNameOf } from '../hud/players.ts'
import { resetPartyHud } from '../hud/store.ts'
import type { GameMode, ModeClass } from './mode.ts'
import type { PartyCore } from './party-core.ts'
import { Scope } from './scope.ts'

/** Builds a mode and puts it in the place of the core's last one. */
export function installMode<Mode extends GameMode>(core: PartyCore, Mode: ModeClass<Mode>, me: string): Mode {
  const scope = new Scope()
  resetPartyHud()
  try {
    const mode = new Mode({
      core,
      scope,
      me,
      name: displayNameOf,
      view: () => useParty.getState().v,
      at: () => useParty.getState().at,
      serverNow: partyNow,
      local: partyToLocal,
    })
    core.setMode(mode, scope)
    return mode
  } catch (error) {
    scope.end()
    throw error
  }
}
