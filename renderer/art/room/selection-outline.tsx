/** White inside the accent, so that it shows on every wallpaper. Shadows and halos are too faint to get one. */
export function SelectionOutline({ id }: { id: string }) {
  return (
    <filter id={id} x="-25%" y="-25%" width="150%" height="150%" colorInterpolationFilters="sRGB">
      <feComponentTransfer in="SourceAlpha" result="solid">
        <feFuncA type="linear" slope={4} intercept={-1.6} />
      </feComponentTransfer>
      <feMorphology in="solid" operator="dilate" radius={0.7} result="inner" />
      <feMorphology in="solid" operator="dilate" radius={1.5} result="outer" />
      <feFlood className="room-outline-color" />
      <feComposite in2="outer" operator="in" result="accent" />
      <feFlood floodColor="#fff" />
      <feComposite in2="inner" operator="in" />
      <feComposite in2="accent" />
      <feComposite in2="solid" operator="out" result="outline" />
      <feComposite in="SourceGraphic" in2="outline" />
    </filter>
  )
}
