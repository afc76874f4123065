/*
 * Holds the table of domestic destinations and searches it by the beginning of a name. Regions
 * write their cities in one compact string, which is taken apart once, when the module loads. A
 * search goes through one flat list in which a region is replaced by its cities, while a place
 * without children stands for itself. So '吉林' finds the city of that name and not the province,
 * and an empty text finds every place except the regions.
 */
import { selectMany } from '~/services/core/values/lists'

/**
 * One shape serves both levels, and the presence of children tells them apart. The search takes
 * `children ?? place`, so leave children out for a place without cities: an empty array would make
 * the place vanish from the results.
 */
export interface Destination {
  /**
   * Carries the prefix "CN" at both levels: 'GD' becomes 'CNGD' and 'SZX' becomes 'CNSZX'. Regions
   * and cities share one set of codes, so a new city must not reuse the code of a region or of a
   * city elsewhere; the test beside this table checks that.
   */
  code: string
  /**
   * Matched from its first character, so '重庆' finds both '重庆' and '重庆巫山机场', while '巫山' finds
   * neither.
   */
  name: string
  /** Only provinces and regions have cities. */
  children?: Destination[]
}

/**
 * Adds the country prefix in one place; region uses it for itself and for its cities, so the table
 * is written without "CN". In a region's string the leading run of capital letters is the code and
 * the rest up to the next space is the name: "SZX深圳 CAN广州" gives CNSZX with 深圳 and CNCAN with 广州.
 * A name must therefore not contain a space or begin with a Latin capital, which would be read as
 * part of the code.
 */
const city = (code: string, name: string): Destination => ({ code: `CN${code}`, name })

/** Cities are written as code and name in one: "SZX深圳 CAN广州". */
const region = (code: string, name: string, cities: string): Destination => ({
  ...city(code, name),
  children: [...cities.matchAll(/([A-Z]+)(\S+)/g)].map(([, cityCode = '', cityName = '']) => city(cityCode, cityName)),
})

