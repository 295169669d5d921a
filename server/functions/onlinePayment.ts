import { forSalon } from './function';

export const onlinePaymentFunctions = {
  getCustomerSearchApiKey: forSalon(async (_request, businessId, { uid }, { searchKeys }) => ({
    apiKey: await searchKeys.ofBusiness(businessId, uid),
  })),
};
