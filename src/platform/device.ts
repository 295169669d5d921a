import { version } from '../../package.json';
import { uuid } from './identifiers';
import { storage } from './storage';
import { systemName } from './system';

const userAgent = (): string => (typeof navigator === 'undefined' ? '' : navigator.userAgent);

const found = (pattern: RegExp): string | undefined => pattern.exec(userAgent())?.[1];

/** What a browser tells of the tablet that it runs on. */
export const device = {
  applicationVersion: (): string => version,

  /** An iPad's browser names its own version, which is that of the system. */
  systemVersion: (): string =>
    found(systemName === 'ios' ? /Version\/([\d.]+)/ : /Android ([\d.]+)/) ?? found(/Chrome\/([\d.]+)/) ?? '0',
  systemTitle: (): string => (systemName === 'ios' ? 'iOS' : 'Android'),
  model: (): string =>
    systemName === 'ios' ? 'iPad' : (found(/Android [\d.]+; ([^;)]+)/) ?? found(/\(([^;)]+)/) ?? 'Tablet'),
  maker: (): string => (systemName === 'ios' ? 'Apple' : navigator.vendor || 'Android'),

  /** A page is not told any number of the device: one is made once per installation. */
  id: (): Promise<string> => storage.getOrMake('deviceId', uuid),
};
