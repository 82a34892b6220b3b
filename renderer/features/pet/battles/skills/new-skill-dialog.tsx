import { useEffect, useState } from 'react'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { showToast } from '#core/ui/store.ts'
import type { BattleProfile, KnownSkill } from '#shared/battle/records.ts'
import { SCROLLS_MAX, SKILL_SLOTS } from '#shared/battle/rules.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import type { SkillDef } from '#shared/battle/skills/types.ts'
import { useCalmMode } from '../../state/store.ts'
import { battleActions } from '../actions.ts'
import { loadProfile } from '../store.ts'
import { SkillExchange } from './skill-exchange.tsx'
import { equippedSkills, learnedText, scrollUnits, skillName } from './deck.ts'
import { LearnSkillDialog } from './learn-skill-dialog.tsx'
import { usePetBattleLook } from './pet-look.ts'
import { SkillCard } from './skill-card.tsx'
import './skill-dialogs.css'

interface NewSkillProps {
  profile: BattleProfile
  offer: KnownSkill
  /** How many wait for a decision, with this one. */
  remaining: number
}

/** Which skill goes for the one that was just learned. The server waits for the answer, so it can't be closed. */
export function NewSkillDialog(props: NewSkillProps) {
  const def = findSkill(props.offer.id)
  useEffect(() => void loadProfile({ quiet: true }), [])
  // The next one begins with a choice of its own.
  return def && <Offer key={def.id} {...props} def={def} />
}

function Offer({ profile, offer, remaining, def }: NewSkillProps & { def: SkillDef }) {
  const { id } = offer
  const { name, type, replaces } = def
  const { palette } = usePetBattleLook()
  const [picked, setPicked] = useState<string | null | undefined>(replaces)
  // A scroll used meanwhile may have made it forget that one.
  const chosen = equippedSkills(profile).find((skill) => skill.id === picked)?.id ?? null
  const [isSwapping, setSwapping] = useState(false)
  const { busy, submit } = useSubmit()
  const isBagFull = scrollUnits(profile) >= SCROLLS_MAX

  const decide = (request: () => Promise<unknown>, done: () => void) => () =>
    submit(async () => {
      if (await request()) done()
    })
  const learn = (old: string | null) =>
    decide(
      () => battleActions.learn(id, old),
      () => (old ? showToast(learnedText(id, old), 'success') : showToast(`${name} foi recusada.`)),
    )
  const keepAsScroll = (swap: string | null) =>
    decide(
      () => battleActions.makeScroll(id, swap),
      () => showToast(`${name} virou um pergaminho e foi para a mochila.`, 'success'),
    )

  return (
    <GameDialog
      mood="battle"
      calm={useCalmMode()}
      role="alertdialog"
      label="Habilidade nova"
      size="lg"
      className="skill-dialog"
      onClose={() => {}}
      footer={
        <>
          {profile.scrollUnlocked && (
            <BusyButton
              className="btn secondary"
              title="Guarda esta habilidade num pergaminho na mochila, para usar depois"
              aria-expanded={isBagFull ? isSwapping : undefined}
              disabled={busy}
              onClick={isBagFull ? () => setSwapping(!isSwapping) : keepAsScroll(null)}
            >
              <SkillScrollArt type={type} size={22} />
              Transformar em pergaminho
            </BusyButton>
          )}
          <button type="button" className="btn" disabled={busy || !chosen} onClick={learn(chosen)}>
            {chosen ? `Trocar por ${name}` : 'Escolha qual substituir'}
          </button>
          <BusyButton className="btn secondary" disabled={busy} onClick={learn(null)}>
            Recusar a nova
          </BusyButton>
        </>
      }
    >
      <header className="skill-news">
        <h2>
          <Icon name="sparkle" />
          Habilidade nova!
        </h2>
        <p>
          Seu mascote aprendeu <b>{name}</b>, mas só leva {SKILL_SLOTS} habilidades para a batalha.
          {remaining > 1 && ` Há mais ${remaining - 1} esperando depois desta.`}
        </p>
      </header>
      {isSwapping && isBagFull && (
        <SwapPanel profile={profile} name={name} busy={busy} onSwap={(skill) => void keepAsScroll(skill)()} />
      )}
      <SkillExchange
        title="Qual habilidade sai?"
        hint="Escolha a que sai. Ela é esquecida (só volta, bem raramente, por pergaminho)."
        profile={profile}
        chosen={chosen}
        onChoose={setPicked}
        disabled={busy}
      >
        <SkillCard {...{ def, palette }} known={offer} maxMp={profile.maxMp} badge="Nova" />
      </SkillExchange>
    </GameDialog>
  )
}

interface SwapProps {
  profile: BattleProfile
  /** The new skill's. */
  name: string
  busy: boolean
  onSwap: (skill: string) => void
}

function SwapPanel({ profile, name, busy, onSwap }: SwapProps) {
  const [using, setUsing] = useState<string | null>(null)
  return (
    <section className="scroll-swap" role="group" aria-label="Mochila de pergaminhos cheia">
      <p>
        Sua mochila já tem{' '}
        <b>
          {scrollUnits(profile)}/{SCROLLS_MAX}
        </b>{' '}
        pergaminhos. Use um, troque um que tenha só 1 unidade pela habilidade nova, ou recuse a nova.
      </p>
      <ul>
        {profile.scrolls?.map(({ skill, qty }, at) => (
          <li key={skill}>
            <SkillScrollArt type={findSkill(skill)?.type} size={34} />
            <span>
              <b>{skillName(skill)}</b> ×{qty}
            </span>
            <button
              type="button"
              className="btn secondary sm"
              disabled={busy}
              // The panel may have opened out of sight.
              autoFocus={at === 0}
              onClick={() => setUsing(skill)}
            >
              Usar
            </button>
            <button
              type="button"
              className="btn secondary sm"
              disabled={busy || qty > 1}
              title={
                qty > 1
                  ? 'Só dá para trocar um pergaminho com 1 unidade'
                  : `Descarta este pergaminho e guarda ${name}`
              }
              onClick={() => onSwap(skill)}
            >
              Trocar por {name}
            </button>
          </li>
        ))}
      </ul>
      {using && <LearnSkillDialog profile={profile} skill={using} onClose={() => setUsing(null)} />}
    </section>
  )
}
