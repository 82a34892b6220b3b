import { BusyButton } from '#core/ui/controls/controls.tsx'
import { HostButton } from '../../kit/host-button.tsx'
import { usePlayerName } from '../../kit/players.tsx'
import { againArt, closeArt } from '../client.ts'
import './lobby.css'

export function ArtEndButtons({ hostId }: { hostId: string }) {
  const host = usePlayerName(hostId)
  return (
    <div className="art-end-buttons">
      <HostButton hostId={hostId} others={`${host} decide se joga de novo.`} onClick={againArt}>
        Jogar de novo
      </HostButton>
      <BusyButton className="btn secondary" onClick={closeArt}>
        Sair do Bramblo Art
      </BusyButton>
    </div>
  )
}
