import type { ComponentProps, ReactNode } from 'react'
import { isLocalServer } from '#core/net/local-server.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { BusyButton, Slider } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GoButton, KeyCap, Piece, PlayOption, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { TOWER_ITEM_IDS, TOWER_ITEMS } from '#shared/party/tower-rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { closeParty, pauseParty } from '../../client.ts'
import { savePartySettings as save, usePartySettings } from '../../core/settings.ts'
import { canPauseForAll, isInGame } from '../../hud/players.ts'
import { TowerItemIcon } from '../../modes/torre/item-icon.tsx'
import { towerGive } from '../../moves.ts'
import type { ScreenProps } from '../phases.ts'
import { PartyDialog } from './party-dialog.tsx'

const formatFactor = (factor: number) => `${factor.toFixed(2).replace('.', ',')}x`

const isClimbing = (v: PartyView & { tower?: { phase: string } }) =>
  v.phase === 'play' && v.game === 'torre' && v.tower?.phase === 'play'

export function PartyMenu({ v, me, onResume }: ScreenProps & { onResume: () => void }) {
  return (
    <PartyDialog label="Menu da festa" className="party-menu" onClose={onResume}>
      <header>
        <Shout role="heading" aria-level={2}>
          Pausa
        </Shout>
        <span className="grow muted">Só para você: a festa continua para a turma.</span>
        {canPauseForAll(v, me) && (
          <BusyButton className="btn secondary" onClick={() => pauseParty('pause')}>
            <Icon name="pause" size={16} />
            Pausar para todos
          </BusyButton>
        )}
      </header>
      <Options />
      {isLocalServer() && isClimbing(v) && isInGame(v, me) && <TowerItems onTaken={onResume} />}
      <div className="party-actions">
        <GoButton icon="play" onClick={onResume}>
          Voltar ao jogo
        </GoButton>
        <BusyButton className="btn secondary" onClick={closeParty}>
          Sair da festa
        </BusyButton>
      </div>
    </PartyDialog>
  )
}

function Options() {
  const settings = usePartySettings()
  const volume = { min: 0, max: 1, format: formatPercent }
  return (
    <div className="party-options">
      <RangeField
        label="Sensibilidade do mouse"
        value={settings.sens}
        min={0.2}
        max={3}
        format={formatFactor}
        onChange={(sens) => save({ sens })}
      />
      <RangeField label="Música" value={settings.mv} {...volume} onChange={(mv) => save({ mv })} />
      <RangeField label="Efeitos" value={settings.sv} {...volume} onChange={(sv) => save({ sv })} />
      <Switch
        label="Som do jogo"
        value={settings.mute ? 'off' : 'on'}
        faces={{
          on: (
            <>
              <Icon name="volume" size={16} />
              Ligado
            </>
          ),
          off: (
            <>
              <Icon name="volumeOff" size={16} />
              Mudo
            </>
          ),
        }}
        onChange={(sound) => save({ mute: sound === 'off' })}
      />
      <Switch
        label="Câmera da Batata"
        hint="e do Topo da Torre"
        value={settings.cam === 'fp' ? 'fp' : 'tp'}
        faces={{ fp: '1ª pessoa', tp: '3ª pessoa' }}
        onChange={(cam) => save({ cam })}
      />
      <Switch
        label="Gráficos"
        value={settings.gfx === 'hi' ? 'hi' : 'lo'}
        faces={{ hi: 'Bonito', lo: 'Leve' }}
        onChange={(gfx) => save({ gfx })}
      />
    </div>
  )
}

function RangeField(slider: ComponentProps<typeof Slider>) {
  return (
    <PlayOption label={slider.label}>
      <Slider step={0.05} {...slider} />
    </PlayOption>
  )
}

interface SwitchProps<Value extends string> {
  label: string
  hint?: string
  value: Value
  faces: Record<Value, ReactNode>
  onChange: (value: Value) => void
}

function Switch<Value extends string>({ faces, hint, ...choice }: SwitchProps<Value>) {
  return (
    <PlayOption label={choice.label} hint={hint}>
      <SegmentedChoice {...choice} options={Object.keys(faces) as Value[]} format={(value) => faces[value]} />
    </PlayOption>
  )
}

function TowerItems({ onTaken }: { onTaken: () => void }) {
  return (
    <PlayOption label="Teste local: pegar item " hint="(ou teclas 1 a 9 no jogo)">
      <div className="party-items">
        {TOWER_ITEM_IDS.map((item, at) => (
          <Piece
            key={item}
            title={TOWER_ITEMS[item].desc}
            onClick={() => {
              void towerGive(item)
              onTaken()
            }}
          >
            <TowerItemIcon k={item} size={34} />
            {TOWER_ITEMS[item].name}
            <KeyCap>{at + 1}</KeyCap>
          </Piece>
        ))}
      </div>
    </PlayOption>
  )
}
