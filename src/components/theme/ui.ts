import { Dimensions } from 'react-native';
import { systemName } from '../../platform/system';

const largeScreenThreshold = 1300;
/** Read once: turning the device later changes neither sizes nor paddings that were chosen from it. */
const isLargeScreen = Dimensions.get('window').width >= largeScreenThreshold;

/** Of overlapping surfaces the one with the higher number is drawn above. */
const layers = {
  button: 1,
  intervalsSelect: 2,
  calendarTooltip: 3,
  leftPanel: 3,
  toolbar: 3,
  modalForm: 4,
  secondRouteModalForm: 5,
  selectNoItems: 6,
  dropdown: 6,
  modalFormButton: 7,
  prompt: 8,
  certificateModal: 9,
  noInternet: 10,
  appUpdate: 11,
  timeGate: 12,
  maintenance: 13,
  remoteControl: 14,
} as const;

const fontWeights = {
  light: '300',
  regular: '400',
  semiBold: systemName === 'ios' ? '600' : 'bold',
  bold: '700',
  extraBold: '800',
} as const;

export const UI = {
  accentColor: '#222',
  backgroundGrey: '#f4f5f6',
  borderColor: '#D9D9D9',
  borderLightColor: '#EBEFF3',
  borderWidth: 1,
  calendarMainHeaderHeight: 44,
  calendarBindingsHeaderHeight: 30,
  calendarAttendancesHeaderHeight: 140,
  calendarTooltipHeight: 100,
  timelineWidth: 60,
  minCellHeight: 10,
  optimalCellHeight: 12,
  footerHeight: 90,
  toolbarHeight: 61,
  leftPanelWidth: 251,
  leftPanelLargeWidth: 300,
  largeScreenThreshold,
  /** Narrower than any tablet that is held sideways. */
  uprightBelow: 1000,
  isLargeScreen,
  priceInputWidth: isLargeScreen ? 120 : 90,
  grey: '#606060',
  linkColor: '#606060',
  grey400: '#BFC5C3',
  grey400ForPie: { r: 191, g: 197, b: 195 },
  blueForClickAndCollect: '#63B3ED',
  primary: '#48bb78',
  disabledPrimary: '#ff97b9',
  textColor: '#080808',
  textGreyColor: '#8e8e93',
  showConnectionWarningAfter: 2,
  showFatConnectionWarningAfter: 10,
  layers,
  fontWeights,
} as const;
