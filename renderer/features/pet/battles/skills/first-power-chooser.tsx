/*
 * Offers the starter skills in a dialog that can't be dismissed and sends the chosen one to the
 * server. The offer passes from loading to a list of cards, and an empty list closes the dialog.
 * Selecting a card only highlights it; the button on each card sends that card's own skill,
 * selected or not. After a success the list is emptied before `onComplete` runs, while a failed
 * call reloads the profile instead.
 */
import { type KeyboardEvent, useState } from 'react'
import { api } from '#core/net/api.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { useIsPlaying } from '#core/ui/play/playing.ts'
import { cssVars } from '#core/ui/play/style.ts'
import { showToast } from '#core/ui/store.ts'
import { typeColor } from '#art/elements.ts'
import type { StarterSkill } from '#shared/battle/records.ts'
import { react } from '../../state/reactions.ts'
import { useCalmMode, usePet } from '../../state/store.ts'
import { TypeBadge } from '../../widgets/skill-badges.tsx'
import { battleCall } from '../actions.ts'
import { loadProfile } from '../store.ts'
import { useOffer } from '../use-offer.ts'
import './skill-dialogs.css'

const dialog = {
  mood: 'battle',
  role: 'alertdialog',
  // The pet can't do without a power.
  onClose: () => {},
} as const

export function FirstPowerChooser({ onComplete }: { onComplete: () => void }) {
  const name = usePet(({ pet }) => pet?.name)
  const calm = useCalmMode()
  const isPlaying = useIsPlaying()
  const { value: skills, error, set } = useOffer<StarterSkill[]>('/pets/@me/rupture/starter-skills')
  // The default holds until the user selects something, so the first card is highlighted as soon
  // as the list arrives, with no effect to set it.
  const [selected = skills?.at(0)?.id, setSelected] = useState<string>()
  // Kept apart from `selected`, because other cards can still be selected while the request runs;
  // the waiting label must stay on the one that was sent.
  const [sent, setSent] = useState<string>()
  const { busy, submit } = useSubmit()

  const awaken = (skillId: string) =>
    submit(async () => {
      setSent(skillId)
      // The answer's content isn't needed. Mapping it to true lets a falsy `done` mean that the
      // call failed.
      const done = await battleCall(
        api.post('/pets/@me/rupture/first-skill', { skillId }).then(() => true as const),
      )
      // It may have been chosen in another window.
      if (!done) {
        await loadProfile({ quiet: true })
        return
      }
      // Hidden at once: the profile that ends this may take a while, or fail.
      set(() => [])
      showToast('Primeiro poder despertado com sucesso!', 'success')
      react('excited', 2500)
      onComplete()
    })

  // Out of the way during play, and after a failed load with nothing to offer. The hooks above
  // have run by then, so the selection is kept while the dialog is hidden.
  if (isPlaying || (!skills && error)) return null
  if (!skills)
    return (
      <GameDialog
        {...dialog}
        calm={calm}
        size="sm"
        className="first-power"
        label="Carregando pergaminho de poder"
      >
        <Spinner large />
        <p>Decifrando o Pergaminho Ancestral…</p>
      </GameDialog>
    )
  // Reached when the server offers nothing, and after a success, when `awaken` has emptied the
  // list.
  if (!skills.length) return null
  return (
    <GameDialog {...dialog} calm={calm} size="lg" className="first-power" label="O Pergaminho de Poder">
      <h2>
        <Icon name="sparkle" /> O Despertar da Batalha
      </h2>
      <p>
        {name
          ? `${name} sente uma nova energia pulsar nas veias!`
          : 'Uma nova energia pulsa nas veias do seu mascote!'}{' '}
        Escolha o primeiro poder para guiar o início desta jornada:
      </p>
      <div className="first-powers">
        {skills.map((skill) => (
          <PowerCard
            key={skill.id}
            skill={skill}
            isSelected={skill.id === selected}
            isSent={busy && skill.id === sent}
            disabled={busy}
            onSelect={() => setSelected(skill.id)}
            onAwaken={() => void awaken(skill.id)}
          />
        ))}
      </div>
    </GameDialog>
  )
}

interface PowerCardProps {
  skill: StarterSkill
  isSelected: boolean
  isSent: boolean
  disabled: boolean
  onSelect: () => void
  onAwaken: () => void
}

function PowerCard({ skill, isSelected, isSent, disabled, onSelect, onAwaken }: PowerCardProps) {
  const { name, type, power, acc, mpPct, desc } = skill
  const onKeyDown = ({ key, target, currentTarget }: KeyboardEvent) => {
    // Keys pressed on the inner button bubble up to the card. Only an Enter on the card itself
    // selects it, so the button keeps its own Enter.
    if (key === 'Enter' && target === currentTarget) onSelect()
  }
  return (
    <section
      className="first-power-card"
      aria-label={name}
      aria-current={isSelected}
      tabIndex={0}
      style={cssVars({ tone: typeColor(type) })}
      onClick={onSelect}
      onKeyDown={onKeyDown}
    >
      <header>
        <b>{name}</b>
        <TypeBadge type={type} small />
      </header>
      <ul>
        <li>{power ? `Poder: ${power}` : 'Técnica'}</li>
        <li>Precisão: {acc}%</li>
        <li>{mpPct ? `${mpPct}% MP` : 'Grátis'}</li>
      </ul>
      <p>{desc}</p>
      <button
        type="button"
        className={isSelected ? 'btn' : 'btn secondary'}
        disabled={disabled}
        onClick={(event) => {
          // Without this the click would go on to the card and select it as well.
          event.stopPropagation()
          onAwaken()
        }}
      >
        {isSent ? 'Despertando…' : 'Despertar Este Poder'}
      </button>
    </section>
  )
}
