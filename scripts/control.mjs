import { existsSync, readFileSync } from 'node:fs';
import { request as httpRequest } from 'node:http';
import { request as httpsRequest } from 'node:https';
import { join } from 'node:path';

const dataDir = process.env.DATA_DIR || 'data';
const file = [join(dataDir, 'control.json'), join('data', 'large', 'control.json')].find((each) => existsSync(each));
if (!file) {
  console.error('No server runs on this data. Start it with "npm start", with the same DATA_DIR.');
  process.exit(1);
}

const { address, secret } = JSON.parse(readFileSync(file, 'utf8'));

function send(words) {
  const start = address.startsWith('https:') ? httpsRequest : httpRequest;
  return new Promise((resolve, reject) => {
    const request = start(`${address}/control`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${secret}`, 'Content-Type': 'application/json' },
      // The certificate names the salon's address, and this asks the same machine by its local one.
      rejectUnauthorized: false,
    });
    request.on('error', reject);
    request.on('response', async (response) => {
      let text = '';
      for await (const part of response.setEncoding('utf8')) text += part;
      resolve(JSON.parse(text));
    });
    request.end(JSON.stringify({ words }));
  });
}

try {
  const { done, text, errorMessage } = await send(process.argv.slice(2));
  console.log(text ?? errorMessage);
  process.exitCode = done ? 0 : 1;
} catch (error) {
  console.error(`The server at ${address} does not answer (${error.code ?? error.message}). Is it running?`);
  process.exitCode = 1;
}
