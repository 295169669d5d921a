import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ROOM_FOR_BUTTONS } from '../../components/forms/FormHeader';
import { TextInput } from '../../components/inputs/TextInput';
import { ContactRow } from '../ContactRow';
import { formsHideBirthday, formsHideGender } from '../fieldSettings';
import { RenderMoreInfo } from '../RenderMoreInfo';
import type { Profile } from './profile';

interface ProfileFieldsProps {
  profile: Profile;
  change: (fields: Partial<Profile>) => void;
  readOnly: boolean;
  isNew: boolean;
  isSomebody: boolean;
}

/** Who the customer is. */
export function ProfileFields({ profile, change, readOnly, isNew, isSomebody }: ProfileFieldsProps) {
  const isBirthdayHidden = useSelector(formsHideBirthday);
  const isGenderHidden = useSelector(formsHideGender);
  return (
    <>
      <View style={styles.besideButtons}>
        <ContactRow
          name={
            <TextInput
              value={profile.name}
              onChangeText={(name) => change({ name })}
              localizedPlaceholder="customer/placeholder/name"
              autoFocus={isNew}
              disabled={readOnly}
            />
          }
          country={profile.country}
          setCountry={(country) => change({ country })}
          phone={profile.phone}
          setPhone={(phone) => change({ phone })}
          email={profile.email}
          setEmail={(email) => change({ email })}
          disabled={readOnly}
        />
      </View>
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
    </>
  );
}

const styles = StyleSheet.create({ besideButtons: { marginRight: ROOM_FOR_BUTTONS } });
