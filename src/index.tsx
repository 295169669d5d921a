/*
 * Starts the app in the browser, with the guards for taps and for the way back set up before the
 * first screen is drawn.
 */
import './platform/fonts.css';
import './platform/turns';
import { AppRegistry } from 'react-native';
import { ignoreStrayTaps } from './platform/doubleTap';
import { guardWayBack } from './platform/focus';
import { AppStoreProvider } from './shell/AppStoreProvider';

ignoreStrayTaps();
guardWayBack();
AppRegistry.registerComponent('BrivanePro', () => AppStoreProvider);
// Looks the app up by name, so it has to be registered first, under the same one.
AppRegistry.runApplication('BrivanePro', { rootTag: document.getElementById('root') });
