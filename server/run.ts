import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { networkAddresses } from './http/origin';
import { type PageSource, prepareData, type RunningServer, startServer } from './server';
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

const onlyPrepare = '--only-prepare';

/** A large salon takes much memory while it is made: it is made in a process that ends. */
async function prepareElsewhere() {
  const [, program = '', ...words] = process.argv;
  const child = spawn(process.execPath, [program, ...words, onlyPrepare], { stdio: 'inherit' });
  const [code] = await once(child, 'exit');
  if (code !== 0) throw new SettingError('The demo salon could not be prepared.');
}

async function run(pageSource?: PageSource) {
  const settings = readSettings(process.env, process.argv.slice(2), process.cwd());
  if (process.argv.includes(onlyPrepare)) return prepareData(settings);
  const server = await startServer(settings, {
    prepareData: prepareElsewhere,
    ...(pageSource ? { pageSource } : {}),
  });
  welcome(server, settings);
  let isClosing = false;
  const stop = () => {
    if (isClosing) process.exit(1);
    isClosing = true;
    server.close().then(() => process.exit(0), fail);
  };
  process.on('SIGTERM', stop);
  process.on('SIGINT', stop);
}

function fail(error: unknown) {
  console.error(error instanceof SettingError ? `\n  ${error.message}\n` : error);
  process.exit(1);
}

/** Starts the server as a program: settings from outside, words for its owner, an end in good order. */
export function runServer(pageSource?: PageSource) {
  run(pageSource).catch(fail);
}
