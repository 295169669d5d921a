/*
 * Shows a content in a dialog, below an example service with a fixed price and duration that
 * stands where a real one would. The content is read through the helpers of media, which leave out
 * addresses that can't be shown and split the description into paragraphs. Nothing is stored or
 * changed here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { MediaSlides } from './MediaSlides';
import { mediaOf, paragraphsOf } from './media';
import type { BrandContent } from './records';

interface PreviewProps {
  /**
   * Its fields are optional. Without media the slides render nothing, without a title they get an
   * empty one, and without a description there is a single empty paragraph.
   */
  content: BrandContent;
  /**
   * Shared by the card, a press outside it and the header, so it must be fine with being called
   * from any of them.
   */
  onDismiss: () => void;
}

/** A content as customers see it beside a service. */
export function Preview({ content, onDismiss }: PreviewProps) {
  const translate = useTranslate();
  return (
    <WithRelooking>
      <OverlayCard
        layer={UI.layers.prompt}
        aria-label={translate('admin/brand_content/previewInfo/modalTitle')}
        onDismiss={onDismiss}
        onPressOutside={onDismiss}
        style={styles.card}
      >
        <ModalHeader titlePath="admin/brand_content/previewInfo/modalTitle" dismiss={onDismiss} />
        <ScrollView contentContainerStyle={styles.body}>
          <View style={styles.service}>
            <View>
              <LocalizedText path="admin/brand_content/previewInfo/serviceTitle" style={styles.bold} />
              <Text style={styles.details}>{`50€ - 40 ${translate('punctuation/minDot').toLowerCase()}`}</Text>
            </View>
            <Button text="admin/brand_content/previewInfo/choose" />
          </View>
          <MediaSlides media={mediaOf(content)} title={content.title ?? ''} />
          <Text style={styles.bold}>{content.title}</Text>
          {paragraphsOf(content).map((paragraph, index) => (
            <Text key={index} style={styles.paragraph}>
              {paragraph}
            </Text>
          ))}
        </ScrollView>
      </OverlayCard>
    </WithRelooking>
  );
}

/**
 * The card stops growing at 600 wide; less the padding of 24 on both sides, 552 remain, enough for
 * a slide of 492. Its height is limited too, so a long description scrolls.
 */
const styles = StyleSheet.create({
  card: { width: '80%', maxWidth: 600, maxHeight: 500 },
  body: { padding: 24, gap: 12 },
  service: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  bold: { fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  details: { color: colors.grey800, fontSize: 13 },
  paragraph: { color: colors.grey900, lineHeight: 20 },
});
