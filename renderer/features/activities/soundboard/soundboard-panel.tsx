import { useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { useServerPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { Field, Slider, Spinner } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { openModal } from '#core/ui/store.ts'
import { SOUNDBOARD_LIMITS } from '#shared/protocol/limits.ts'
import { hasPermission, PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Sound } from '#shared/sounds.ts'
import { deleteSound } from './playback.ts'
import { SoundUpload } from './sound-upload.tsx'
import { fetchSounds, playSound, setSoundMaster, setSoundVolume, useSoundboard } from './store.ts'
import './soundboard.css'

export function SoundboardPanel({ serverId }: { serverId: string }) {
  const [isAdding, setAdding] = useState(false)
  const load = useLoad(() => fetchSounds(serverId), [serverId])
  const sounds = useSoundboard(({ byServer }): Sound[] | undefined => byServer[serverId])
  const master = useSoundboard((board) => board.master)
  const isHere = useCall((call) => call.serverId === serverId && call.status === 'connected')
  const userId = useSession((session) => session.user?.id)
  const isSilenced = useEntities((s) => Boolean(userId && s.voiceStates[userId]?.serverMute))
  const refusal = isHere
    ? isSilenced && 'Um moderador silenciou você nesta call'
    : 'Entre numa call deste servidor para soltar'
  const manages = hasPermission(useServerPermissions(serverId), PERMISSIONS.MANAGE_SERVER)
  if (isAdding) return <SoundUpload serverId={serverId} onDone={() => setAdding(false)} />

  const isFull = (sounds?.length ?? 0) >= SOUNDBOARD_LIMITS.PER_SERVER
  const addButton = (
    <button
      type="button"
      className="btn"
      title={isFull ? `Limite de ${SOUNDBOARD_LIMITS.PER_SERVER} efeitos por servidor` : undefined}
      disabled={isFull}
      onClick={() => setAdding(true)}
    >
      <Icon name="plus" size={18} />
      Adicionar efeito
    </button>
  )
  const empty = (
    <div className="empty">
      <Mascot mood="falando" size={110} />
      <p>Nenhum efeito neste servidor ainda. Seja a pessoa que estraga a call primeiro.</p>
    </div>
  )
  return (
    <Modal title="Efeitos sonoros" footer={addButton}>
      <Field label="Volume dos efeitos (só para você)">
        <Slider value={master} min={0} max={1} step={0.05} format={formatPercent} onChange={setSoundMaster} />
      </Field>
      <Loaded from={{ ...load, value: sounds }} empty={empty}>
        {(listed) => (
          <ul className="sound-grid">
            {listed.map((sound) => (
              <SoundItem
                key={sound.id}
                sound={sound}
                refusal={refusal}
                canDelete={manages || sound.createdBy === userId}
              />
            ))}
          </ul>
        )}
      </Loaded>
    </Modal>
  )
}

interface SoundItemProps {
  sound: Sound
  /** Why it can't be dropped now. */
  refusal: string | false
  canDelete: boolean
}

function SoundItem({ sound, refusal, canDelete }: SoundItemProps) {
  const { id, serverId, name, emoji } = sound
  const volume = useSoundboard(({ mine }) => mine[id] ?? 1)
  const [onTheirWay, setOnTheirWay] = useState(0)
  // Each of several quick presses counts, so the pad stays free while it waits.
  const play = async () => {
    setOnTheirWay((count) => count + 1)
    await playSound(serverId, id)
    setOnTheirWay((count) => count - 1)
  }
  const askToDelete = () =>
    openModal({
      kind: 'confirm',
      title: `Apagar "${name}"?`,
      body: 'O efeito some para todo mundo deste servidor.',
      confirmLabel: 'Apagar',
      danger: true,
      onConfirm: () => deleteSound(serverId, id),
    })
  return (
    <li className="sound-item">
      <button
        type="button"
        className="sound-pad"
        title={refusal || `Soltar "${name}" na call`}
        disabled={Boolean(refusal)}
        aria-busy={onTheirWay > 0 || undefined}
        onClick={() => void play()}
      >
        <span aria-hidden="true">{emoji}</span>
        <b>{name}</b>
        {onTheirWay > 0 && <Spinner />}
      </button>
      <div className="sound-tools" title={`Seu volume: ${formatPercent(volume)}`}>
        <Icon name={volume > 0 ? 'volume' : 'volumeOff'} size={15} />
        <Slider
          label={`Seu volume de ${name}`}
          value={volume}
          min={0}
          max={1}
          step={0.05}
          onChange={(level) => setSoundVolume(id, level)}
        />
        {canDelete && (
          <IconButton
            icon="trash"
            size={15}
            className="danger"
            label={`Apagar ${name}`}
            title="Apagar efeito"
            onClick={askToDelete}
          />
        )}
      </div>
    </li>
  )
}
