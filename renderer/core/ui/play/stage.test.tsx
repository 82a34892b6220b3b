import { expect, test } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { StageScreen } from './stage.tsx'

test.each([
  ['button', 'screen'],
  ['textarea', 'textarea'],
])('with the focus on a %s, a game that opens leaves it on the %s', async (before, after) => {
  const opener = document.body.appendChild(document.createElement(before))
  opener.className = before
  opener.focus()
  await render(<StageScreen className="screen" />)
  expect(document.activeElement?.className).toBe(after)
  opener.remove()
})
