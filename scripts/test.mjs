import './node.mjs';

import('./commands/test.mjs');
