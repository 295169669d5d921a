import { View } from 'react-native';
import { Form } from '../../components/forms/Form';
import { FormRelooked } from '../../components/forms/FormRelooked';
import type { FormAction } from '../../components/forms/formAction';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { OwnStore } from '../OwnStore';
import type { StoryGroup, StoryTools } from '../story';

const headerActions = ({ action }: StoryTools): FormAction[] => [
  { icon: 'md-arrow-back', onPress: action('back') },
  { icon: 'md-checkmark', isMain: true, onPress: action('validate') },
];

const leftActions = ({ action }: StoryTools): FormAction[] => [
  { text: 'actions/print', onPress: action('print') },
  {
    isDestructive: true,
    onPress: action('delete'),
    confirm: { initialProps: { text: 'actions/delete' }, confirmProps: { text: 'actions/confirmDelete' } },
  },
  { text: 'actions/duplicate', isLink: true, onPress: action('duplicate') },
];

const rightActions = ({ action }: StoryTools): FormAction[] => [
  { text: 'actions/cancel', onPress: action('cancel') },
  { icon: 'pencil', onPress: action('edit') },
  { text: 'actions/validate', arg: '45,00 €', isMain: true, onPress: action('validate') },
];

const body = (
  <View style={{ gap: 12 }}>
    {Array.from({ length: 20 }, (_, index) => (
      <View key={index} style={{ height: 64, padding: 16, borderRadius: 6, backgroundColor: colors.white }}>
        <Text>{`Ligne ${index + 1}`}</Text>
      </View>
    ))}
  </View>
);

export default {
  title: 'Form',
  stories: [
    {
      name: 'Former look',
      render: (tools) => (
        <OwnStore>
          <Form
            headerActions={headerActions(tools)}
            largeFooter={tools.knobs.boolean('largeFooter', false)}
            footerLeftActions={leftActions(tools)}
            footerRightActions={rightActions(tools)}
          >
            {body}
          </Form>
        </OwnStore>
      ),
    },
    {
      name: 'With a title',
      render: (tools) => (
        <OwnStore>
          <Form headerTitle={tools.knobs.text('headerTitle', 'actions/edit')} headerActions={headerActions(tools)}>
            {body}
          </Form>
        </OwnStore>
      ),
    },
    {
      name: 'New look',
      render: (tools) => (
        <OwnStore>
          <WithRelooking>
            <FormRelooked
              headerTitle={tools.knobs.text('headerTitle', 'actions/edit')}
              headerActions={headerActions(tools)}
              footerLeftActions={leftActions(tools)}
              footerRightActions={rightActions(tools)}
            >
              {body}
            </FormRelooked>
          </WithRelooking>
        </OwnStore>
      ),
    },
  ],
} satisfies StoryGroup;
