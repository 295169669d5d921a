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

/**
 * Waits for a command as `await` would, which an old Node doesn't know outside of functions: one that ends before its work
 * is done has failed.
 */
export function run(command) {
  const complain = () => {
    if (process.exitCode !== undefined) return;
    console.error('The command ended before its work was done.');
    process.exitCode = 1;
  };
  process.on('exit', complain);
  command.then(() => process.off('exit', complain));
}
