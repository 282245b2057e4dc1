/*
 * Builds a page of push switches: one card for the app itself, one for each programme in the store
 * and one for social messages. A topic is identified by a number, its bit. Each switch reads its
 * position from the store with that bit and dispatches setTopic when moved, so no copy of the
 * choice is kept here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { B, P } from '@/ui/text/textStyles';
import { lettering } from '../kit/lettering';
import { Card, SettingsPage } from '../kit/SettingsPage';
import { APP_NEWS, hasTopic, setTopic, SOCIAL } from '../state/pushTopics';
import { SwitchRow } from './SwitchRow';

function Topic({ bit, title }: { bit: number; title: string }) {
  const dispatch = useDispatch();
  const isOn = useAppSelector((state) => hasTopic(state, bit));
  // A topic whose bit is 0 gets no switch. The return stands after the hooks because React needs
  // the same hooks to run on every render, even if the bit changes.
  if (!bit) return null;
  return (
    <View style={styles.topic}>
      <SwitchRow title={title} isOn={isOn} onMove={(next) => void dispatch(setTopic(bit, next))} />
    </View>
  );
}

/**
 * The card is a group named by its title, so a screen reader can tell apart the switches that have
 * the same title in several programmes, such as "Nyheter".
 */
const Topics = ({
  title,
  text,
  children,
}: {
  title: string;
  text: string;
  children: ReactNode;
}) => (
  <Card role="group" aria-label={title}>
    <View>
      <B role="heading" style={[lettering.heading, styles.title]}>
        {title}
      </B>
      <P style={lettering.body}>{text}</P>
    </View>
    <View style={styles.topics}>{children}</View>
  </Card>
);

/** The switches with which the viewer chooses their push messages. */
export function AccountProfilePushNotificationsView() {
  const t = useTexts('settings.pushes');
  const programs = useAppSelector(({ app }) => app.programs);
  // Stands in for a programme that has no description of its own. For a programme whose short is
  // "abc", the text is looked up as "abc_desc" and falls back to this one, while the title
  // "abc_hl" falls back to the programme's name.
  const aboutProgramme = t(
    'programme_desc',
    'Notiser för nyheter som rör tävlingen samt uppdateringar från artisterna.',
  );
  return (
    <SettingsPage title={t('headline', 'Pushnotiser')}>
      <Topics
        title={t('app_hl', 'Dadaravurov')}
        text={t(
          'app_desc',
          'Notiser för nyheter som rör Dadaravurov, samt större händelser som rör programmen nedan.',
        )}
      >
        <Topic bit={APP_NEWS} title={t('btn_app', 'Pushnotiser från Dadaravurov')} />
      </Topics>
      {programs.map(({ name, short, newsPush, postsPush }) => (
        <Topics key={name} title={t(`${short}_hl`, name)} text={t(`${short}_desc`, aboutProgramme)}>
          <Topic bit={newsPush} title={t('btn_news', 'Nyheter')} />
          <Topic bit={postsPush} title={t('btn_artists', 'Artister')} />
        </Topics>
      ))}
      <Topics
        title={t('social_hl', 'Sociala meddelanden')}
        text={t(
          'social_desc',
          'Till exempel chattmeddelanden och nya samlarkort från vänner, quiz-inbjudningar m.m.',
        )}
      >
        <Topic bit={SOCIAL} title={t('btn_social', 'Sociala pushnotiser')} />
      </Topics>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: rel(4), fontSize: rel(20) },
  topics: { flexDirection: 'row', gap: rel(10) },
  topic: { flex: 1 },
});
