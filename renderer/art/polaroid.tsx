// Inline: the room's photo shows the drawing as an image, and an image loads no other file.
import POLAROID_PHOTO from './polaroid.jpg?inline'

/**
 * An image can't fetch a web font either, so these are installed fonts with a generic fallback.
 * Their widths differ, which is why the caption sets `textLength`: it takes 28 units in whichever
 * font is found.
 */
const HANDWRITING_FONTS = "'Segoe Script', 'Brush Script MT', 'Lucida Handwriting', 'Apple Chancery', cursive"

/** An instant photo taped to the wall, in the units of the pet's room. */
export function PolaroidCard() {
  // Order is depth: shadow, card, photo, caption, then the tape across the card's top edge at y
  // 25. The tape turns about its own middle, (54 + 14 / 2, 22.4 + 4.4 / 2) = (61, 24.6), before
  // the whole group tilts.
  return (
    <g transform="rotate(-3 61 40)">
      <rect x="43.2" y="26.6" width="38" height="31" rx="1.2" opacity="0.22" />
      <rect x="42" y="25" width="38" height="31" rx="1.2" fill="#fbfaf6" stroke="#d6d3d1" strokeWidth="0.5" />
      <rect x="43.7" y="26.7" width="34.6" height="19.6" fill="#e7e5e4" />
      <image href={POLAROID_PHOTO} x="44" y="27" width="34" height="19" />
      <rect
        x="44"
        y="27"
        width="34"
        height="19"
        fill="none"
        stroke="#a8a29e"
        strokeWidth="0.25"
        opacity="0.7"
      />
      <text
        x="61"
        y="52.6"
        textAnchor="middle"
        textLength="28"
        lengthAdjust="spacingAndGlyphs"
        fontFamily={HANDWRITING_FONTS}
        fontSize="3.6"
        fontStyle="italic"
        fill="#3f3f46"
      >
        Bramblo
      </text>
      <rect
        x="54"
        y="22.4"
        width="14"
        height="4.4"
        rx="0.5"
        fill="#fde68a"
        opacity="0.78"
        transform="rotate(-2 61 24.6)"
      />
    </g>
  )
}

export function PolaroidPicture({ size = 170 }: { size?: number }) {
  // The height follows the viewBox's 46 by 42, so a size of 170 gives about 155.2.
  return (
    <svg
      viewBox="38 19 46 42"
      width={size}
      height={(size * 42) / 46}
      overflow="visible"
      role="img"
      aria-label="Polaroide Bramblo"
    >
      <PolaroidCard />
    </svg>
  )
}
