import { useEffect } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { useIsPlaying } from '#core/ui/play/playing.ts'
import { useRetry } from '#core/ui/play/time.ts'
import { useActivePet, usePet } from '../../state/store.ts'
import { closeSkills, loadProfile, pendingSkills, useBattle } from '../store.ts'

const FirstPowerChooser = lazily(async () => (await import('./first-power-chooser.tsx')).FirstPowerChooser)
const SkillsDialog = lazily(async () => (await import('./skills-dialog.tsx')).SkillsDialog)
const ScrollIntroDialog = lazily(async () => (await import('./scroll-intro-dialog.tsx')).ScrollIntroDialog)
const NewSkillDialog = lazily(async () => (await import('./new-skill-dialog.tsx')).NewSkillDialog)

const ASK_AGAIN_MS = 10_000

/** Keeps an active pet's battle profile, and asks what its skills wait for. */
export function SkillOfferRoot() {
  const pet = useActivePet()
  const isActive = pet !== null
  const { level, sleeping, ruptureSeen } = pet ?? {}
  // A new level brings skills. The first answer also opens the battle that the user was in.
  useEffect(() => {
    if (isActive) void loadProfile({ quiet: true })
    // What the old pet had to decide doesn't concern the one in its egg.
    else useBattle.setState({ profile: null })
  }, [isActive, level, sleeping])
  const hasProfile = useBattle(({ profile }) => profile !== null)
  useRetry(isActive && !hasProfile ? ASK_AGAIN_MS : null, () => void loadProfile({ quiet: true }))
  const hasNoSkill = useBattle(({ profile }) => profile?.skills.length === 0)
  const skillsOpen = useBattle(({ skillsOpen }) => skillsOpen)
  const isAwakeningOff = useBattle(({ isAwakeningOff }) => isAwakeningOff)
  if (!isActive) return null
  // It becomes an egg again, and no question may lie over that scene.
  const isAwakening = ruptureSeen === false && !isAwakeningOff
  return (
    <>
      {hasNoSkill && !isAwakening && (
        <FailsAlone label="primeiro poder">
          <FirstPowerChooser onComplete={() => void loadProfile()} />
        </FailsAlone>
      )}
      {skillsOpen && (
        <FailsAlone label="habilidades" onClose={closeSkills}>
          <SkillsDialog />
        </FailsAlone>
      )}
      {!isAwakening && (
        <FailsAlone label="habilidade nova">
          <PendingSkillOffer />
        </FailsAlone>
      )}
    </>
  )
}

/**
 * One decision after the other, and none over a battle or another moment of the pet's. Nor over a game: the pet also
 * learns from visitors who play against it, whatever its owner is doing.
 */
function PendingSkillOffer() {
  const isPlaying = useIsPlaying()
  const isElsewhere = usePet(({ evolving, found }) => evolving !== null || found !== null)
  const profile = useBattle(({ profile, view }) => (view ? null : profile))
  if (!profile || isElsewhere || isPlaying) return null
  if (profile.scrollUnlocked && !profile.scrollIntroSeen) return <ScrollIntroDialog />
  const [offer, ...others] = pendingSkills(profile)
  return offer && <NewSkillDialog profile={profile} offer={offer} remaining={others.length + 1} />
}
