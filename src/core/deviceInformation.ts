import { device } from '../platform/device';

export const getAppVersion = (): string => device.applicationVersion();
export const getOSVersion = (): string => device.systemVersion();
export const getDeviceId = (): Promise<string> => device.id();
export const getModel = async (): Promise<string> => device.model();
/** The name of the system; the maker of the device is `getSWBrand`. */
export const getBrand = async (): Promise<string> => device.systemTitle();
export const getSWBrand = async (): Promise<string> => device.maker();
export const getSerialNumber = (): Promise<string> => device.id();
export const getSoftwareVersion = async (): Promise<string> => device.systemVersion();

/** Goes with receipts and with the events of the technical journal: the version, and a mark of this run. */
export const deviceInfo: { readonly version: string; readonly device: string } = {
  version: getAppVersion(),
  device: `${Math.floor(Math.random() * 999_999_999)}${Date.now()}`,
};
