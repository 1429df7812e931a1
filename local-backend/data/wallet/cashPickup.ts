import { addDaysToDateKey } from '../../../src/domain/dateKeys';
import { dateKeyInTimezone, zonedLocalToIso } from '../../../src/domain/zonedTime';
import { records, type State } from '../../core/State';

const ZONE = 'Asia/Tokyo';

/** The places at which coaches can collect cash. */
export const PICKUP_LOCATIONS = [
  {
    id: 'hirafu',
    name_en: 'Niseko Hirafu desk',
    name_zh_cn: '二世谷比罗夫服务台',
    name_zh_tw: '二世谷比羅夫服務台',
    address_en: 'Hirafu-zaka Street, Kutchan, Hokkaido',
    address_zh_cn: '北海道俱知安町比罗夫坂',
    address_zh_tw: '北海道俱知安町比羅夫坂',
    timezone: ZONE,
  },
  {
    id: 'happo',
    name_en: 'Hakuba Happo desk',
    name_zh_cn: '白马八方服务台',
    name_zh_tw: '白馬八方服務台',
    address_en: 'Happo bus terminal, Hakuba, Nagano',
    address_zh_cn: '长野县白马村八方巴士总站',
    address_zh_tw: '長野縣白馬村八方巴士總站',
    timezone: ZONE,
  },
];

export interface PickupSlot {
  id: string;
  locationId: string;
  startsAt: string;
}

/** The pickup times of the next three days, for each location. */
export function pickupSlots(state: State): PickupSlot[] {
  const today = dateKeyInTimezone(state.now(), ZONE);
  const times = [1, 2, 3].flatMap((ahead) =>
    ['08:00', '17:00'].map((time) => zonedLocalToIso(addDaysToDateKey(today, ahead), time, ZONE)),
  );
  return PICKUP_LOCATIONS.flatMap(({ id: locationId }) =>
    times.map((startsAt) => ({
      id: `${locationId}-${Date.parse(startsAt)}`,
      locationId,
      startsAt,
    })),
  );
}

/** The place and time of a slot, also after it has passed. */
export function appointmentOf(slotId: string) {
  const [locationId, startsAt] = slotId.split('-');
  const location = PICKUP_LOCATIONS.find(({ id }) => id === locationId);
  return { location, startsAt: location && new Date(Number(startsAt)).toISOString() };
}

/** Pickup times that are full because of other coaches, who do not exist in the sample data. */
export const slotsFilledByOthers = records(() => new Set<string>());
