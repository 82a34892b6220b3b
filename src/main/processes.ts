import { app } from 'electron'

/** The program's own processes that a call depends on: all but the helpers that carry no sound, picture or network. */
export const appProcesses = (): number[] =>
  app
    .getAppMetrics()
    .filter(
      ({ type, serviceName = '' }) => type !== 'Utility' || /audio|network|video_capture/i.test(serviceName),
    )
    .map(({ pid }) => pid)
