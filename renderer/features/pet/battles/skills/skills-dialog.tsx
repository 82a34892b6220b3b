import { useState } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { showToast } from '#core/ui/store.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { SKILL_SLOTS } from '#shared/battle/rules.ts'
import { effort, findSkill } from '#shared/battle/skills/catalog.ts'
import { useCalmMode } from '../../state/store.ts'
import { battleActions } from '../actions.ts'
import { ProfileWait } from '../profile-wait.tsx'
import { closeSkills, pendingSkills, useBattle } from '../store.ts'
import { BattleVitals } from './battle-vitals.tsx'
import { equippedSkills } from './deck.ts'
import { usePetBattleLook } from './pet-look.ts'
import { SkillCard } from './skill-card.tsx'
import { followServer, isSameOrder, moveSkill } from './skill-order.ts'
import './skill-dialogs.css'

const dialog = { mood: 'battle', size: 'lg', className: 'skill-dialog', title: 'Habilidades' } as const

export function SkillsDialog() {
  const profile = useBattle(({ profile }) => profile)
  const calm = useCalmMode()
  if (profile) return <SkillOrderEditor profile={profile} close={closeSkills} />
  return (
    <GameDialog {...dialog} calm={calm} onClose={closeSkills}>
      <ProfileWait text="Carregando habilidades…" />
    </GameDialog>
  )
}

/** The order of the equipped skills, which is that of their buttons in a battle. */
export function SkillOrderEditor({ profile, close }: { profile: BattleProfile; close: () => void }) {
  const saved = equippedSkills(profile).map(({ id }): string => id)
  const [order, setOrder] = useState(saved)
  const [seen, setSeen] = useState(saved)
  const { busy, submit } = useSubmit()
  const isHere = useIsHere()
  const { palette } = usePetBattleLook()
  const calm = useCalmMode()
  if (!isSameOrder(saved, seen)) {
    setSeen(saved)
    setOrder(followServer(order, seen, saved))
  }

  const isDirty = !isSameOrder(order, saved)
  const isIdle = !isDirty || busy
  const waiting = pendingSkills(profile).length
  const card = { palette, maxMp: profile.maxMp }
  const known = (id: string) => profile.skills.find((skill) => skill.id === id)

  const save = () =>
    submit(async () => {
      if (!(await battleActions.equip(order))) return
      showToast('Ordem das habilidades salva!', 'success')
      if (isHere()) close()
    })

  return (
    <GameDialog
      {...dialog}
      calm={calm}
      onClose={close}
      footer={
        <>
          {isDirty && <p className="skills-unsaved">Alterações não salvas</p>}
          <button type="button" className="btn secondary" disabled={busy} onClick={close}>
            Fechar
          </button>
          <button type="button" className="btn secondary" disabled={isIdle} onClick={() => setOrder(saved)}>
            Desfazer
          </button>
          <button type="button" className="btn" disabled={isIdle} onClick={save}>
            {busy ? 'Salvando…' : 'Salvar'}
          </button>
        </>
      }
    >
      <BattleVitals profile={profile} compact />
      <p>
        Seu mascote leva até <b>{SKILL_SLOTS} habilidades</b> para a batalha. Quando aprender uma nova com
        tudo cheio, você escolhe qual fica: a que sair é esquecida (e só volta por pergaminho, raramente).
      </p>
      {waiting > 0 && (
        <p className="skills-waiting" role="status">
          <Icon name="sparkle" size={16} />
          {waiting === 1
            ? 'Existe 1 habilidade nova esperando sua decisão'
            : `Existem ${waiting} habilidades novas esperando sua decisão`}
          . Resolva a janela de nova habilidade.
        </p>
      )}
      <h3>
        Habilidades ({order.length}/{SKILL_SLOTS})
      </h3>
      <ol className="skill-order">
        {order.map((id, at) => {
          const def = findSkill(id)
          const move = (by: 1 | -1) => () => setOrder(moveSkill(order, at, by))
          return (
            def && (
              <li key={id}>
                <SkillCard
                  {...card}
                  def={def}
                  known={known(id)}
                  badge={`${at + 1}ª`}
                  footer={
                    <>
                      <IconButton
                        icon="chevronUp"
                        label="Subir na ordem"
                        disabled={at === 0}
                        onClick={move(-1)}
                      />
                      <IconButton
                        icon="chevronDown"
                        label="Descer na ordem"
                        disabled={at === order.length - 1}
                        onClick={move(1)}
                      />
                    </>
                  }
                />
              </li>
            )
          )
        })}
      </ol>
      <div className="skill-effort">
        <SkillCard {...card} def={effort} known={known(effort.id)} compact />
        <p>
          <b>Esforço:</b> sempre disponível, não ocupa espaço. Quando acabar o MP, seu mascote nunca fica sem
          ação.
        </p>
      </div>
    </GameDialog>
  )
}
