import { Shout } from '#core/ui/play/voices.tsx'
import { usePartyHud } from './store.ts'
import './hud.css'

export function HudBanner() {
  const banner = usePartyHud((hud) => hud.banner)
  if (!banner) return null
  return (
    <div key={banner.id} className="pt-banner play-pop" data-tone={banner.tone} role="status">
      <Shout>{banner.text}</Shout>
      {banner.sub && <span className="hud-chip">{banner.sub}</span>}
    </div>
  )
}
