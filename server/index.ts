/*
 * Starts the server as soon as this module is loaded.
 */
import { runServer } from './run';

runServer();
