import { Query } from '../../../auth/transport';
import { PagedList } from '../../../lists/paged-list';
import { PageReply } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** A city, or a county: the server holds both as cities. */
export interface City {
  c_city_id: number;
  name: string;
}

/** The cities below a province, or the counties below a city. */
export const citiesOf = (erp: WorkflowProvider, parent: () => Query) =>
  new PagedList<City>(
    25,
    ({ count, posStart }, name) =>
      erp.getCommonUrlInfo<PageReply<City>>('/api/v1/workflow/employee/countyIndex', {
        name,
        count,
        posStart,
        ...parent(),
      }),
    '',
  );
