import { type EnvironmentName, readSettings, type Settings } from './settings';

/** Tells in which environment the application runs. Requests are answered in the order in which they were made. */
export const BVEnv = {
  getEnv(callback: (name: EnvironmentName, settings: Settings['env']) => void): void {
    readSettings().then(({ environment, env }) => callback(environment, env));
  },
};
