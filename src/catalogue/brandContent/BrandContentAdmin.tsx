import { mdiMagnify } from '@mdi/js';
import { useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Glyph } from '../../components/Glyph';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Sideways } from '../../components/layout/Sideways';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';
import { servicesWithSpecificBrandContent } from '../services/state';
import { BrandContentAssociation } from './BrandContentAssociation';
import { thumbnailOf } from './media';
import { Preview } from './Preview';
import type { BrandContent } from './records';
import { associationModalSelector, brandContentSelector, displayAssociationModal, hideAssociationModal } from './state';

const INFORMATION = ['info1', 'info2', 'info3'] as const;
const COLUMNS = ['brand', 'range', 'serviceName', 'preview', 'relatedServices', 'manage'] as const;

/** What partner brands tell about their products, and the services that show it. */
export function BrandContentAdmin() {
  const dispatch = useDispatch();
  const contents = useSelector(brandContentSelector) ?? {};
  const isAssociating = useSelector(associationModalSelector);
  const [managedId, setManagedId] = useState<string>();
  const managed = managedId === undefined ? undefined : contents[managedId];
  useEffect(
    () => () => {
      dispatch(hideAssociationModal());
    },
    [dispatch],
  );

  if (isAssociating && managedId && managed) {
    return <BrandContentAssociation brandContentId={managedId} brandContent={managed} />;
  }
  return (
    <WithRelooking>
      <ScrollView contentContainerStyle={styles.page}>
        {INFORMATION.map((name) => (
          <LocalizedText key={name} path={`admin/brand_content/${name}`} style={styles.information} />
        ))}
        <Sideways leastWidth={640}>
          <ContainerBoxShadow style={styles.table}>
            <View role="row" style={[styles.row, styles.header]}>
              {COLUMNS.map((name) => (
                <LocalizedText
                  key={name}
                  role="columnheader"
                  path={`admin/brand_content/${name}`}
                  style={[styles.cell, styles.bold]}
                />
              ))}
            </View>
            {Object.entries(contents).map(([contentId, content]) => (
              <BrandRow
                key={contentId}
                contentId={contentId}
                content={content}
                onManagePress={() => {
                  setManagedId(contentId);
                  dispatch(displayAssociationModal());
                }}
                onPreviewPress={() =>
                  dispatch(currentPromptHasChanged({ component: Preview, componentProps: { content } }))
                }
              />
            ))}
          </ContainerBoxShadow>
        </Sideways>
      </ScrollView>
    </WithRelooking>
  );
}

interface BrandRowProps {
  contentId: string;
  content: BrandContent;
  onManagePress: () => void;
  onPreviewPress: () => void;
}

function BrandRow({ contentId, content, onManagePress, onPreviewPress }: BrandRowProps) {
  const related = useSelector(
    (state: State) => servicesWithSpecificBrandContent(state, { brandContentId: contentId }).length,
  );
  return (
    <View role="row" style={styles.row}>
      <Text style={styles.cell}>{content.brand}</Text>
      <Text style={styles.cell}>{content.gamme}</Text>
      <Text style={styles.cell}>{content.name}</Text>
      <View style={styles.cell}>
        {content.media && <BrandContentThumbnail content={content} onPress={onPreviewPress} />}
      </View>
      <Text style={styles.cell}>{related}</Text>
      <View style={styles.cell}>
        <Link text="admin/brand_content/manage" onPress={onManagePress} style={styles.link} />
      </View>
    </View>
  );
}

function BrandContentThumbnail({ content, onPress }: { content: BrandContent; onPress: () => void }) {
  const translate = useTranslate();
  return (
    <Touchable aria-label={translate('admin/brand_content/preview')} onPress={onPress} style={styles.thumbnail}>
      <Image source={{ uri: thumbnailOf(content) }} resizeMode="contain" style={styles.picture} />
      <Glyph path={mdiMagnify} color={colors.white} size={32} style={styles.magnifier} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 8 },
  information: { color: colors.grey900, lineHeight: 20 },
  table: { marginTop: 12, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
  header: { borderTopWidth: 0, backgroundColor: colors.grey100 },
  cell: { flex: 1 },
  bold: { fontWeight: UI.fontWeights.bold },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  thumbnail: { width: 120, maxWidth: '100%', height: 90, alignItems: 'center', justifyContent: 'center' },
  picture: { position: 'absolute', width: '100%', height: 90, borderRadius: 6 },
  magnifier: { filter: 'drop-shadow(0 0 3px rgba(0, 0, 0, 0.7))' },
});
