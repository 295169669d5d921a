import './node.mjs';

import('./commands/build.mjs');
