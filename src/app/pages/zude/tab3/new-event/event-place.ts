import { Answer } from '../../../../lists/answer';
import { Code, same } from '../../../../models/codes';
import { linesOf } from '../../../../models/lines';
import { ServerReply, refusalIn } from '../../../../models/server-reply';
import { TRY_AGAIN } from '../../../../navigation/page-actions';

/** By the names under which users report their failures. */
const PATHS = {
  findCityByProvince: '/api/v1/event/findCityByProvince',
  findzoneandarea: '/api/v1/event/findzoneandarea',
  findarea: '/api/v1/event/findareaByCity',
};

const SHANGHAI = '350008726';

export interface PlaceOption {
  id: Code;
  value: string;
}

interface PlaceReply extends ServerReply {
  city?: PlaceOption[];
  zone?: string;
  section?: Code;
}

type Query = Record<string, Code>;
type Ask = (path: string, query: Query) => Promise<PlaceReply | null>;

/** What an event says of it. */
export type Place = Pick<EventPlace, 'province' | 'city' | 'service_addr' | 'area'>;

/**
 * Where the device of a new event stands, and what follows from that. Each choice has look-ups of its own, so that
 * a late answer never belongs to another one.
 */
export class EventPlace {
  province: Code = '';
  /** The number of the project under which the device is serviced. */
  loc_num = '';
  cities = this.lookUpCities();
  private chosenCity: Code = '';
  private zone = this.lookUpZone();
  private section = this.lookUpSection();

  constructor(
    private readonly ask: Ask,
    private readonly tell: (text: string) => void,
  ) {}

  /** Stays only while the province has it. */
  get city() {
    const held = this.cities.value?.some(({ id }) => same(id, this.chosenCity));
    return held ? this.chosenCity : '';
  }

  /** What was chosen, also while the province's cities are on their way. */
  get chosen() {
    return `${this.province} ${this.chosenCity}`;
  }

  get service_addr() {
    return this.city ? (this.zone.value ?? '') : '';
  }

  get area() {
    return this.city ? (this.section.value ?? '') : '';
  }

  choose(province: Code, city: Code) {
    if (!same(province, this.province)) {
      this.province = province;
      this.cities = this.lookUpCities();
    }
    this.chosenCity = city;
    this.zone = this.lookUpZone();
    this.section = this.lookUpSection();
    void this.missing().then((why) => {
      if (why && why !== TRY_AGAIN) this.tell(why);
    });
  }

  /** `missing` has to wait for a server. */
  get asks() {
    return [this.cities, this.zone, this.section].some(
      ({ loading, failure }) => loading || failure,
    );
  }

  /** Waits for what is on its way and asks again for what did not come. Empty when all is there. */
  async missing() {
    if (!this.province) return '';
    const { cities } = this;
    if (!(await cities.ready())) return cities.failure;
    if (!this.city) return '';
    const { zone, section } = this;
    return (await zone.ready()) && (await section.ready()) ? '' : zone.failure || section.failure;
  }

  private lookUpCities() {
    const { province } = this;
    return new Answer(async () => {
      const { city } = await this.request('findCityByProvince', { province });
      return linesOf(city);
    });
  }

  private lookUpZone() {
    const { province, chosenCity } = this;
    return new Answer(async () => {
      if (same(chosenCity, SHANGHAI)) return '上海市';
      return (await this.request('findzoneandarea', { cid: province })).zone ?? '';
    });
  }

  private lookUpSection() {
    const { chosenCity: city_id, loc_num } = this;
    return new Answer(async () => {
      return (await this.request('findarea', { city_id, loc_num })).section ?? '';
    });
  }

  private async request(name: keyof typeof PATHS, query: Query) {
    const reply = await this.ask(PATHS[name], query).catch((failure: unknown) => {
      console.warn(name, failure);
      throw new Error(TRY_AGAIN);
    });
    if (!reply || refusalIn(reply)) throw new Error(`${name}失败`);
    return reply;
  }
}
