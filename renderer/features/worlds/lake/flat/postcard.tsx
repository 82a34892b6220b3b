/*
 * Shows the valley as a still picture on a card that calls `onOpen` when clicked. The shared
 * valley picture is awaited once on mounting; from then on a layout effect redraws the canvas when
 * the picture, the size, the night or the rain changes. No loop runs here: the clock behind the
 * rain only moves on at the ends of its time windows.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import { type Size, useElementSize } from '#core/ui/play/use-element-size.ts'
import { later, type SceneProps } from '#features/pet/index.ts'
import { PostcardFrame, serverNow, useNightness } from '#features/pet/world/index.ts'
import { dominantBiome, isRainingIn, RAIN_WINDOW_MS } from '#shared/world/lake/biomes.ts'
import { LAKE_GUIDE_POS } from '#shared/world/lake/map.ts'
import { drawMap, drawWeather, type FlatWeather } from './draw-view.ts'
import { valleyPicture } from './valley-picture.ts'
import './postcard.css'

/** The water nearest to the stall. */
const CENTRE = { x: LAKE_GUIDE_POS.x, y: LAKE_GUIDE_POS.y - 250 }
const ZOOM = 1

function useRain(isNight: boolean): boolean {
  const [now, setNow] = useState(serverNow)
  // Waits for what is left of the window: with one of 1000 ms and `now` at 2300, that is 700. The
  // new `now` runs the effect again, which sets up the next wait.
  useEffect(() => later(RAIN_WINDOW_MS - (now % RAIN_WINDOW_MS), () => setNow(serverNow())), [now])
  return isRainingIn(dominantBiome(CENTRE), now, isNight)
}

function draw(canvas: HTMLCanvasElement, picture: HTMLCanvasElement, size: Size, weather: FlatWeather): void {
  const pixels = globalThis.devicePixelRatio || 1
  // Setting the size also empties the canvas, so each drawing starts from nothing, even at an
  // unchanged size.
  canvas.width = Math.round(size.width * pixels)
  canvas.height = Math.round(size.height * pixels)
  const view = { centre: CENTRE, zoom: ZOOM, ...size }
  paintInSight(canvas, (context) => {
    context.setTransform(pixels, 0, 0, pixels, 0, 0)
    drawMap(context, picture, view)
    drawWeather(context, view, weather)
  })
}

/** The valley in the home column, drawn only when something of it has changed. */
export function LakePostcard({ onOpen }: SceneProps) {
  const night = useNightness()
  const isRaining = useRain(night > 0.5)
  const [measure, { width, height }] = useElementSize({ width: 0, height: 0 })
  const canvas = useRef<HTMLCanvasElement>(null)
  const [picture, setPicture] = useState<HTMLCanvasElement | null>(null)
  const [isPainting, setPainting] = useState(true)

  useEffect(() => {
    // The painting is shared and goes on without this card; after unmounting, its result is merely
    // ignored.
    let isGone = false
    valleyPicture()
      .then((painted) => !isGone && setPicture(painted))
      .catch((error: unknown) => console.error('O cartão-postal do lago não pôde ser pintado:', error))
      .finally(() => setPainting(false))
    return () => void (isGone = true)
  }, [])

  useLayoutEffect(() => {
    // The width is 0 until the frame has been measured, and the picture is null until it has been
    // painted. Either change runs this again.
    if (!picture || !width) return
    draw(canvas.current!, picture, { width, height }, { night, rain: isRaining ? 1 : 0 })
  }, [picture, width, height, night, isRaining])

  return (
    <PostcardFrame
      ref={measure}
      className="lake-postcard"
      title="Abrir o Vale dos Lagos"
      sign={isPainting ? 'Carregando o Vale dos Lagos...' : 'Vale dos Lagos'}
      onClick={onOpen}
    >
      <canvas ref={canvas} />
    </PostcardFrame>
  )
}
