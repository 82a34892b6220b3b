import { useEffect, useState } from 'react'
import { EmojiPicker } from '#core/emoji/emoji-picker.tsx'
import { createFrameLoop, frameTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { BusyButton, Field, Slider, Spinner, TextInput } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useLeaveForm, useUnsaved } from '#core/ui/controls/use-draft.ts'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { showToast } from '#core/ui/store.ts'
import { SOUNDBOARD_LIMITS } from '#shared/protocol/limits.ts'
import { type Cut, decodeSoundFile, LONGEST_CUT, previewSoundRange, renderTrimmedWav } from './cutting.ts'
import { SoundTrimmer } from './sound-trimmer.tsx'
import { loadSounds, useSoundboard } from './store.ts'

const FILE_MAX_BYTES = 60 * 1024 * 1024
const ACCEPTED = 'audio/*,video/mp4,video/webm,.mp3,.wav,.ogg,.m4a,.aac,.flac,.opus'

/** The form for a new sound, cut out of a file. */
export function SoundUpload({ serverId, onDone }: { serverId: string; onDone: () => void }) {
  const [buffer, setBuffer] = useState<AudioBuffer | null>(null)
  const [isReading, setReading] = useState(false)
  const [isSaving, setSaving] = useState(false)
  const [name, setName] = useState('')
  const [emoji, setEmoji] = useState('🔊')
  const [volume, setVolume] = useState(0.8)
  const [cut, setCut] = useState<Cut>({ start: 0, end: LONGEST_CUT })
  const preview = usePreview()
  const isHere = useIsHere()
  const canSave = buffer !== null && name.trim() !== ''
  useUnsaved(buffer !== null)
  const leaveForm = useLeaveForm()

  async function read(file: File): Promise<void> {
    if (file.size > FILE_MAX_BYTES)
      return showToast('Esse arquivo é grande demais. Use um de até 60 MB.', 'error')
    setReading(true)
    const decoded = await decodeSoundFile(file).catch(() => null)
    setReading(false)
    if (!decoded?.duration)
      return showToast('Não consegui ler esse áudio. Tente MP3, WAV, OGG ou M4A.', 'error')
    preview.play(null)
    setBuffer(decoded)
    setCut({ start: 0, end: Math.min(LONGEST_CUT, decoded.duration) })
    setName((typed) => typed || file.name.replace(/\.[^.]*$/, '').slice(0, SOUNDBOARD_LIMITS.NAME_MAX))
  }

  async function save(): Promise<void> {
    if (!canSave || isSaving) return
    setSaving(true)
    try {
      const file = await renderTrimmedWav(buffer, cut.start, cut.end - cut.start)
      const query = new URLSearchParams({
        name: name.trim(),
        emoji,
        volume: String(Math.round(volume * 100)),
      })
      await api.uploadBlob(`/servers/${serverId}/sounds?${query}`, file, 'efeito.wav')
      await loadSounds(serverId)
      showToast('Efeito adicionado', 'success')
      // Who went back while it was on its way may be cutting the next one.
      if (isHere()) onDone()
    } catch (error) {
      reportError(error)
      setSaving(false)
    }
  }

  const footer = (
    <>
      <button type="button" className="btn ghost" onClick={() => leaveForm(onDone)}>
        Voltar
      </button>
      <button
        type="button"
        className="btn secondary"
        disabled={!buffer}
        onClick={() =>
          preview.play(buffer && { buffer, ...cut, gain: volume * useSoundboard.getState().master })
        }
      >
        <Icon name="play" size={16} />
        Ouvir
      </button>
      <BusyButton type="submit" busy={isSaving} disabled={!canSave}>
        Salvar efeito
      </BusyButton>
    </>
  )
  return (
    <Modal title="Novo efeito sonoro" className="sound-upload" footer={footer} onSubmit={save}>
      <label className="sound-file" data-chosen={buffer ? true : undefined}>
        {isReading ? <Spinner /> : <Icon name="upload" />}
        {isReading ? 'Lendo o áudio…' : buffer ? 'Trocar o arquivo' : 'Escolher um áudio do computador'}
        <input
          type="file"
          accept={ACCEPTED}
          aria-label="Arquivo de áudio"
          title=""
          disabled={isReading}
          onChange={({ currentTarget: chooser }) => {
            const file = chooser.files?.[0]
            // Or the same file could not be chosen again.
            chooser.value = ''
            if (file) void read(file)
          }}
        />
      </label>
      {buffer && (
        <>
          <p className="sound-label">Arraste as pontas para escolher o trecho (até {LONGEST_CUT} segundos)</p>
          <SoundTrimmer buffer={buffer} {...cut} playAt={preview.at} onChange={setCut} />
          <div className="sound-naming">
            <Field label="Emoji">
              <EmojiChoice emoji={emoji} onPick={setEmoji} />
            </Field>
            <Field label="Nome">
              <TextInput
                value={name}
                maxLength={SOUNDBOARD_LIMITS.NAME_MAX}
                placeholder="Nome do efeito"
                aria-label="Nome do efeito"
                onChange={(event) => setName(event.currentTarget.value)}
              />
            </Field>
          </div>
          <Field label="Volume do efeito (para todo mundo)">
            <Slider
              value={volume}
              min={0.05}
              max={1}
              step={0.05}
              format={formatPercent}
              onChange={setVolume}
            />
          </Field>
        </>
      )}
    </Modal>
  )
}

function EmojiChoice({ id, emoji, onPick }: { id?: string; emoji: string; onPick: (emoji: string) => void }) {
  const [anchor, setAnchor] = useState<Element | null>(null)
  const pick = (picked: string) => {
    onPick(picked)
    setAnchor(null)
  }
  return (
    <>
      <button
        id={id}
        type="button"
        className="input sound-emoji"
        aria-label="Escolher emoji"
        aria-expanded={anchor !== null}
        onClick={({ currentTarget }) => setAnchor(anchor ? null : currentTarget)}
      >
        {emoji}
      </button>
      {anchor && <EmojiPicker anchor={anchor} align="start" onPick={pick} onClose={() => setAnchor(null)} />}
    </>
  )
}

/** `at`: where the play head is while a cut is heard. A new one, null, or leaving the form stops it. */
function usePreview() {
  const [heard, play] = useState<(Cut & { buffer: AudioBuffer; gain: number }) | null>(null)
  const [at, setAt] = useState<number | null>(null)
  useEffect(() => {
    if (!heard) return
    const { buffer, start, end, gain } = heard
    const stopSound = previewSoundRange(buffer, start, end - start, gain)
    const beganAt = frameTime()
    const frames = createFrameLoop((_dt, time) => {
      const now = start + (time - beganAt) / 1000
      if (now < end) return setAt(now)
      frames.stop()
      setAt(null)
    })
    frames.start()
    return () => {
      stopSound()
      frames.stop()
    }
  }, [heard])
  return { at: heard && at, play }
}
