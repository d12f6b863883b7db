import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Finds the project's own commands first, and with them its Node.js, also where npm did not start the tool. */
const folder = join(import.meta.dirname, '../node_modules/.bin');
if (!existsSync(folder)) {
  console.error('Nothing is installed yet: run "npm ci".');
  process.exit(1);
}
process.env['PATH'] = [folder, process.env['PATH']].join(delimiter);
