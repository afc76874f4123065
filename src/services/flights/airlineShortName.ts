// Airlines that hold a code but are known by no short name are left out.
const names = `
  3U川航, NS河北航, KY昆航, PN西部, TV藏航, AC加航, AE华信, AF法航, K6柬航, AY芬航, AZ意航, BA英航, BI文莱航, BR长荣,
  CA国航, CI华航, CO美大陆, CX国泰, CZ南航, DL达美, EK阿联酋航, FM上航, GF海湾航, HP美西, HU海航, JL日航, KA港龙,
  KL荷航, KQ肯航, LH汉莎, LY以航, MF厦航, MH马航, MI胜安, MU东航, NH全日空, NW美西北, NX澳航, NZ新西兰航, OA奥林匹克,
  OZ韩亚, SA南非航, SC山航, SK北欧航, SQ新航, SU俄航, TG泰航, TK土航, TP葡航, UA美联航, UL斯航, VN越航, VS维珍,
  ZH深航, OX东方泰, AA美航, KE大韩, QF澳洲航, QR卡航, ET埃塞航, GA印尼鹰航, OS奥航, UX欧罗巴, 5J宿务太平洋,
  MK毛里求斯航, VV空中世界, PG曼谷航, UM津巴布韦航, MS埃航, EY阿提哈德, UO香港快运, KN联航, GS天航, G5华夏, 8L祥鹏,
  BK奥凯, 8C东星, EU成都航, HO吉祥, S7西伯利亚, KC阿斯塔纳, SV沙特航, AI印航, HX港航, AB柏林航, 9W捷特, 8M缅甸国际,
  ZG ZIPAIR, 3K捷星亚洲, TN大溪地航, OK捷克航, RJ约旦皇家, LX瑞航, MA匈牙利航, PK巴航, MX墨西哥人, AS阿拉斯加, AM墨航,
  CM巴拿马航, FI冰岛航, FT暹粒, JJ拉塔姆巴西, LA拉塔姆, MD马达加斯加航, HY乌兹航, PR菲航, B7立荣, IT台湾虎航,
  IY也门航, 7C济州航, U6乌拉尔, 8U泛非, XF符拉迪沃斯托克, WS西捷, PX新几内亚航, FV俄罗斯国家航, SN布鲁塞尔, FJ斐济航,
  HA夏威夷, IB西航, IR伊朗航, AH阿尔及利亚航, PS乌克兰国际, 5K高飞, LO波航, AR阿根廷航, BT波罗的海航, DY挪威航,
  A3爱琴海, US全美, JQ捷星, DJ维珍蓝, JK斯班, BD英伦米德兰, LG卢森堡航, EI爱尔兰航, TS加拿大越洋, JD首航, AL任航,
  JR幸福, GE复兴, OM蒙航, HR哈恩, J2阿塞航, BX釜山航, LJ真航, QW青航, TR酷航, TZ酷航, GJ长龙, DT安哥拉航, DZ东海,
  W5马汉, DR瑞丽, B6捷蓝, SY阳光乡村, NK精神, HM塞舌尔航, BE弗莱比, BF法兰西蜜蜂, BG孟航, CG巴新航, CK中货航, DE神鹰,
  D7亚航X, EG日亚航, DD飞鸟, ID巴泽, IE所罗门航, KR柬埔寨, ME中东航, NE天空欧洲, ON瑙鲁航, OR途易荷兰, AD巴西蓝色,
  BP博茨瓦纳航, CN大新华, FO飞邦迪, FW伊别克斯, JT狮航, KK阿特拉斯环球, K4卡利塔, L6毛里塔尼亚航, MB MNG, B2白俄航,
  B3不丹航, CY塞浦路斯航, HZ极光, JS高丽航, KU科威特航, KX开曼航, KZ日货航, R3雅库特, SB喀里多尼亚航, AK亚航,
  HD北海道国际, H2智利天空, JE芒果, JH富士梦幻, JI翡翠货航, MM乐桃, MP马丁航, MR匈奴航, PO极地货运, QZ印尼亚航,
  Q2马尔代夫航, RA尼航, S4亚速尔, TA塔卡, AT摩洛哥皇家, BS优速孟加拉, GK捷星日本, G3戈尔, G8印度捷行, IG子午线,
  JU塞航, JW香草, KP阿斯基, LS捷特2, LT龙江, NT宾特, PF普里梅拉, RC大西洋航, RG瓦里格, TU突尼斯航, A9格鲁吉亚航,
  FD泰亚航, FE远东航, FG阿里亚纳, FY飞萤, IX印航快运, OD巴迪, OV爱沙尼亚航, PC飞马, RU空桥货运, R2奥伦堡航,
  TX法属加勒比航, BV蓝色全景, CV卢森堡货运, GL格陵兰航, GQ天空快运, J8成功, J9半岛, P4和平, QC喀麦隆航, QG连城,
  QH越竹, SD苏丹航, UP巴哈马航, UQ乌航, CU古巴航, LD华民, NF瓦努阿图航, PA蓝色航空, QP阿卡萨, VF惠旅, VH比瓦, VJ越捷,
  BJ新突尼斯, F9边疆, GT桂航, GY多彩贵州, GZ拉罗汤加航, HF科特迪瓦航, QS智翼, QV老航, TM莫桑比克航, VX维珍美国,
  AV哥伦比亚航, AW非洲世界, EP阿塞曼, EQ塔梅, FL穿越, KB不丹皇家, LM洛根, LN利比亚航, PD波特, RO罗马尼亚航, RQ卡姆,
  SG香料, X3途易飞, AG阿鲁巴航, B8厄立特里亚航, EN多洛米蒂, JP亚德里亚, OB玻利维亚航, TB途易比利时, TC坦桑尼亚航,
  TL北领地, TT虎航澳洲, VR佛得角航, W3阿里克, YT雪人, 4N北方航, 6E靛蓝, DV斯卡特, EW欧洲之翼, G9阿拉伯航, NL沙欣,
  NP尼罗河, PW精准, UT优梯, 2P菲鹰, 4O英特捷, NU日本越洋, O3顺丰, SE XL法国, ST日耳曼尼亚, WK雪绒花, WM温德沃德,
  WX城市喷气, ZL区域快线, Z2菲亚航, 4U德国之翼, 7J塔吉克航, 7L丝绸西部, 8B翎亚, 6H以色列伊斯莱尔, SZ索蒙, VB维瓦,
  WF维德罗, XK科西嘉航, TW德威, VT塔希提航, W9蒲甘, XC科伦登, XL拉塔姆厄瓜多尔, 6T曼德勒, 9U摩尔多瓦航, 9V阿维奥,
  DG宿务快线, FB保加利亚航, KM马耳他航, XY纳斯, 2I秘鲁之星, 2J布基纳法索航, 2L赫尔维蒂, 4H孟联航, U2易捷, WN美西南,
  XJ泰亚航X, ZB君主, 7G星悦, UR乌干达航, PY苏里南航, PZ拉塔姆巴拉圭, SL泰狮航, SM开罗航, SS科西嘉国际, XQ阳光快运,
  ZE易斯达, ZF阿祖尔, BL太平洋, BW加勒比航, HG尼基, HK仰光, HV泛航, IZ阿基亚, OU克罗地亚航, SJ三佛齐, SW纳米比亚航,
  S3圣巴巴拉, WY阿曼航, YC亚马尔, 5T加拿大北方, 5Y阿特拉斯, 9C春秋, 9D天骄, UN全禄, UU留尼汪, VY伏林, V0康维亚萨,
  WG阳翼, W6威兹, Y4沃拉里斯, Y5金色缅甸, Y8金鹏, ZI蓝鹰, 3W马拉维航, VQ诺沃, V7沃洛特, 8Q奥努尔, WB卢旺达航, WW哇哦,
  YM黑山航, 3O阿拉伯航摩洛哥, BC天马, FZ迪拜, TO泛航法国, T5土库曼航, WV AERO VIP, GX北部湾
`

/**
 * Built once, when the module loads. Commas separate the entries, so a name cannot contain one,
 * and the list must not end with one: the empty entry after it would add an empty code with an
 * empty name. Should a code appear twice, the later name wins. Keys keep their capitals, which is
 * why `MU` is found and `mu` gives null.
 */
const AirlineTable = new Map(
  names.split(',').map((entry) => {
    // The list is wrapped and indented, so the first entry of each line starts with a line break
    // and blanks. Untrimmed, those would be taken for the code.
    const airline = entry.trim()
    // The first two characters are the code and the rest is the name, with no separator needed:
    // "3U川航" gives `3U` and "川航". A code of any other length would be cut in the wrong place. The
    // second trim serves names set off by a blank: "WV AERO VIP" gives `WV` and "AERO VIP", whose
    // inner blank stays.
    return [airline.slice(0, 2), airline.slice(2).trim()]
  }),
)

/** What passengers call an airline: "东航" for MU. */
export const airlineShortName = (carriercode: string): string | null => AirlineTable.get(carriercode) ?? null
