/*
 * Shows a fixed introduction to the service, with the operator's name taken from the settings
 * once, when the module loads.
 */
import { TextPage } from '~/components/account/TextPage'
import { settings } from '~/platform/settings'

const introduction = `${settings.operatorName}以“Veltran商旅”为服务品牌，秉持“让出差更简单，让管理更透明”的理念，为企业提供一站式差旅管理。我们的机票覆盖国内外主要航空公司，酒店遍及全球主要城市；服务包括查询预订、对账单、差旅分析报告，以及与企业自有系统对接的数据接口。经验丰富的差旅顾问团队全天候在线，从预订到退改，全程为您提供支持。`

export default function IntroduceSVK() {
  return (
    <TextPage title="Sorvik差旅介绍">
      <p>{introduction}</p>
    </TextPage>
  )
}
