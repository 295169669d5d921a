import './node.mjs';

import('./commands/dev.mjs');
