/** One piece of code, which comes with the main screen: prompts find it without a connection too. */
export { AccessCodeGate } from './AccessCodeGate';
export { ActionCodePad } from './ActionCodePad';
