import { useEffect, useRef } from 'react'
import { usePet } from '#features/pet/index.ts'
import { stopWalking } from '#features/pet/world/index.ts'
import { OWL_SPOT } from '#shared/world/farm/land/map.ts'
import { saySign } from '../../screen/view/feedback.ts'
import { owlAfterGardenPages, owlFirstVisitPages, owlGardenWaitingPages } from '../../screen/owl/owl-pages.ts'
import { OwlTalk } from '../../screen/owl/owl-talk.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { isThere } from '../screen/walks.ts'

const petName = () => usePet.getState().pet?.name || 'seu mascote'

/** What follows comes as soon as the talk has gone. */
function talk(pages: readonly string[], after: () => void): void {
  const onDone = () => {
    useFarmScene.setState({ talk: null })
    after()
  }
  useFarmScene.setState({ talk: { pages, onDone } })
}

/** The owl's sign was clicked. He hands the farm over, or reminds of the garden. */
export function talkToOwl(): void {
  const { s, vis } = useFarm.getState()
  if (vis) return saySign('coruja', 'O Sr. Coruja conversa com o dono da fazenda.')
  if (!isThere(OWL_SPOT, 60, 34) || !s || useFarmScene.getState().talk) return
  stopWalking()
  if (s.flags.coruja) return talk(owlGardenWaitingPages(), () => farm.plan('horta'))
  talk(owlFirstVisitPages(petName()), async () => {
    // For who has gone on meanwhile the map would be open unseen, and hold their pet.
    if ((await farm.coruja()) && useFarmScene.getState().isLive) farm.plan('horta')
  })
}

function sayGoodbye(): void {
  stopWalking()
  talk(owlAfterGardenPages(petName()), () => {
    useFarmScene.getState().world?.owlLeave()
    void farm.byeOwl()
  })
}

/** Shows the owl's talks. Once the first garden stands he says goodbye by himself, at the first quiet moment. */
export function OwlStory() {
  const talk = useFarmScene(({ talk }) => talk)
  const isQuiet = useFarmScene(({ isLive, talk, place }) => isLive && !talk && !place)
  const isPanelOpen = useFarm(({ ui }) => ui !== null)
  const mayLeave = useFarm(
    ({ s, l, vis }) =>
      !vis && !!s?.flags.coruja && !s.flags.coruja_foi && l.builds.some(({ k }) => k === 'horta'),
  )
  const wasOffered = useRef(false)
  useEffect(() => {
    if (!mayLeave) wasOffered.current = false
    else if (isQuiet && !isPanelOpen && !wasOffered.current) {
      wasOffered.current = true
      sayGoodbye()
    }
  }, [mayLeave, isQuiet, isPanelOpen])
  return talk && <OwlTalk {...talk} />
}
