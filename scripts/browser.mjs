/** Ends the program when journeys or measurements would find no browser, before anybody has waited for the rest. */
export async function requireBrowser() {
  const { runnerImport } = await import('vite');
  const { module } = await runnerImport('./journeys/browsers.ts', { configFile: false, logLevel: 'error' });
  try {
    module.findBrowser();
  } catch (error) {
    console.error(`\n  ${error.message}\n`);
    process.exit(1);
  }
}
