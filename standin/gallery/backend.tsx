import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { searchFullTextDestn } from '~/services/places/searchFullTextDestn'
import { Sample } from './frame/Sample'

/** Does the backend behind the local server answer? A fixed search for a destination tells. */
export default function Backend() {
  const [answer, setAnswer] = useState('')
  const test = async () => setAnswer(JSON.stringify(await searchFullTextDestn('北京'), null, 2))
  return (
    <Sample name="test: asks for the destination 北京">
      <Button kind="row-second" onClick={() => void test()}>
        发送
      </Button>
      <pre style={{ overflow: 'auto' }}>{answer}</pre>
    </Sample>
  )
}
