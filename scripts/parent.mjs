/**
 * npm hands a signal to the shell between it and this process, and the shell keeps it to itself. When that shell is
 * gone, this process takes it as its own signal to stop.
 */
export function endWithNpm() {
  if (!process.env.npm_lifecycle_event) return;
  const parent = process.ppid;
  const watch = setInterval(() => {
    if (process.ppid === parent) return;
    clearInterval(watch);
    process.kill(process.pid, 'SIGTERM');
  }, 300);
  watch.unref();
}
