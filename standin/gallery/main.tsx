import { render } from 'preact'
import '~/app/tokens.css'

const place = document.getElementById('app')
if (place) render(<main>Gallery</main>, place)