/** Where a business trip in the country can go: municipalities, regions with their cities, places near Chongqing. */
export const destnations: Destination[] = [
  city('BJS', '北京'),
  city('SHA', '上海'),
  city('CKG', '重庆'),
  city('TSN', '天津'),
  region(
    'GD',
    '广东',
    'SZX深圳 CAN广州 JYN揭阳 ZUH珠海 SWA汕头 FUO佛山 GDDG东莞 GDZS中山 HUZ惠州 GDJM江门 ZHA湛江 MMMT茂名 GDZQ肇庆 MXZ梅州 GDSW汕尾 GDHY河源 GDYJ阳江 GDQY清远 GDCZ潮州 GDYF云浮 HSC韶关 GDPN普宁',
  ),
  region('HK', '香港特别行政区', 'HKG香港'),
  region(
    'ZJ',
    '浙江',
    'HGH杭州 NGB宁波 WNZ温州 ZJJX嘉兴 ZJHZ湖州 ZJSX绍兴 ZJJH金华 YIW义乌 JUZ衢州 HSN舟山 HYN台州 ZJLS丽水 ZJZJ诸暨 ZJCX慈溪 ZJYY余姚',
  ),
  region(
    'FJ',
    '福建',
    'FOC福州 XMN厦门 JJN泉州 FJPT莆田 FJZZ漳州 SQJ三明 FJNP南平 WUS武夷山 LCX龙岩 FJND宁德 FJJJ晋江 FJSS石狮',
  ),
  region(
    'TW',
    '台湾',
    'TPE台北 KHH高雄 RMQ台中 TNN台南 HUN花莲 CYI嘉义 TTT台东 KNH金门 TWXB新北 TWTY桃园 TWJL基隆 TWXZ新竹 TWML苗栗 TWZH彰化 TWNT南投 TWYL云林 PIF屏东 TWIL宜兰 MZG澎湖',
  ),
  region(
    'JS',
    '江苏',
    'NKG南京 SZV苏州 WUX无锡 CZX常州 XUZ徐州 NTG南通 YTY扬州 JSTZ泰州 JSZJ镇江 YNZ盐城 HIA淮安 LYG连云港 JSSQ宿迁 JSKS昆山 JSJY江阴 JSZJG张家港 JSCS常熟',
  ),
  region(
    'SC',
    '四川',
    'CTU成都 MIG绵阳 SCDY德阳 SCZG自贡 LZO泸州 YBP宜宾 NAO南充 DZH达州 GYS广元 SCSN遂宁 SCNJ内江 SCLS乐山 SCMS眉山 SCGA广安 SCYA雅安 BZX巴中 SCZY资阳 PZI攀枝花 XIC西昌 JZH九寨沟 KGT康定 DCY稻城 SCMEK马尔康 SCDJY都江堰 SCEMS峨眉山 LZG阆中 SCJY江油 SCGH广汉 SCJA简阳',
  ),
  region(
    'SD',
    '山东',
    'TNA济南 TAO青岛 YNT烟台 WEH威海 WEF潍坊 SDZB淄博 SDZZ枣庄 DOY东营 JNG济宁 SDTA泰安 RIZ日照 LYI临沂 SDDZ德州 SDLC聊城 SDBZ滨州 HZA菏泽 SDQF曲阜',
  ),
  region(
    'YN',
    '云南',
    'KMG昆明 LJG丽江 DLU大理 JHG西双版纳 DIG香格里拉 LUM芒市 TCZ腾冲 BSD保山 ZAT昭通 SYM普洱 LNJ临沧 WNH文山 YNQJ曲靖 YNYX玉溪 YNCX楚雄 YNMZ蒙自 YNLS泸水 YNRL瑞丽 YNML弥勒 YNXW宣威 YNGJ个旧',
  ),
  region(
    'XJ',
    '新疆',
    'URC乌鲁木齐 KHG喀什 YIN伊宁 KRL库尔勒 AKU阿克苏 HTN和田 HMI哈密 TLQ吐鲁番 KRY克拉玛依 AAT阿勒泰 TCG塔城 BPL博乐 SHF石河子 XJCJ昌吉 XJATS阿图什 XJFK阜康 XJKT奎屯 XJWS乌苏 XJWJQ五家渠 ACF阿拉尔 TWC图木舒克 XJBT北屯 XJTMG铁门关 XJSH双河 XJKKDL可克达拉 XJKY昆玉 XJHYH胡杨河 KCA库车 XJHEGS霍尔果斯 XJALSK阿拉山口 XJSW沙湾',
  ),
  region(
    'HA',
    '海南',
    'HAK海口 SYX三亚 BAR琼海 HASS三沙 HADZ儋州 HAWC文昌 HAWN万宁 HADF东方 HAWZS五指山 HADA定安 HATC屯昌 HACM澄迈 HALG临高 HABS白沙 HACJ昌江 HALD乐东 HALS陵水 HABT保亭 HAQZ琼中',
  ),
  region('SN', '陕西', 'SIA西安 SNXY咸阳 SNBJ宝鸡 SNWN渭南 SNTC铜川 ENY延安 UYN榆林 HZG汉中 AKA安康 SNSL商洛 SNHC韩城'),
  region(
    'HU',
    '湖北',
    'WUH武汉 YIH宜昌 XFN襄阳 WDS十堰 ENH恩施 SHS荆州 EHU鄂州 HUHS黄石 HUJM荆门 HUXG孝感 HUHG黄冈 HUXN咸宁 HUSZ随州 HUXT仙桃 HUQJ潜江 HUTM天门 HPG神农架 HUCB赤壁',
  ),
  region(
    'HN',
    '湖南',
    'CSX长沙 DYG张家界 CGD常德 HNY衡阳 YYA岳阳 HNZZ株洲 HNXT湘潭 WGN邵阳 HCZ郴州 LLF永州 HJJ怀化 HNYY益阳 HNLD娄底 DXJ吉首',
  ),
  region(
    'HE',
    '河南',
    'CGO郑州 LYA洛阳 NNY南阳 XAI信阳 HQQ安阳 HEKF开封 HEXX新乡 HEXC许昌 HEJZ焦作 HESQ商丘 HEPDS平顶山 HELH漯河 HEZMD驻马店 HEZK周口 HEPY濮阳 HEHB鹤壁 HESMX三门峡 HEJY济源',
  ),
  region('GZ', '贵州', 'KWE贵阳 ZYI遵义 TEN铜仁 ACX兴义 AVA安顺 BFJ毕节 LPF六盘水 KJH凯里 GZDY都匀 GZRH仁怀 GZCS赤水'),
  region(
    'GX',
    '广西',
    'NNG南宁 KWL桂林 LZH柳州 BHY北海 WUZ梧州 AEB百色 HCJ河池 YLX玉林 GXQZ钦州 GXFCG防城港 GXGG贵港 GXHZ贺州 GXLB来宾 GXCZ崇左',
  ),
  region(
    'LN',
    '辽宁',
    'SHE沈阳 DLC大连 DDG丹东 JNZ锦州 YKH营口 AOG鞍山 CHG朝阳 LNFS抚顺 LNBX本溪 LNLY辽阳 LNPJ盘锦 LNTL铁岭 LNFX阜新 LNHLD葫芦岛',
  ),
  region(
    'AH',
    '安徽',
    'HFE合肥 TXN黄山 FUG阜阳 AQG安庆 JUH池州 WHA芜湖 AHBB蚌埠 AHHN淮南 AHHB淮北 AHMAS马鞍山 AHTL铜陵 AHCZ滁州 AHSZ宿州 AHLA六安 AHBZ亳州 AHXC宣城',
  ),
  region(
    'HL',
    '黑龙江',
    'HRB哈尔滨 NDG齐齐哈尔 MDG牡丹江 JMU佳木斯 DQA大庆 HEK黑河 JXA鸡西 LDS伊春 OHE漠河 JGD加格达奇 HLSH绥化 HLHG鹤岗 HLSYS双鸭山 HLQTH七台河 HLSFH绥芬河 FYJ抚远 DTU五大连池',
  ),
  region(
    'JL',
    '吉林',
    'CGQ长春 JLJL吉林 YNJ延吉 NBS白山 TNH通化 YSQ松原 DBC白城 JLSP四平 JLLY辽源 JLHC珲春 JLMHK梅河口',
  ),
  region(
    'JX',
    '江西',
    'KHN南昌 KOW赣州 JIU九江 JDZ景德镇 SQD上饶 YIC宜春 JGS吉安 JXPX萍乡 JXXY新余 JXYT鹰潭 JXFZ抚州 JXRJ瑞金',
  ),
  region(
    'NM',
    '内蒙古',
    'HET呼和浩特 BAV包头 DSN鄂尔多斯 HLD海拉尔 CIF赤峰 TGO通辽 HLH乌兰浩特 XIL锡林浩特 WUA乌海 RLK巴彦淖尔 UCB乌兰察布 NZH满洲里 ERL二连浩特 AXF阿拉善左旗 YIE阿尔山 NZL扎兰屯',
  ),
  region(
    'SX',
    '山西',
    'TYN太原 DAT大同 YCU运城 CIH长治 LFQ临汾 LLV吕梁 WUT忻州 SXJZ晋中 SXJC晋城 SXYQ阳泉 SXSZ朔州 SXJX介休',
  ),
  region(
    'GS',
    '甘肃',
    'LHW兰州 DNH敦煌 JGN嘉峪关 GSJQ酒泉 YZY张掖 THQ天水 IQN庆阳 JIC金昌 LNL陇南 GSWW武威 GSBY白银 GSPL平凉 GSDX定西 GSLX临夏 GXH合作 GSYM玉门',
  ),
  region(
    'QH',
    '青海',
    'XNN西宁 GOQ格尔木 YUS玉树 HXD德令哈 QHHD海东 HNZ海南藏族自治州 QHHB海北藏族自治州 QHHN黄南藏族自治州 GMQ果洛藏族自治州 HTT茫崖',
  ),
  region(
    'HB',
    '河北',
    'SJW石家庄 TVS唐山 BPE秦皇岛 HDG邯郸 ZQZ张家口 CDE承德 HBBD保定 HBLF廊坊 HBCZ沧州 HBHS衡水 HBXT邢台 HBXJS辛集 HBDZS定州',
  ),
  region('NX', '宁夏', 'INC银川 ZHY中卫 GYU固原 NXSZS石嘴山 NXWZ吴忠'),
  region('AM', '澳门', 'MFM澳门'),
  region('XZ', '西藏', 'LXA拉萨 LZY林芝 RKZ日喀则 BPX昌都 XZSN山南 XZNQ那曲 NGQ阿里'),
  city('JIQ', '黔江'),
  city('WXN', '万州五桥机场'),
  city('WSK', '重庆巫山机场'),
]

/** The places whose name begins with the text: cities in place of their region. */
export const searchDestnations = (text: string): Destination[] =>
  selectMany(destnations, (place) => place.children ?? place).filter(({ name }) => name.startsWith(text))
