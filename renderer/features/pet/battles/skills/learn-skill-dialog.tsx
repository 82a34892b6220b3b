import { useState } from 'react'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { showToast } from '#core/ui/store.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { SKILL_SLOTS } from '#shared/battle/rules.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { useCalmMode } from '../../state/store.ts'
import { battleActions } from '../actions.ts'
import { SkillExchange } from './skill-exchange.tsx'
import { equippedSkills, learnedText } from './deck.ts'
import { usePetBattleLook } from './pet-look.ts'
import { SkillCard } from './skill-card.tsx'
import './skill-dialogs.css'

interface LearnSkillProps {
  profile: BattleProfile
  /** The scroll's. */
  skill: string
  onClose: () => void
}

/** Uses a scroll from the bag. */
export function LearnSkillDialog({ profile, skill, onClose }: LearnSkillProps) {
  const calm = useCalmMode()
  const { palette } = usePetBattleLook()
  const [chosen, setChosen] = useState<string | null>(null)
  const { busy, submit } = useSubmit()
  const isHere = useIsHere()
  const def = findSkill(skill)
  if (!def) return null
  const hasFreeSlot = equippedSkills(profile).length < SKILL_SLOTS

  const learn = () =>
    submit(async () => {
      if (!(await battleActions.useScroll(skill, chosen))) return
      showToast(learnedText(skill, chosen), 'success')
      if (isHere()) onClose()
    })

  return (
    <GameDialog
      mood="battle"
      calm={calm}
      size="lg"
      className="skill-dialog"
      title="Usar pergaminho"
      onClose={onClose}
      footer={
        <>
          <button type="button" className="btn secondary" disabled={busy} onClick={onClose}>
            Cancelar
          </button>
          <button type="button" className="btn" disabled={busy || !(chosen || hasFreeSlot)} onClick={learn}>
            {chosen
              ? `Trocar por ${def.name}`
              : hasFreeSlot
                ? 'Usar no espaço livre'
                : 'Escolha qual substituir'}
          </button>
        </>
      }
    >
      <header className="skill-news">
        <SkillScrollArt type={def.type} size={44} />
        <p>
          O pergaminho de <b>{def.name}</b> será gasto. Seu mascote só leva {SKILL_SLOTS} habilidades para a
          batalha.
        </p>
      </header>
      <SkillExchange
        title={hasFreeSlot ? 'Há um espaço livre' : 'Qual habilidade sai?'}
        hint={
          hasFreeSlot
            ? 'Você pode usar o espaço livre ou escolher uma para trocar.'
            : 'A que sair é esquecida (só volta, bem raramente, por pergaminho).'
        }
        profile={profile}
        chosen={chosen}
        onChoose={setChosen}
        disabled={busy}
      >
        <SkillCard {...{ def, palette }} maxMp={profile.maxMp} badge="Pergaminho" />
      </SkillExchange>
    </GameDialog>
  )
}
