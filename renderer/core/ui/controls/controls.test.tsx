import { act, Suspense, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { buttons, click, clickOn, render } from '../../../../test/dom.tsx'
import { BusyButton, Choices, Field, Slider, Tabs, TextInput } from './controls.tsx'
import { IconButton } from './icon-button.tsx'
import { ErrorBoundary } from '../loading/error-boundary.tsx'
import { lazily } from '../loading/lazily.ts'

test('a label points at its control, whose own id stays', async () => {
  const page = await render(
    <>
      <Field label="Nome">
        <TextInput />
      </Field>
      <Field label="Senha" hint="seis letras" error="Curta demais">
        <TextInput id="senha" invalid />
      </Field>
    </>,
  )
  const [name, password] = page.querySelectorAll('.field')
  expect(name!.querySelector('label')!.control).toBe(name!.querySelector('input'))
  expect(name!.textContent).toBe('Nome ')
  expect(password!.querySelector('label')!.htmlFor).toBe('senha')
  expect(password!.textContent).toBe('Senha — seis letrasCurta demais')
})

test('a busy button takes one click at a time, and works again after a failure, with its focus', async () => {
  const report = vi.fn()
  vi.stubGlobal('reportError', report)
  let fail = (_error: Error) => {}
  const send = vi.fn(() => new Promise((_, reject) => (fail = reject)))
  const page = await render(<BusyButton onClick={send}>Enviar</BusyButton>)
  const button = page.querySelector('button')!
  button.focus()
  await act(async () => {
    button.click()
    button.click()
  })
  expect(send).toHaveBeenCalledTimes(1)
  expect(button.disabled).toBe(true)
  // As a browser does to what is disabled.
  button.blur()
  await act(async () => fail(new Error('sem conexão')))
  expect(button.disabled).toBe(false)
  expect(document.activeElement).toBe(button)
  expect(report).toHaveBeenCalledTimes(1)
})

test('a double click removes one of several, steady ones one each, and elsewhere each counts', async () => {
  let pages = 0
  function Files() {
    const [files, setFiles] = useState(['a', 'b', 'c', 'd', 'e'])
    const remove = (file: string) => () => setFiles((now) => now.filter((other) => other !== file))
    return (
      <>
        {files.map((file) => (
          <IconButton key={file} icon="trash" label={`Remover ${file}`} onClick={remove(file)} />
        ))}
        <IconButton icon="chevronRight" label="Próxima" onClick={() => pages++} />
      </>
    )
  }
  await render(<Files />)
  await click('Remover a', 0, 1)
  await click('Remover b', 0, 2)
  for (const [at, file] of ['b', 'c'].entries())
    await clickOn(document.querySelector(`[title="Remover ${file}"]`)!, at + 3, 400 * (at + 1))
  // A menu that closes under the first press leaves no click of it.
  const press = new MouseEvent('mousedown', { detail: 1 })
  dispatchEvent(press)
  await clickOn(document.querySelector('[title="Remover d"]')!, 2, press.timeStamp + 100)
  for (const detail of [1, 2]) await click('Próxima', 0, detail)
  expect([buttons(), pages]).toEqual([['Remover d', 'Remover e', 'Próxima'], 2])
})

test('a finger that scrolls past a slider leaves its value', async () => {
  const Volume = () => {
    const [value, setValue] = useState(0.5)
    return <Slider min={0} max={1} value={value} onChange={setValue} />
  }
  const input = (await render(<Volume />)).querySelector('input')!
  const send = (event: Event) => act(async () => void input.dispatchEvent(event))
  await send(new PointerEvent('pointerdown', { bubbles: true }))
  // As a browser does, past what React has set.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(input, '0.8')
  await send(new Event('input', { bubbles: true }))
  expect(input.value).toBe('0.8')
  await send(new PointerEvent('pointercancel', { bubbles: true }))
  expect(input.value).toBe('0.5')
})

test('tabs show counts but no zero, and arrow keys choose the next one', async () => {
  const choose = vi.fn()
  const tabs = [
    { id: 'all', label: 'Todos', badge: 0 },
    { id: 'pending', label: 'Pendentes', badge: 2 },
  ] as const
  const page = await render(<Tabs label="Amigos" tabs={tabs} value="all" onChange={choose} />)
  const [all, pending] = page.querySelectorAll<HTMLElement>('[role=tab]')
  expect([all!.textContent, pending!.textContent]).toEqual(['Todos', 'Pendentes2'])
  expect(all!.getAttribute('aria-selected')).toBe('true')
  all!.focus()
  await act(async () => {
    all!.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', bubbles: true }))
  })
  expect(choose).toHaveBeenCalledWith('pending')
})

test('without a choice the first card can be reached with Tab', async () => {
  const page = await render(
    <Choices
      value=""
      onChange={() => {}}
      choices={[
        { value: 'a', label: 'A' },
        { value: 'b', label: 'B' },
      ]}
    />,
  )
  expect([...page.querySelectorAll('button')].map((button) => button.tabIndex)).toEqual([0, -1])
})

test('a failed screen can be tried again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  let broken = true
  const Screen = () => {
    if (broken) throw new Error('sem receita')
    return <p>Bolo</p>
  }
  const page = await render(
    <ErrorBoundary label="receitas">
      <Screen />
    </ErrorBoundary>,
  )
  const retry = () => act(async () => page.querySelector('button')!.click())
  await retry()
  expect(page.textContent).toContain('Algo deu errado em receitassem receita')
  broken = false
  await retry()
  expect(page.textContent).toBe('Bolo')
})

test('so can one whose code could not be loaded', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const load = vi.fn(async () => () => <p>Torta</p>).mockRejectedValueOnce(new TypeError('Failed to fetch'))
  const Screen = lazily(load)
  const page = await render(
    <ErrorBoundary>
      <Suspense>
        <Screen />
      </Suspense>
    </ErrorBoundary>,
  )
  expect(page.textContent).toContain(
    'Não deu para carregar esta parte do app. Verifique sua conexão e tente de novo.',
  )
  await act(async () => page.querySelector('button')!.click())
  expect(page.textContent).toBe('Torta')
  expect(load).toHaveBeenCalledTimes(2)
})
