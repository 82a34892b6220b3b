import { useState } from 'react'
import { BusyButton, Spinner, Tabs } from '#core/ui/controls/controls.tsx'
import { useLeaveForm, useUnsaved } from '#core/ui/controls/use-draft.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { FacePage, OptionsPage, randomOptions } from './pages.tsx'
import type { PreviewPose } from './preview-scene.ts'
import { RobotPreview } from './previews.tsx'
import { useRobotDraft } from './use-robot-draft.ts'
import './robot-customizer.css'

const TABS = [
  { id: 'colors', label: 'Cores' },
  { id: 'head', label: 'Cabeça' },
  { id: 'face', label: 'Rosto' },
  { id: 'body', label: 'Corpo' },
] as const

const FIELDS = {
  colors: ['body', 'led', 'fin'],
  head: ['hat'],
  body: ['chest', 'back', 'feet', 'hands'],
} as const

const POSES: Record<PreviewPose, string> = {
  standing: 'Parado',
  dancing: 'Dançar',
  jumping: 'Pular',
  rolling: 'Rolar',
}

interface CustomizerProps {
  me: string
  /** 0 for who isn't a player. */
  partyColor: number
  onClose: () => void
}

export function RobotCustomizer({ me, partyColor, onClose }: CustomizerProps) {
  const draft = useRobotDraft(me, partyColor)
  const { look, busy } = draft
  const [tab, setTab] = useState<(typeof TABS)[number]['id']>('colors')
  const isHere = useIsHere()
  const [pose, setPose] = useState<PreviewPose>('standing')
  useUnsaved(draft.isEdited)
  const leaveForm = useLeaveForm()
  function close(): void {
    draft.finish()
    onClose()
  }

  async function save(): Promise<void> {
    if ((await draft.save()) && isHere()) close()
  }

  const footer = (
    <>
      <button
        type="button"
        className="btn secondary robot-shuffle"
        disabled={!look}
        onClick={() => draft.pick(randomOptions())}
      >
        <Icon name="sparkle" size={16} />
        Sortear
      </button>
      <button type="button" className="btn secondary" onClick={close}>
        Cancelar
      </button>
      <BusyButton disabled={!look || busy} onClick={save}>
        <Icon name="check" size={16} />
        Salvar robô
      </BusyButton>
    </>
  )
  return (
    <GameDialog
      mood="party"
      size="full"
      className="robot-customizer"
      title="Personalizar robô"
      headEnd={<small>Fica salvo para sempre e aparece em todos os jogos da festa.</small>}
      closeLabel="Fechar (Esc)"
      footer={footer}
      onClose={() => leaveForm(close)}
    >
      {look ? (
        <>
          <div className="robot-show">
            <RobotPreview look={look} pose={pose} />
            <span className="hint">Arraste para girar</span>
            <SegmentedChoice
              label="Pose"
              options={Object.keys(POSES) as PreviewPose[]}
              format={(each) => POSES[each]}
              value={pose}
              onChange={setPose}
            />
          </div>
          <div className="robot-choices">
            <Tabs label="Partes do robô" tabs={TABS} value={tab} onChange={setTab} />
            <div key={tab} className="robot-page" role="tabpanel">
              {tab === 'face' ? (
                <FacePage draft={draft} look={look} />
              ) : (
                <OptionsPage draft={draft} look={look} fields={FIELDS[tab]} />
              )}
            </div>
          </div>
        </>
      ) : (
        <p className="robot-loading">
          <Spinner />
          Carregando seu robô...
        </p>
      )}
    </GameDialog>
  )
}
