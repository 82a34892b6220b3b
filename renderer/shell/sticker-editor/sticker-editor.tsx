import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { setSessionUser } from '#core/session/own-user.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { pickImage } from '#core/ui/controls/pick-image.ts'
import { showToast } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { useUnsaved } from '#core/ui/controls/use-draft.ts'
import { sendMessage, useStickers } from '#features/chat/index.ts'
import { STICKER_LIMITS } from '#shared/protocol/limits.ts'
import { centredSquare, type Crop, wholeOf } from './crop.ts'
import { loadImageFile } from './load-image.ts'
import { encode, renderSticker } from './render-sticker.ts'
import { type Composition, Workbench } from './workbench.tsx'
import './sticker-editor.css'

const AVATAR_SIZE = 512

interface StickerEditorProps {
  /** Where the new sticker can be sent at once. */
  channelId?: string
  purpose?: 'sticker' | 'avatar'
}

const startWith = (picture: ImageBitmap): Composition => ({
  picture,
  crop: centredSquare(wholeOf(picture)),
  round: false,
  strokes: [],
  captions: [],
})

const bringIntoView = (element: HTMLElement | null) => {
  element?.scrollIntoView({ block: 'nearest' })
}

/** Makes a sticker, or the profile picture, out of a picture of the computer. */
export function StickerEditor({ channelId, purpose = 'sticker' }: StickerEditorProps) {
  const isAvatar = purpose === 'avatar'
  const close = useCloseDialog()
  const { busy, submit, error, setError } = useSubmit()
  const [work, setWork] = useState<Composition | null>(null)
  const [start, setStart] = useState(work)
  useUnsaved(work !== start)

  const choose = async () => {
    const file = await pickImage()
    if (!file) return
    if (file.size > 3 * STICKER_LIMITS.INPUT_MAX_BYTES) return setError('Imagem grande demais.')
    try {
      const chosen = startWith(await loadImageFile(file))
      setStart(chosen)
      setWork(chosen)
      setError(null)
    } catch (failure) {
      setError((failure as Error).message)
    }
  }
  const asked = useRef(false)
  const chooseFirst = useEffectEvent(choose)
  useEffect(() => {
    if (asked.current) return
    asked.current = true
    void chooseFirst()
  }, [])

  const saveAvatar = async ({ picture, crop, strokes, captions }: Composition) => {
    const image = await encode(AVATAR_SIZE, AVATAR_SIZE, 'image/webp', (context) =>
      renderSticker(context, picture, crop, false, strokes, captions, AVATAR_SIZE, AVATAR_SIZE),
    )
    setSessionUser(await api.uploadBlob('/users/@me/avatar', image, 'avatar.webp', 'PUT'))
    close()
    showToast('Foto de perfil atualizada!', 'success')
  }
  const saveSticker = async ({ picture, crop, round, strokes, captions }: Composition, send: boolean) => {
    const [width, height] = stickerSize(crop)
    const image = await encode(width, height, 'image/png', (context) =>
      renderSticker(context, picture, crop, round, strokes, captions, width, height),
    )
    const sticker = await api.uploadBlob('/stickers', image, 'figurinha.png')
    useStickers.getState().add(sticker)
    // Who closed the dialog meanwhile doesn't want it sent any more.
    if (close() && send && channelId) sendMessage(channelId, '', [], { stickerId: sticker.id })
    else showToast('Figurinha criada!', 'success')
  }
  const save = (send: boolean) => submit(() => (isAvatar ? saveAvatar(work!) : saveSticker(work!, send)))

  return (
    <Modal
      title={isAvatar ? 'Foto de perfil' : 'Criar figurinha'}
      footer={
        work && (
          <>
            <button type="button" className="btn ghost" disabled={busy} onClick={choose}>
              Trocar imagem
            </button>
            <button
              type="button"
              className={!isAvatar && channelId ? 'btn secondary' : 'btn'}
              disabled={busy}
              onClick={() => save(false)}
            >
              {!isAvatar ? 'Salvar' : busy ? 'Salvando…' : 'Usar como foto'}
            </button>
            {!isAvatar && channelId && (
              <button type="button" className="btn" disabled={busy} onClick={() => save(true)}>
                {busy ? 'Criando…' : 'Salvar e enviar'}
              </button>
            )}
          </>
        )
      }
    >
      {busy && (
        <div className="sticker-note" role="status">
          <Mascot mood="falando" size={120} />
          <p>{isAvatar ? 'Salvando sua foto…' : 'Transformando em figurinha…'}</p>
        </div>
      )}
      {work ? (
        // Out of sight it keeps its tool for another try.
        <div hidden={busy}>
          <Workbench work={work} onChange={setWork} isAvatar={isAvatar} />
        </div>
      ) : (
        <div className="sticker-note">
          <Mascot mood="acenando" size={120} />
          <p>
            {isAvatar
              ? 'Escolha uma imagem do computador para a sua foto de perfil.'
              : 'Escolha uma imagem do computador para virar figurinha.'}
          </p>
          <button type="button" className="btn" onClick={choose}>
            <Icon name="image" size={18} />
            Escolher imagem
          </button>
        </div>
      )}
      {error && (
        <p ref={bringIntoView} className="error" role="alert">
          {error}
        </p>
      )}
    </Modal>
  )
}

/** As large as what was cropped, but no larger than a sticker needs. */
function stickerSize({ w, h }: Pick<Crop, 'w' | 'h'>): [width: number, height: number] {
  const scale = Math.min(1, (2 * STICKER_LIMITS.SIZE) / Math.max(w, h))
  return [Math.max(1, Math.round(w * scale)), Math.max(1, Math.round(h * scale))]
}
