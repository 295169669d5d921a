import { forSalon } from './function';

export const onlinePaymentFunctions = {
  getCustomerSearchApiKey: forSalon(async (_request, businessId, _caller, { searchKeys }) => ({
    apiKey: await searchKeys.ofBusiness(businessId),
  })),
};
