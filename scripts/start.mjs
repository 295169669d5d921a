import './node.mjs';

import('./commands/start.mjs');
