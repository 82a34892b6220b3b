import { useState } from 'react'
import type { SportsTeam } from '#shared/casino/sports-records.ts'
import './team-crest.css'

/** A team's crest or, without one that loads, its letters on its colour. */
export function TeamCrest({ team, size = 34 }: { team: SportsTeam | null | undefined; size?: number }) {
  const [broken, setBroken] = useState<string>()
  const logo = team?.logo && team.logo !== broken ? team.logo : null
  const box = { width: size, height: size }
  if (logo) {
    return (
      <img
        className="team-crest"
        src={logo}
        alt={team!.abbr}
        style={box}
        loading="lazy"
        draggable={false}
        referrerPolicy="no-referrer"
        onError={() => setBroken(logo)}
      />
    )
  }
  if (!team) return <span className="team-crest" style={box} />
  return (
    <span
      className="team-crest"
      style={{ ...box, fontSize: size * 0.32, background: team.color ?? '#334155' }}
    >
      {team.abbr.slice(0, 3)}
    </span>
  )
}
