import { RingClock } from '#core/ui/play/ring-clock.tsx'

const TURN_CLOCK_SECONDS = 30
const URGENT_FROM = 8

interface TurnClockProps {
  /** It is the user's turn. */
  mine: boolean
  /** Events are played, and nobody's time runs on screen. */
  busy: boolean
  deadline: number
  /** The foe's. */
  name: string
}

export const TurnClock = ({ mine, busy, deadline, name }: TurnClockProps) => (
  <div className="turn-clock" data-mine={mine || undefined}>
    <b className="cut">{busy ? 'Acompanhe a luta…' : mine ? 'Sua vez!' : `Esperando ${name}…`}</b>
    {!busy && <RingClock deadline={deadline} total={TURN_CLOCK_SECONDS} hotAt={URGENT_FROM} />}
  </div>
)
