import { act, useState } from 'react'
import { expect, test } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { Loaded } from './loaded.tsx'
import { useDraft } from '../controls/use-draft.ts'
import { type Load, useLoad } from './use-load.ts'

test('late answers are dropped, and a failed reload keeps what was there', async () => {
  const asked: { id: string; answer: (list: string[]) => void; fail: (error: Error) => void }[] = []
  let load: Load<string[]>
  let setId = (_id: string) => {}
  const List = ({ id }: { id: string }) => {
    load = useLoad(() => new Promise((answer, fail) => asked.push({ id, answer, fail })), [id])
    return (
      <Loaded from={load} empty="vazio">
        {(list) => list.join()}
      </Loaded>
    )
  }
  const Page = () => {
    const [id, change] = useState('a')
    setId = change
    return <List id={id} />
  }
  const page = await render(<Page />)
  await act(async () => setId('b'))
  await act(async () => asked[1]!.answer(['bia']))
  await act(async () => asked[0]!.answer(['ana']))
  expect(page.textContent).toBe('bia')
  await act(async () => load.reload())
  await act(async () => asked[2]!.fail(new Error('Sem conexão')))
  expect(page.textContent).toBe('Sem conexãoTentar de novobia')
  await act(async () => page.querySelector('button')!.click())
  await act(async () => asked[3]!.answer([]))
  expect(page.textContent).toBe('vazio')
  await act(async () => setId('c'))
  expect(page.querySelector('[role=status]')).not.toBeNull()
})

test('touched fields stay until the record holds them, untouched ones follow it', async () => {
  let form: ReturnType<typeof useDraft<{ name: string; topic: string }>>
  let set = (_record: { name: string; topic: string }) => {}
  const Form = () => {
    const [record, change] = useState({ name: 'geral', topic: '' })
    set = change
    form = useDraft(record)
    return null
  }
  await render(<Form />)
  await act(async () => form.edit({ name: 'conversa' }))
  await act(async () => set({ name: 'geral', topic: 'Bolo' }))
  expect(form!.draft).toEqual({ name: 'conversa', topic: 'Bolo' })
  expect(form!.changed).toBe(true)
  await act(async () => set({ name: 'conversa', topic: 'Bolo' }))
  expect(form!.changed).toBe(false)
  await act(async () => set({ name: 'papo', topic: 'Bolo' }))
  expect(form!.draft.name).toBe('papo')

  await act(async () => form.edit({ name: 'Bolo Bom', topic: 'Torta' }))
  const { draft: sent } = form!
  await act(async () => form.edit({ topic: 'Torta e café' }))
  await act(async () => {
    set({ name: 'bolo-bom', topic: 'Torta' })
    form.settle(sent)
  })
  expect(form!.draft).toEqual({ name: 'bolo-bom', topic: 'Torta e café' })
})
