import { render } from 'preact'
import '~/app/tokens.css'
import { Gallery, Pieces } from './frame/Gallery'

const place = document.getElementById('app')
if (place) render(innerWidth > 768 ? <Gallery /> : <Pieces />, place)
