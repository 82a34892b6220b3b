import { Component, type ErrorInfo, type ReactNode } from 'react'
import { EmptyState } from './empty-state.tsx'
import { failureShown } from './lazily.ts'

interface ErrorBoundaryProps {
  /** Where it failed: "Algo deu errado em …". */
  label?: string
  /** Puts the failure into a frame of its own. */
  frame?: (failure: ReactNode) => ReactNode
  /** Names what is shown: when that changes, it gets a new chance. */
  about?: string
  children: ReactNode
}

interface Failure {
  error: unknown
  failed: boolean
  about?: string
}

/** Keeps one failing screen from taking the window down. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, Failure> {
  override state: Failure = { error: null, failed: false, about: this.props.about }

  static getDerivedStateFromProps({ about }: ErrorBoundaryProps, state: Failure): Partial<Failure> | null {
    return about === state.about ? null : { error: null, failed: false, about }
  }

  static getDerivedStateFromError(error: unknown): Partial<Failure> {
    return { error, failed: true }
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    failureShown()
    console.error('Falha na interface:', this.props.label, error, componentStack)
  }

  override render(): ReactNode {
    const { label, frame = (failure) => failure, children } = this.props
    const { error, failed } = this.state
    if (!failed) return children
    return frame(
      <EmptyState art="⚠️" title={`Algo deu errado ${label ? `em ${label}` : ''}`}>
        <p style={{ overflowWrap: 'anywhere', userSelect: 'text' }}>
          {error instanceof Error ? error.message : String(error)}
        </p>
        <button
          type="button"
          className="btn secondary"
          onClick={() => this.setState({ error: null, failed: false })}
        >
          Tentar novamente
        </button>
      </EmptyState>,
    )
  }
}
