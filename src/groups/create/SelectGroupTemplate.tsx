/*
 * Lists the group templates under a box of falling icons, and starts a new draft from the one that
 * is pressed. The templates are read from the store, and fetched if there were none when the page
 * opened. Opening the page empties the draft; choosing a template fills it and goes on to the
 * details, which read it from the store.
 */
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useGoBack } from '@/core/navigation/useGoBack';
import * as v from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { range, rnd } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { GroupIcon } from '../parts/GroupIcon';
import { colorOf } from '../parts/groupTheme';
import { getGroupSettings } from '../state/groupActions';
import { resetCreateGroup, setGroupData } from '../state/groupEvents';
import { MovingIcon } from './MovingIcon';
import { StepHeadline, stepPage } from './StepHeadline';

/** Name, mission, icon and colour. */
const template = v.object({
  n: v.text,
  m: v.maybe(v.string()),
  i: v.maybe(v.numeric),
  c: v.maybe(v.numeric),
});

const BOX = { width: rel(390), height: rel(190) };
/**
 * Limits for an icon's top left corner, so the right and lower limits leave space for the icon
 * itself within the box.
 */
const AREA = { minX: 0, maxX: BOX.width - rel(80), minY: rel(50), maxY: BOX.height - rel(60) };

function TemplateRow({ n, m = '', i, c }: v.Infer<typeof template>) {
  const t = useTexts('create_group.group_type');
  const dispatch = useDispatch();
  const navigate = useNavigate();
  // Kept in state, so that a template without a colour doesn't change its look with every render.
  const [shownColor] = useState(() => c ?? rnd(1, 6));
  // The texts are looked up by the icon's number, such as '12_n' for the name and '12_m' for the
  // mission of icon 12. The template's own words are the fallback.
  const name = t(`${i}_n`, n);
  function choose() {
    const mission = t(`${i}_m`, m);
    // The draft must be filled before the page changes, because the next step takes nothing from
    // the route.
    dispatch(setGroupData({ name, mission, icon: i ?? null, color: c ?? rnd(1, 6) }));
    void navigate('/groups/details');
  }
  return (
    <Pressable role="button" onPress={choose} style={styles.row}>
      <GroupIcon icon={i} color={colorOf(shownColor)} size="small" type="border" />
      <B style={styles.name}>{name}</B>
    </Pressable>
  );
}

/** The first step to create a group: a choice of templates from the service. */
export function SelectGroupTemplate() {
  const t = useTexts('create_group.group_type');
  const dispatch = useDispatch();
  const reconnections = useReconnections('groups');
  const given = useAppSelector(({ group }) => group.settings.templates);
  // The store holds the templates as they came, so their shape is checked here. If they can't be
  // read, the list is empty, and the page still shows its headline and close button.
  const templates = useMemo(() => v.tryRead(v.listOf(template), given) ?? [], [given]);
  // Fixed at the first render. If it followed `templates`, it would turn false as soon as they
  // arrived, and the effect below would run again for that.
  const [hadNone] = useState(!templates.length);

  // Drops what an earlier attempt left behind. This happens at every mount, so a viewer who
  // returns to this step starts afresh.
  useEffect(() => void dispatch(resetCreateGroup()), [dispatch]);
  // A page that opened with templates never fetches. One that opened without them fetches at once,
  // and again after each reconnection, so a first try without a network isn't the last.
  useEffect(() => {
    if (hadNone) void dispatch(getGroupSettings());
  }, [dispatch, hadNone, reconnections]);

  return (
    <View style={stepPage}>
      <ScrollView contentContainerStyle={styles.column}>
        <View style={styles.box}>
          {range(1, 8).map((key) => (
            <MovingIcon key={key} {...AREA} />
          ))}
        </View>
        <StepHeadline>{t('choose_group_type', 'Vilken typ av grupp\nvill du skapa?')}</StepHeadline>
        {templates.map((one, index) => (
          <TemplateRow key={index} {...one} />
        ))}
      </ScrollView>
      <Theme.CloseButton onClickClose={useGoBack()} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', paddingTop: 30, paddingBottom: 40 },
  box: { ...BOX, marginLeft: rel(40) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(18),
    width: BOX.width,
    marginBottom: 10,
    padding: rel(18),
    borderRadius: rel(20),
    backgroundColor: 'white',
  },
  name: { flex: 1, fontSize: rel(22), color: baseColors.black },
});
