/*
 * Draws the suggestion form and holds no input itself: each control shows a field of one Advice
 * model and hands changes back through set or setPictures, which also clear its mark that the
 * suggestion has been sent. The button runs submit, which stops at a missing type, then uploads
 * the pictures, then sends the text.
 */
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Segmented } from '~/components/kit/forms/Segmented'
import { ImagePicker } from '~/components/kit/pictures/ImagePicker'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { Advice } from './Advice'
import styles from './advice.module.css'

/**
 * The label doubles as the value, so the chosen wording itself is sent as QuestionTitle, and an
 * earlier try is looked up by that same title and content.
 */
const types = ['系统BUG', '优化建议', '吐槽'].map((label) => ({ label, value: label }))

export default HOC()(function AdvicePage() {
  const { Account } = useUser()
  // begin reads the earlier suggestions that a repeated try is compared with. setPictures and
  // submit are handed to the controls without their object below, which works because Advice binds
  // its actions.
  const advice = useModel(
    () => new Advice(Account),
    (made) => made.begin(),
  )
  useEffect(() => QlpTrack('吐槽建议'), [])
  return (
    <Page>
      <Navbar>吐槽建议</Navbar>
      <Cards>
        <Card className={styles.types}>
          <Segmented options={types} value={advice.type} onChange={(type) => advice.set('type', type)} />
        </Card>
        <Card rows title="请留下您宝贵的意见，以帮助我们做的更好" className={styles.text}>
          <InputItem
            textarea
            placeholder="请简要描述您所遇到的问题，我们会尽快为您解决"
            value={advice.text}
            onChange={(text) => advice.set('text', text)}
          />
        </Card>
        <Card title="上传图片，最多上传5张">
          <ImagePicker max={5} files={advice.pictures} onChange={advice.setPictures} />
        </Card>
        <Card rows>
          <InputItem
            label="手机号码"
            type="phone"
            placeholder="请输入联系方式"
            value={advice.phone}
            onChange={(text) => advice.set('phone', text)}
          />
        </Card>
      </Cards>
      <Toolbar buttonList={[{ text: '提交', primary: true, onClick: advice.submit }]} />
    </Page>
  )
})
