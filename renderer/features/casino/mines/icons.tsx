/** A crown over a pointed base. */
export function MinesGemIcon() {
  return (
    <svg viewBox="0 0 24 24" aria-hidden="true">
      <path d="M6.5 4h11L22 9.5 12 21 2 9.5Z" fill="#35c987" />
      <path d="M6.5 4 2 9.5h5.5L12 4Z" fill="#8df0c0" />
      <path d="M12 4 7.5 9.5h9Z" fill="#c9fbe3" />
      <path d="M7.5 9.5 12 21l4.5-11.5Z" fill="#52dca0" />
      <path d="M16.5 9.5 12 21 22 9.5Z" fill="#1f9c66" />
      <path
        d="M2 9.5h20M7.5 9.5 12 4l4.5 5.5L12 21Z"
        fill="none"
        stroke="#0d5537"
        strokeOpacity="0.45"
        strokeWidth="0.6"
      />
      <path
        d="M6.5 4h11L22 9.5 12 21 2 9.5Z"
        fill="none"
        stroke="#0d5537"
        strokeWidth="1.4"
        strokeLinejoin="round"
      />
    </svg>
  )
}

export function MinesBombIcon() {
  return (
    <svg viewBox="0 0 24 24" aria-hidden="true">
      <path
        d="M14.5 8.5c.6-2.2 1.8-3 3.6-3.1"
        fill="none"
        stroke="#e8c98c"
        strokeWidth="1.6"
        strokeLinecap="round"
      />
      <path
        d="M19.5 4V2M20.9 4.7l1.4-1.2M21 6.3l1.8.5M19 6.8l.6 1.7"
        stroke="#ffd93d"
        strokeWidth="1.4"
        strokeLinecap="round"
      />
      <circle cx="10.5" cy="14" r="7.3" fill="#241a2b" stroke="#e5384f" strokeWidth="1.5" />
      <path
        d="M6.8 12.8c.4-1.7 1.4-2.7 2.9-3.1"
        fill="none"
        stroke="#fff"
        strokeWidth="1.5"
        strokeLinecap="round"
      />
    </svg>
  )
}
