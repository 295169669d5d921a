import './node.mjs';

import('./commands/bench.mjs');
