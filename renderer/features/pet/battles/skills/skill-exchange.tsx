import { type ReactNode, useEffect, useRef } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { BattleProfile } from '#shared/battle/records.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { equippedSkills } from './deck.ts'
import { usePetBattleLook } from './pet-look.ts'
import { SkillCard } from './skill-card.tsx'

interface ChoiceListProps {
  profile: BattleProfile
  chosen: string | null
  onChoose: (id: string | null) => void
  disabled: boolean
}

/** Which skill has to make room for a new one. A second click takes the choice back. */
function ChoiceList({ profile, chosen, onChoose, disabled }: ChoiceListProps) {
  const { palette } = usePetBattleLook()
  const skills = equippedSkills(profile)
  const tabStop = chosen ?? skills.at(0)?.id
  const list = useRef<HTMLDivElement>(null)
  // The dialog may open with a choice, and in a low window nobody would see what is about to be forgotten.
  useEffect(() => {
    list.current?.querySelector('[aria-checked=true]')?.scrollIntoView({ block: 'nearest' })
  }, [])
  return (
    <div
      ref={list}
      className="skill-choices"
      role="radiogroup"
      aria-label="Habilidade que será substituída"
      onKeyDown={(event) => arrowKeys(event, '[role=radio]', false)}
    >
      {skills.map((known) => {
        const { id, slot } = known
        const def = findSkill(id)
        const isChosen = id === chosen
        return (
          def && (
            <Piece
              key={id}
              role="radio"
              aria-checked={isChosen}
              aria-label={def.name}
              tabIndex={id === tabStop ? 0 : -1}
              disabled={disabled}
              onClick={() => onChoose(isChosen ? null : id)}
            >
              <SkillCard
                compact
                {...{ def, known, palette }}
                maxMp={profile.maxMp}
                badge={(slot ?? 0) + 1}
                footer={isChosen ? 'Será substituída' : 'Substituir esta'}
              />
            </Piece>
          )
        )
      })}
    </div>
  )
}

interface ExchangeProps extends ChoiceListProps {
  title: string
  hint: string
  /** The new skill's card. */
  children: ReactNode
}

/** The new skill beside those of which one may have to go. */
export const SkillExchange = ({ title, hint, children, ...choice }: ExchangeProps) => (
  <div className="skill-exchange">
    {children}
    <section>
      <h3>{title}</h3>
      <p>{hint}</p>
      <ChoiceList {...choice} />
    </section>
  </div>
)
