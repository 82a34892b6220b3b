import { Fragment, type ReactNode, useId, useLayoutEffect, useRef } from 'react'
import { arrowKeys } from './controls.tsx'
import { useLeaveForm } from './use-draft.ts'
import './side-tabs.css'

interface SideTab<T extends string> {
  id: T
  label: ReactNode
  /** Title above the first tab of a group. */
  group?: string
  /** Something new is to be seen there. */
  dot?: boolean
}

interface SideTabsProps<T extends string> {
  tabs: readonly SideTab<T>[]
  value: T
  onChange: (id: T) => void
  /** Below the tabs, after a line: entries that do something instead of showing a page. */
  actions?: ReactNode
  /** Title of the page, where it isn't the tab's label. */
  heading?: ReactNode
  /** The page of the chosen tab. */
  children: ReactNode
}

/** The inside of a dialog with a list of pages at its side. */
export function SideTabs<T extends string>({
  tabs,
  value,
  onChange,
  actions,
  heading,
  children,
}: SideTabsProps<T>) {
  const chosen = tabs.find((tab) => tab.id === value)
  const list = useRef<HTMLElement>(null)
  const title = useId()
  const leaveForm = useLeaveForm()
  useLayoutEffect(() => {
    list.current?.querySelector('.active')?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [value])
  return (
    <div className="side-tabs">
      <nav ref={list} className="side-tabs-nav">
        <div
          role="tablist"
          aria-label="Páginas"
          aria-orientation="vertical"
          onKeyDown={(event) => arrowKeys(event, '[role=tab]', false)}
        >
          {tabs.map(({ id, label, group, dot }, at) => (
            <Fragment key={id}>
              {group && group !== tabs[at - 1]?.group && <h3 role="presentation">{group}</h3>}
              <button
                type="button"
                role="tab"
                aria-selected={id === value}
                tabIndex={id === value || (!chosen && at === 0) ? 0 : -1}
                className={id === value ? 'active' : undefined}
                onClick={() => leaveForm(() => onChange(id))}
              >
                <span className="grow">{label}</span>
                {dot && <span className="side-tabs-dot" role="img" aria-label="Novidade" />}
              </button>
            </Fragment>
          ))}
        </div>
        {actions && (
          <>
            <hr />
            {actions}
          </>
        )}
      </nav>
      {/* Another page starts at its top. */}
      <section key={value} className="side-tabs-page" role="tabpanel" aria-labelledby={title}>
        <h2 id={title}>{heading ?? chosen?.label}</h2>
        {children}
      </section>
    </div>
  )
}
