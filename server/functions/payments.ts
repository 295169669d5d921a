import { isRecord, Refusal } from '../http/exchange';
import { asPlatform } from '../payments/mode';
import { onlineOperations } from '../payments/onlineOperations';
import { terminalOperations } from '../payments/terminalOperations';
import { type FunctionRequest, forSalon, requiredKey, requiredText } from './function';

/** The operation that a request names, among those of one function. */
function operationIn<Operation>(operations: Readonly<Record<string, Operation | undefined>>, type: string): Operation {
  const operation = Object.hasOwn(operations, type) ? operations[type] : undefined;
  if (!operation) throw new Refusal(400, `There is no operation "${type}".`);
  return operation;
}

const actionIn = ({ actions }: FunctionRequest): FunctionRequest => {
  if (!isRecord(actions)) throw new Refusal(400, '"actions" is missing.');
  return actions;
};

/** They stand in for a payment platform: everything can be seen and tried, and no money moves. */
export const paymentsFunctions = {
  stripeTpe: forSalon((request, businessId, _caller, { database }) => {
    const type = requiredText(request, 'type').replace(/^stripeTpe\./, '');
    const operation = operationIn(terminalOperations, type);
    return asPlatform(database, () => operation({ database, businessId }, request));
  }),

  onlinePayment: forSalon(
    (request, businessId, _caller, { database }) => {
      const action = actionIn(request);
      const operation = operationIn(onlineOperations, requiredText(action, 'type'));
      return asPlatform(database, () => operation({ database, businessId }, action));
    },
    (request) => requiredKey(actionIn(request), 'businessId'),
  ),
};
