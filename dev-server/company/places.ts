/** A province, a city or a county; no two have the same id. */
export interface Place {
  id: number;
  name: string;
  /** The province of a city, the city of a county; 0 above a province. */
  pid: number;
}

/** Each province with its largest cities. A municipality is a city of its own. */
const CITIES = {
  上海市: '上海市',
  北京市: '北京市',
  天津市: '天津市',
  重庆市: '重庆市',
  江苏省: '南京市 苏州市 无锡市 常州市 南通市 徐州市',
  浙江省: '杭州市 宁波市 温州市 嘉兴市 绍兴市',
  广东省: '广州市 深圳市 佛山市 东莞市 珠海市',
  山东省: '济南市 青岛市 烟台市',
  安徽省: '合肥市 芜湖市',
  福建省: '福州市 厦门市 泉州市',
  江西省: '南昌市 赣州市',
  河南省: '郑州市 洛阳市',
  河北省: '石家庄市 保定市 唐山市',
  湖北省: '武汉市 宜昌市',
  湖南省: '长沙市 株洲市',
  四川省: '成都市 绵阳市',
  贵州省: '贵阳市 遵义市',
  云南省: '昆明市 大理市',
  陕西省: '西安市 咸阳市',
  山西省: '太原市 大同市',
  甘肃省: '兰州市 天水市',
  青海省: '西宁市',
  辽宁省: '沈阳市 大连市',
  吉林省: '长春市 吉林市',
  黑龙江省: '哈尔滨市 大庆市',
  海南省: '海口市 三亚市',
  广西壮族自治区: '南宁市 桂林市',
  内蒙古自治区: '呼和浩特市 包头市',
  宁夏回族自治区: '银川市',
  新疆维吾尔自治区: '乌鲁木齐市',
  西藏自治区: '拉萨市',
};

const COUNTIES: Record<string, string> = {
  上海市: '浦东新区 黄浦区 徐汇区 静安区 闵行区 嘉定区',
  北京市: '海淀区 朝阳区 西城区 东城区 丰台区',
  南京市: '玄武区 鼓楼区 江宁区 浦口区',
  苏州市: '姑苏区 虎丘区 吴中区',
  杭州市: '西湖区 滨江区 余杭区',
  广州市: '天河区 越秀区 番禺区',
};

export const provinces: Place[] = Object.keys(CITIES).map((name, index) => ({
  id: 101 + index,
  name,
  pid: 0,
}));

const below = (parents: Place[], first: number, names: (parent: string) => string): Place[] =>
  parents
    .flatMap(({ id: pid, name }) =>
      names(name)
        .split(' ')
        .map((own) => ({ name: own, pid })),
    )
    .map((place, index) => ({ id: first + index, ...place }));

export const cities = below(provinces, 1001, (name) => CITIES[name as keyof typeof CITIES]);

/** Smaller cities have a centre and a new district. */
export const counties = below(cities, 5001, (name) => COUNTIES[name] ?? '市辖区 高新区');
