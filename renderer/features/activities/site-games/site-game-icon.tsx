/** On 24 × 24 units, drawn as one line. */
const SITE_GAME_ICONS: Record<string, string> = {
  'caca-palavras':
    'M18 10.5a7.5 7.5 0 1 1-15 0a7.5 7.5 0 1 1 15 0M21 21l-5.2-5.2M8 13.5l2.5-6 2.5 6M9 11.5h3',
  digitacao:
    'M4 6h16a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2M6 10h.01M10 10h.01M14 10h.01M18 10h.01M8 14h8',
  xadrez: 'M15 6a3 3 0 1 1-6 0a3 3 0 1 1 6 0M8.5 9.5h7M10 9.5c0 4-1 6-3 8h10c-2-2-3-4-3-8M6 21h12',
  damas: 'M20 8.5a8 4 0 1 1-16 0a8 4 0 1 1 16 0M4 8.5v7a8 4 0 0 0 16 0v-7M4 12a8 4 0 0 0 16 0',
  domino:
    'M8 2h8a2 2 0 0 1 2 2v16a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2M6 12h12M12 7h.01M9.5 15.5h.01M14.5 18.5h.01',
  sinuca: 'M21 12a9 9 0 1 1-18 0a9 9 0 1 1 18 0M16.5 10a4 4 0 1 1-8 0a4 4 0 1 1 8 0M12.5 8.5v3',
  'batalha-naval': 'M2.5 14h19L19 20H5zM6 14v-4h8l2.5 4M9 10V5M9 5h4',
}

/** The icon of a game on the Vortil site, in the text's colour unless it gets one; the site's own emblem for the rest. */
export function SiteGameIcon({ game, size = 20, color }: { game: string; size?: number; color?: string }) {
  const path = SITE_GAME_ICONS[game]
  if (!path) {
    return (
      <svg width={size} height={size} viewBox="0 0 64 64" strokeLinejoin="round" aria-hidden="true">
        <path d="M32 5l23.4 13.5v27L32 59 8.6 45.5v-27z" fill="#060913" stroke="#00f3ff" strokeWidth="5" />
        <path d="M37 13L19 35h11l-3 16 18-23H33z" fill="#ff0055" />
      </svg>
    )
  }
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color ?? 'currentColor'}
      strokeWidth="2"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <path d={path} />
    </svg>
  )
}
