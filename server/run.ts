import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { readThrough } from './database/storage';
import { networkAddresses } from './http/origin';
import { type PageSource, prepareData, type RunningServer, startServer, unusable } from './server';
import { readSettings, type ServerSettings, SettingError } from './settings';

function welcome({ address, port, demo }: RunningServer, { host, tls, dataDir }: ServerSettings) {
  const scheme = tls ? 'https' : 'http';
  const isOpen = host === '0.0.0.0' || host === '::';
  const lines = [
    '',
    '  BrivanePro is ready.',
    '',
    `  On this machine   ${address}`,
    ...(isOpen ? networkAddresses().map((each) => `  On a tablet       ${scheme}://${each}:${port}`) : []),
    ...(demo ? [`  Demo sign-in      ${demo.email}   password: ${demo.password}`] : []),
    `  Data              ${dataDir}`,
    '',
  ];
  console.log(lines.join('\n'));
}

const helperTasks = {
  /** A large salon takes much memory while it is made. */
  '--only-prepare': prepareData,
  /** Where a file was cut off, reading it ends the process at once. */
  '--only-check': ({ dataDir }: ServerSettings) => readThrough(join(dataDir, 'tree')),
} satisfies Record<string, (settings: ServerSettings) => Promise<void>>;

type HelperTask = keyof typeof helperTasks;

/** Does a task in a process of its own, which ends with this one at the latest, and tells whether it was done. */
async function doElsewhere(task: HelperTask): Promise<boolean> {
  const [, program = '', ...words] = process.argv;
  // What a salon is made of lives long: it is moved less often when there is room for it.
  const child = spawn(process.execPath, ['--max-semi-space-size=64', program, ...words, task], {
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  const [code] = await once(child, 'exit');
  return code === 0;
}

async function prepareElsewhere({ dataDir }: ServerSettings) {
  if (await doElsewhere('--only-prepare')) return;
  throw new SettingError(`The demo salon could not be written to ${dataDir}. Is there room on the disk?`);
}

async function checkElsewhere({ dataDir }: ServerSettings) {
  if (!(await doElsewhere('--only-check'))) throw unusable(dataDir, 'it cannot be read to its end');
}

async function run(pageSource?: PageSource) {
  // Customers and passwords are for nobody else on this machine.
  process.umask(0o077);
  const settings = readSettings(process.env, process.argv.slice(2), process.cwd());
  for (const [name, task] of Object.entries(helperTasks)) {
    if (!process.argv.includes(name)) continue;
    process.once('disconnect', () => process.exit(1));
    // Whoever has started this process tells what it means.
    const work = process.connected ? task(settings) : Promise.resolve();
    const isDone = await work.then(
      () => true,
      (error) => name !== '--only-check' && fail(error),
    );
    process.exit(isDone ? 0 : 1);
  }
  const server = await startServer(settings, {
    prepare: prepareElsewhere,
    check: checkElsewhere,
    ...(pageSource ? { pageSource } : {}),
  });
  welcome(server, settings);
  let closing: Promise<void> | undefined;
  const stop = () => {
    closing ??= server.close().then(() => process.exit(0), fail);
  };
  process.on('SIGTERM', stop);
  process.on('SIGINT', () => {
    // Whoever presses the keys twice does not want to wait.
    if (closing) process.exit(1);
    stop();
  });
}

function fail(error: unknown) {
  const isSetting = error instanceof SettingError;
  console.error(isSetting ? `\n  ${error.message}\n` : error);
  process.exit(isSetting ? 2 : 1);
}

/** Starts the server as a program: settings from outside, words for its owner, an end in good order. */
export function runServer(pageSource?: PageSource) {
  // When its terminal is closed, its words are lost, and nothing else.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => undefined);
  run(pageSource).catch(fail);
}
