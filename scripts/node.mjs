/**
 * Ends the program where Node is too old. An old one can't even read newer words or imports, so this file and each
 * command's first one have none: the rest is only read afterwards.
 */
const oldest = [20, 19];
const [major, minor] = process.versions.node.split('.').map(Number);

if (major < oldest[0] || (major === oldest[0] && minor < oldest[1])) {
  console.error(`\n  BrivanePro needs Node ${oldest.join('.')} or newer. This is ${process.versions.node}.\n`);
  process.exit(1);
}
