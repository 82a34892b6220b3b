/** Between the host and the server's player page, which gets no bridge: commands go in, events come out. */
import { ipcRenderer } from 'electron'

ipcRenderer.on('music:cmd', (_event, desired) =>
  window.postMessage({ source: 'kivcall-app', cmd: 'sync', ...desired }, location.origin),
)
window.addEventListener('message', (event) => {
  if (event.source === window && event.data?.source === 'kivcall-music')
    ipcRenderer.send('music:event', event.data)
})
