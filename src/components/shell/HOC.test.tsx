/*
 * Checks the two ways in which the wrapper steps in before or after a page is drawn: it sends
 * visitors without a session to the start, and it mounts the page anew when the refreshed user
 * record differs. Both tests render real pages into a detached element against a simulated
 * backend.
 */
import { render } from 'preact'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { useUser } from '~/components/account/useUser'
import { hasRight } from '~/services/core/session/permissions'
import { backend, person, signedIn, token } from '~tests/session'
import { HOC } from './HOC'

test('a visitor who is not signed in sees nothing of the page and is led to the start, with the way back', async () => {
  history.replaceState(null, '', '#/approval?orderID=7')
  const Page = HOC({ validLogin: true })(() => <p>订单</p>)
  const root = document.createElement('main')
  render(<Page />, root)
  await vi.waitFor(() => expect(location.href).toContain('?redirect_uri=%2Fapproval%3ForderID%3D7'))
  expect(root.textContent).toBe('')
})

test('a page begins anew when the rights of the user have changed since the login', async () => {
  let opened = 0
  const Page = HOC({ refreshUserInfo: true })(() => {
    // The initializer runs once for each mount, so the counter tells a new mount from a mere
    // redraw.
    useState(() => opened++)
    const rights = useUser().Permission?.DataAccessPermissions
    return <p>{hasRight('ProductBooking_UseCar') ? `用车${rights?.length}` : '无'}</p>
  })
  const root = document.createElement('main')
  const open = async (rights: string[]) => {
    // The token differs in every answer, which must not count as a change of the user.
    const asked = backend(({ method }) => ({
      body: {
        Code: 0,
        Result: method.startsWith('services/') ? person({ rights, sign: token(3600, String(Math.random())) }) : {},
      },
    }))
    render(null, root)
    render(<Page />, root)
    await vi.waitFor(() => expect(asked).toHaveLength(2))
    // Leaves time for a second mount after the answers, so that one too many would be noticed as
    // well.
    await new Promise((resolve) => setTimeout(resolve, 50))
    return [root.textContent, opened]
  }
  signedIn()
  expect(await open([])).toEqual(['无', 1])
  // The second visit mounts the page from the known record (2) and again once the new right has
  // arrived (3).
  expect(await open(['ProductBooking_UseCar'])).toEqual(['用车1', 3])
})
