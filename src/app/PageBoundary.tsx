import { Component, type ComponentChildren } from 'preact'
import { debug } from '~/platform/debug'
import { PageFailed } from './PageFailed'

/** Keeps a way back when a page breaks while it is drawn. */
export class PageBoundary extends Component<{ children: ComponentChildren }, { isBroken: boolean }> {
  static override getDerivedStateFromError = () => ({ isBroken: true })

  override componentDidCatch(problem: unknown) {
    debug(problem)
  }

  override render() {
    return this.state.isBroken ? <PageFailed reason="broken" /> : this.props.children
  }
}
