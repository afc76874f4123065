import { Component, type ComponentChildren } from 'preact'
import { reportProblem } from '~/platform/problems'
import { PageFailed } from './PageFailed'

/** Keeps a way back when a page breaks while it is drawn. */
export class PageBoundary extends Component<{ children: ComponentChildren }, { isBroken: boolean }> {
  static override getDerivedStateFromError = () => ({ isBroken: true })

  override componentDidCatch(problem: unknown) {
    reportProblem(problem)
  }

  override render() {
    return this.state.isBroken ? <PageFailed reason="broken" /> : this.props.children
  }
}
