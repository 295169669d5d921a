import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { FooterPrevNext, type FooterPrevNextProps } from '../kit/FooterPrevNext';

interface CampaignStepContainerProps extends FooterPrevNextProps {
  children: ReactNode;
}

/** The white box of a step, and the ways back and on below it. */
export const CampaignStepContainer = ({ children, ...footer }: CampaignStepContainerProps) => (
  <View style={styles.step}>
    <ContainerBoxShadow style={styles.box}>{children}</ContainerBoxShadow>
    <FooterPrevNext {...footer} />
  </View>
);

const styles = StyleSheet.create({
  step: { gap: 16 },
  box: { minHeight: 552, padding: 20, gap: 16 },
});
