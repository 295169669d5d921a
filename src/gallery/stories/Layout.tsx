import { StyleSheet, View } from 'react-native';
import { FadeInView } from '../../components/layers/FadeInView';
import { Banner } from '../../components/layout/Banner';
import { BannerMain } from '../../components/layout/BannerMain';
import { Cell } from '../../components/layout/Cell';
import { CellsWrapper } from '../../components/layout/CellsWrapper';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Divider } from '../../components/layout/Divider';
import { EmptyState } from '../../components/layout/EmptyState';
import { Gap } from '../../components/layout/Gap';
import { HeaderPage } from '../../components/layout/HeaderPage';
import { Hr } from '../../components/layout/Hr';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'Layout',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs }) => (
        <View style={styles.column}>
          <BannerMain title={knobs.text('title', 'Statistiques du mois')} />
          <Banner
            values={[
              { title: "Chiffre d'affaires", value: 1_234_560 },
              { title: 'Panier moyen', value: 5430 },
              { title: 'Remises', value: -1200 },
            ]}
          />
          <ContainerBoxShadow style={styles.box}>
            <HeaderPage text={knobs.text('text', 'Champs de la fiche client')} />
            <Text>Téléphone, e-mail, adresse</Text>
          </ContainerBoxShadow>
          <EmptyState localizedText="ui/offlineError" />
          <Gap direction="horizontal" gap={knobs.number('gap', 12)}>
            <Text>Un</Text>
            <Text>Deux</Text>
            <Text>Trois</Text>
          </Gap>
          <Hr />
          <Divider lineStyle={{ height: 2, backgroundColor: colors.green500 }} />
          <View style={styles.row}>
            {['Prestations', 'Produits', 'Cartes cadeaux'].map((name, index) => (
              <CellsWrapper key={name} isLast={index === 2}>
                <Cell header content={name} />
                <Cell numeric content="1 234,00 €" />
              </CellsWrapper>
            ))}
          </View>
        </View>
      ),
    },
    {
      name: 'FadeInView',
      render: ({ knobs }) => {
        const duration = knobs.number('duration', 1000);
        return (
          <FadeInView key={duration} duration={duration}>
            <BannerMain title="Statistiques du mois" />
          </FadeInView>
        );
      },
    },
  ],
} satisfies StoryGroup;

const styles = StyleSheet.create({ column: { gap: 24 }, box: { padding: 16 }, row: { flexDirection: 'row' } });
