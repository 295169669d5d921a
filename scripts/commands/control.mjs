import { existsSync, readFileSync } from 'node:fs';
import { request as httpRequest } from 'node:http';
import { request as httpsRequest } from 'node:https';
import { resolve as absolute, join } from 'node:path';
import { json } from 'node:stream/consumers';

/** Without DATA_DIR the server keeps its data in one of two folders, after the size of its demo salon. */
const folders = process.env.DATA_DIR ? [process.env.DATA_DIR] : ['data', join('data', 'large')];

function send({ address, secret }, words) {
  const start = address.startsWith('https:') ? httpsRequest : httpRequest;
  return new Promise((resolve, reject) => {
    const request = start(`${address}/control`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${secret}`, 'Content-Type': 'application/json' },
      // The certificate names the salon's address, and this asks the same machine by its local one.
      rejectUnauthorized: false,
    });
    request.on('error', reject);
    request.on('response', (response) => json(response).then(resolve, reject));
    request.end(JSON.stringify({ words }));
  });
}

/** The answer of the first server that runs; the file of one that was killed may still be there. */
async function ask(words) {
  for (const file of folders.map((folder) => join(folder, 'control.json')).filter(existsSync)) {
    const answer = await send(JSON.parse(readFileSync(file, 'utf8')), words).catch(() => undefined);
    if (answer) return answer;
  }
  return {
    text: `No server runs on the data in ${absolute(folders[0])}. Start it with "npm start", with the same DATA_DIR.`,
  };
}

const { done, text, errorMessage } = await ask(process.argv.slice(2));
if (done) console.log(text);
else {
  console.error(text ?? errorMessage);
  process.exitCode = 1;
}
