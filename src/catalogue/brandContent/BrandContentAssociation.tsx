/*
 * Lets a salon choose which services show one brand content. The selection starts from the
 * services that show it now and lives in this component until the check mark sends it, with the
 * starting list, as one action. The saga answers through the store: it either closes the form or
 * fills the blocking services, which makes the warning appear over the form. Confirming there
 * sends the pending selection again with force, and cancelling clears the blocking services while
 * the form keeps its selection.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { FormRelooked } from '../../components/forms/FormRelooked';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { WarningModal } from '../../components/layers/WarningModal';
import { WithRelooking } from '../../components/relooking';
import { AddServiceButton } from '../../components/selects/AddServiceButton';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { businessOrderedServicesTree, servicesWithSpecificBrandContent } from '../services/state';
import type { BrandContent } from './records';
import {
  blockingServicesSelector,
  hideAlreadyAssignedServicesModal,
  hideAssociationModal,
  pendingServicesSelector,
  userUpdatedServiceWithBrandContent,
} from './state';

interface BrandContentAssociationProps {
  brandContentId: string;
  brandContent: BrandContent;
}

/** The services beside which customers see a content. */
export function BrandContentAssociation({ brandContentId, brandContent }: BrandContentAssociationProps) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const servicesTree = useSelector(businessOrderedServicesTree);
  // The list is frozen at the first render, since useState ignores later arguments. It is the base
  // against which the saga works out what was added and removed, so it has to stay what the user
  // started from even when the store changes meanwhile.
  const [associatedServices] = useState(
    useSelector((state: State) => servicesWithSpecificBrandContent(state, { brandContentId }), sameIds),
  );
  const blocking = useSelector(blockingServicesSelector);
  const pending = useSelector(pendingServicesSelector);
  const [selected, setSelected] = useState(associatedServices);
  // Undefined until the first layout; the selector below then gets the measured width as its
  // limit.
  const [width, setWidth] = useState<number>();

  // Takes the services as an argument because the form sends its own selection, while the warning
  // sends the one that the store kept when it asked.
  const save = (servicesId: readonly string[], force?: boolean) =>
    dispatch(
      userUpdatedServiceWithBrandContent({
        businessId,
        servicesId,
        brandContentId,
        brandContent,
        servicesTree,
        associatedServices,
        force,
      }),
    );
  const closeQuestion = () => dispatch(hideAlreadyAssignedServicesModal());

  return (
    <>
      <WithRelooking>
        <FormRelooked
          headerTitle="admin/brand_content/associatedTitle"
          headerActions={[
            { icon: 'md-arrow-back', onPress: () => dispatch(hideAssociationModal()) },
            { icon: 'md-checkmark', isMain: true, onPress: () => save(selected) },
          ]}
        >
          <InputsRow label="admin/brand_content/brandNameLabel">
            <TextInput disabled width={400} value={brandContent.name} />
          </InputsRow>
          <InputsRow label="admin/brand_content/selectService">
            <View style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
              <InlineMultiRelooked
                colorHidden
                tree={servicesTree}
                value={selected}
                setValue={setSelected}
                maxWidth={width}
                withButton={AddServiceButton}
              />
            </View>
          </InputsRow>
        </FormRelooked>
      </WithRelooking>
      {Boolean(blocking?.length) && (
        <WarningModal
          icon={WarningIcon}
          localizedTitle="admin/brand_content/associatedContent"
          bodyText="admin/brand_content/forceMessage"
          submitButtonText="actions/save"
          cancelButtonText="actions/cancel"
          displayDismissBtn
          onSubmit={() => save(pending, true)}
          dismiss={closeQuestion}
        />
      )}
    </>
  );
}

/**
 * Compares by content, so that a new array with the same ids in the same order causes no render.
 * The order counts: a,b and b,a are different.
 */
const sameIds = (one: readonly string[], other: readonly string[]): boolean => one.join() === other.join();
