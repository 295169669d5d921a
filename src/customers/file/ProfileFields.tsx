import { useSelector } from 'react-redux';
import { InputsRow } from '../../components/inputs/InputsRow';
import { PhoneInput } from '../../components/inputs/PhoneInput';
import { TextInput } from '../../components/inputs/TextInput';
import { getIsLargeScreen } from '../../core/globalUI/state';
import { Comment } from '../Comment';
import { businessIsBirthdayHidden, businessIsGenderHidden } from '../fieldSettings';
import { RenderMoreInfo } from '../RenderMoreInfo';
import type { Profile } from './profile';

interface ProfileFieldsProps {
  profile: Profile;
  change: (fields: Partial<Profile>) => void;
  readOnly: boolean;
  isNew: boolean;
  isSomebody: boolean;
  isNoting: boolean;
  note: () => void;
}

/** Who the customer is, and what the salon notes about them. */
export function ProfileFields({ profile, change, readOnly, isNew, isSomebody, ...comment }: ProfileFieldsProps) {
  const isBirthdayHidden = useSelector(businessIsBirthdayHidden);
  const isLargeScreen = useSelector(getIsLargeScreen);
  const isGenderHidden = useSelector(businessIsGenderHidden);
  return (
    <>
      <InputsRow label="vevent/label/customer">
        <TextInput
          value={profile.name}
          onChangeText={(name) => change({ name })}
          localizedPlaceholder="customer/placeholder/name"
          autoFocus={isNew}
          disabled={readOnly}
        />
        <PhoneInput
          country={profile.country}
          onCountryChange={(country) => change({ country })}
          number={profile.phone}
          onNumberChange={(phone) => change({ phone })}
          disabled={readOnly}
        />
        <TextInput
          value={profile.email}
          onChangeText={(email) => change({ email })}
          localizedPlaceholder="customer/placeholder/email"
          keyboardType="email-address"
          autoCapitalize="none"
          width={isLargeScreen ? 260 : 200}
          disabled={readOnly}
        />
      </InputsRow>
      {isSomebody && (
        <RenderMoreInfo
          hasCustomer
          isBirthdayHidden={isBirthdayHidden}
          isGenderHidden={isGenderHidden}
          gender={profile.gender}
          setGender={(gender) => change({ gender })}
          birthDay={profile.birthDay}
          setDay={(birthDay) => change({ birthDay })}
          birthMonth={profile.birthMonth}
          setMonth={(birthMonth) => change({ birthMonth })}
          readOnly={readOnly}
        />
      )}
      {(isNew || profile.name !== '') && (
        <Comment
          comment={profile.comment}
          setComment={(typed) => change({ comment: typed })}
          isEdited={comment.isNoting}
          edit={comment.note}
          readOnly={readOnly}
        />
      )}
    </>
  );
}
