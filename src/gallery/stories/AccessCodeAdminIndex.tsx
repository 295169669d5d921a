/*
 * Shows the page of access codes inside a sample salon, where what it dispatches is logged under
 * the names below.
 */
import { AccessCodesAdmin } from '../../auth/accessCodes/AccessCodesAdmin';
import { businessAccessCodesHaveChanged, userDeleteAccessCode } from '../../auth/accessCodes/actions';
import { SamplePage } from '../SamplePage';
import { accessCodes } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * A screen is looked up by its name and then the names of its props, in the order in which they
 * are passed. A key that does not match is logged as it stands.
 */
const calls = {
  AccessCodesForm: 'onAccessCodeCreate',
  'AccessCodesForm accessCodeId isMaster': 'onAccessCodeEdit',
  [userDeleteAccessCode.type]: 'onAccessCodeDelete',
};

export default {
  title: 'AccessCodeAdminIndex',
  stories: [
    {
      name: 'Default',
      // SamplePage first dispatches access codes of null and then these records, so the codes come
      // last.
      render: ({ action, knobs }) => (
        <SamplePage action={action} records={[businessAccessCodesHaveChanged({ accessCodes })]} calls={calls}>
          <AccessCodesAdmin isNotActive={knobs.boolean('isDisplayingAccessCodeNotEnabledInTest', false)} />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;
