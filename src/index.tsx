import './platform/fonts.css';
import { AppRegistry } from 'react-native';
import { AppStoreProvider } from './core/AppStoreProvider';
import { ignoreStrayTaps } from './platform/doubleTap';

ignoreStrayTaps();
AppRegistry.registerComponent('BrivanePro', () => AppStoreProvider);
AppRegistry.runApplication('BrivanePro', { rootTag: document.getElementById('root') });
