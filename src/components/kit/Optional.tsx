import { Component, type ComponentChildren } from 'preact'
import { reportProblem } from '~/platform/problems'

interface OptionalProps {
  /** The record that is drawn: another one gets a new try. */
  of: unknown
  children: ComponentChildren
}

/** A row or a card that the page can do without: when its record cannot be drawn it is left out, and the page stays. */
export class Optional extends Component<OptionalProps, { broken?: [of: unknown] }> {
  override componentDidCatch(problem: unknown) {
    reportProblem(problem)
    this.setState({ broken: [this.props.of] })
  }

  render() {
    const { broken } = this.state
    return broken && broken[0] === this.props.of ? null : this.props.children
  }
}
