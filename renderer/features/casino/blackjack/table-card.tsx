import { PetFigure } from '#art/pet/pet-figure.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { classes } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { BLACKJACK_DEALERS } from '#shared/casino/blackjack.ts'
import type { BlackjackTableEntry } from '#shared/casino/records.ts'
import { ChipStackArt } from './decor.tsx'
import { tableTheme } from './themes.ts'

const SEATS = [0, 1, 2, 3, 4]

export function BlackjackTableCard({
  table,
  onSelect,
}: {
  table: BlackjackTableEntry
  onSelect: () => unknown
}) {
  const { style, title, tag } = tableTheme(table)
  const dealer = BLACKJACK_DEALERS[table.dealer] ?? BLACKJACK_DEALERS[0]
  const { players } = table
  return (
    <BusyButton
      className={`blackjack-card play-lifts is-${style}`}
      aria-label={`Sentar na ${title}, crupiê ${dealer.name}, ${players} de 5 lugares ocupados`}
      onClick={onSelect}
    >
      <span className="blackjack-card-picture">
        <i className="blackjack-bulbs" />
        <span className="blackjack-card-dealer">
          <PetFigure {...dealer} size={190} calm />
        </span>
        <span className="blackjack-card-felt">
          <ChipStackArt colors={['red', 'white', 'red']} />
          <ChipStackArt colors={['black', 'gold']} />
        </span>
        <span className="play-chip">Crupiê {dealer.name}</span>
      </span>
      <Shout className="blackjack-card-title">{title}</Shout>
      {tag && <span className="blackjack-card-tag">{tag}</span>}
      <span className="blackjack-card-foot">
        {SEATS.map((seat) => (
          <i key={seat} className={classes(seat < players && 'on')} />
        ))}
        <span>{players} de 5 lugares</span>
      </span>
    </BusyButton>
  )
}
