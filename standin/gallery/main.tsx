import '~/app/olderWebViews'
import { render } from 'preact'
import '~/app/tokens.css'
import { callbackMethods } from '~/platform/host'
import { Gallery, Pieces } from './frame/Gallery'

// There is no phone around the gallery; of its answers the pieces need only the position.
window.prompt = (command, question) => {
  const { __GLOBAL_FUNC_INDEX__: number = '' } = JSON.parse(question || '{}')
  if (command === 'getLocation') callbackMethods[number]?.('{"longitude":121.33,"latitude":31.2}')
  return null
}

const place = document.getElementById('app')
if (place) render(innerWidth > 768 ? <Gallery /> : <Pieces />, place)
