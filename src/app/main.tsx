import { render } from 'preact'
import './tokens.css'
import { installBridge } from './bridge'
import { Router } from './Router'

installBridge()
const place = document.getElementById('app')
if (place) render(<Router />, place)
