import './olderWebViews'
import './tokens.css'
import { installBridge } from './bridge'
import { startRouter } from './router'

installBridge()
startRouter(document.getElementById('app') as HTMLElement)
