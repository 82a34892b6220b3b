import type { Sport } from '#shared/casino/sports.ts'

const SPORT_PATHS: Record<Sport, string> = {
  futebol:
    'M21 12a9 9 0 1 1-18 0a9 9 0 1 1 18 0ZM12 8l3.8 2.8-1.4 4.4H9.6l-1.4-4.4ZM12 8V3.2M15.8 10.8l4.6-1.6M14.4 15.2l2.8 4M9.6 15.2l-2.8 4M8.2 10.8 3.6 9.2',
  basquete:
    'M21 12a9 9 0 1 1-18 0a9 9 0 1 1 18 0ZM3 12h18M12 3v18M5.6 5.6c4 3.6 4 9.2 0 12.8M18.4 5.6c-4 3.6-4 9.2 0 12.8',
  f1: 'M5 21V3M5 4h15v11H5M10 4v11M15 4v11M5 7.7h15M5 11.3h15',
}

export function SportIcon({ s, size = 18 }: { s: Sport; size?: number }) {
  return (
    <svg
      className="icon"
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.7}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <path d={SPORT_PATHS[s]} />
      {s === 'f1' && (
        <path
          d="M5 4h5v3.7H5ZM15 4h5v3.7h-5ZM10 7.7h5v3.6h-5ZM5 11.3h5V15H5ZM15 11.3h5V15h-5Z"
          fill="currentColor"
          stroke="none"
        />
      )}
    </svg>
  )
}

const CARDS: Record<string, string> = { amarelo: '#ffd93d', vermelho: '#ef4056' }

/** A card, or the ball of a goal. */
export function PlayIcon({ t }: { t: string }) {
  if (!CARDS[t]) return <SportIcon s="futebol" size={14} />
  return (
    <svg width={14} height={14} viewBox="0 0 14 14" aria-hidden="true">
      <rect x={3} y={1} width={8} height={12} rx={1.5} fill={CARDS[t]} transform="rotate(8 7 7)" />
    </svg>
  )
}
