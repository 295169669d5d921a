import './node.mjs';

import('./commands/control.mjs');
