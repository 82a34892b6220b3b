/** The page of the reactions. The host calls __r for each; names and texts never become markup. */
export const STREAM_OVERLAY_HTML = `<!doctype html>
<html lang="pt-BR">
<meta charset="utf-8">
<title>Reações</title>
<style>
html, body { margin: 0; height: 100%; overflow: hidden; background: transparent; font-family: system-ui, sans-serif; user-select: none }
.r { position: absolute; bottom: 0; display: flex; flex-direction: column; align-items: center; animation: up 3200ms ease-out forwards }
.r.text { align-items: flex-end; animation-duration: 4800ms }
.emoji { font-family: 'Segoe UI Emoji', 'Apple Color Emoji', 'Noto Color Emoji', sans-serif; font-size: 30px; line-height: 1.2; filter: drop-shadow(0 2px 4px rgb(0 0 0 / .5)) }
.name { overflow: hidden; text-overflow: ellipsis; white-space: nowrap; color: #fff; font-weight: 700 }
.r:not(.text) .name { max-width: 110px; padding: 1px 7px; border-radius: 9px; background: rgb(20 14 28 / .78); font-size: 10px }
.bubble { box-sizing: border-box; max-width: 220px; padding: 6px 10px; border-radius: 12px 12px 3px; background: rgb(20 14 28 / .88); color: #fff; font-size: 13px; overflow-wrap: anywhere }
.text .name { max-width: 200px; color: #d9b6f5; font-size: 11px }
@keyframes up {
  0% { opacity: 0; transform: scale(.6) }
  12% { opacity: .88; transform: translate(var(--early), -30px) }
  70% { opacity: .75 }
  100% { opacity: 0; transform: translate(var(--late), -250px) scale(.9) }
}
</style>
<script>
const between = (low, high) => low + Math.random() * (high - low) + 'px'
const part = (kind, text) => {
  const element = document.createElement('div')
  element.className = kind
  element.textContent = text
  return element
}
function __r(value, name, isText) {
  const reaction = part(isText ? 'r text' : 'r', '')
  reaction.style.right = isText ? between(4, 20) : between(14, 134)
  reaction.style.setProperty('--early', isText ? '0px' : between(-8, 8))
  reaction.style.setProperty('--late', isText ? between(-5, 5) : between(-20, 20))
  if (isText) {
    const bubble = part('bubble', '')
    bubble.append(part('name', name), part('', value))
    reaction.append(bubble)
  } else reaction.append(part('emoji', value), part('name', name))
  document.body.append(reaction)
  setTimeout(() => reaction.remove(), isText ? 4900 : 3300)
  const all = document.querySelectorAll('.r')
  if (all.length > 23) all[0].remove()
}
</script>`
