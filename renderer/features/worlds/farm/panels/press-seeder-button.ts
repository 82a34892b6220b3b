import { plural } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { buildCenter } from '#shared/world/farm/land/footprints.ts'
import { addFloat, showHint } from '../../screen/view/feedback.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { playBlockedSound, playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

/** Every seeder plants around it. Gives what came of it, for the panel that hides the farm meanwhile. */
export async function pressSeederButton(): Promise<{ text: string; failed?: boolean } | null> {
  const button = useFarm.getState().s?.builds.find(({ k }) => k === 'botao')
  const at = button ? buildCenter(button) : walkerNow('fazenda')
  if (!at) return null
  const answer = await farm.press()
  if (farm.isRefused(answer)) {
    playBlockedSound()
    showHint(answer.err)
    return { text: answer.err, failed: true }
  }
  const { tiles, state, siloEmpty } = answer
  const planted = `${plural(tiles.length, 'plantada', 'plantadas')} pelos semeadores`
  const charge = `Carga: ${state.auto?.charge ?? 0}`
  playEatSound()
  addFloat(planted, at, 'xp', 2.2)
  addFloat(charge, at, 'mat', 2.8)
  if (siloEmpty) showToast('O silo de sementes esvaziou: ponha mais semente do lado do botão')
  return { text: `${planted} · ${charge}` }
}
