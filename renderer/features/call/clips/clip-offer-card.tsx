import { useState } from 'react'
import { usePersonInCall } from '#core/call/person-in-call.ts'
import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { formatBytes } from '#core/text/file-sizes.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { useBlobAddress } from '#core/ui/loading/use-blob-address.ts'
import { type ClipOffer, clipFileName, removeClipOffer } from './offers.ts'
import './clip-offers.css'

export function ClipOfferCard({ offer }: { offer: ClipOffer }) {
  const { clipId, userId, blob, size, seconds } = offer
  const { user, name } = usePersonInCall(userId)
  const address = useBlobAddress(blob)
  const [watching, setWatching] = useState(false)
  const [fileName] = useState(() => clipFileName(userId))
  const discard = () => removeClipOffer(clipId)
  return (
    <article className="clip-offer">
      <header>
        <UserAvatar user={user} size={28} />
        <div>
          <strong>{name} gerou um clipe!</strong>
          <span className="muted small">Quer baixar também?</span>
        </div>
        <IconButton icon="x" size={18} label="Descartar clipe" title="Descartar" onClick={discard} />
      </header>
      {watching && (
        <video
          ref={address}
          controls
          autoPlay
          muted
          playsInline
          onPlay={({ currentTarget }) => void playOnChosenOutput(currentTarget)}
        />
      )}
      <p className="muted small">
        {seconds > 0 && `${seconds} s · `}
        {formatBytes(size)}
      </p>
      <footer>
        {!watching && (
          <button type="button" className="btn ghost sm" onClick={() => setWatching(true)}>
            Ver prévia
          </button>
        )}
        <button type="button" className="btn ghost sm" onClick={discard}>
          Descartar
        </button>
        <a className="btn secondary sm" ref={address} download={fileName}>
          Baixar
        </a>
      </footer>
    </article>
  )
}
