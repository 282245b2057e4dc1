/*
 * Chooses the screen for an address below "/groups"; the props go to `GroupView` alone. The router
 * prefers fixed words to parameters, whatever their order here, so "create" isn't taken for a
 * group's id. The second part after an id is optional and may be any word but "settings". Unknown
 * addresses are replaced, so going back doesn't return to them.
 */
import { Navigate, Route, Routes } from 'react-router';

import { ChooseFirstMembers } from './create/ChooseFirstMembers';
import { CreateGroupOnboarding } from './create/CreateGroupOnboarding';
import { SelectGroupTemplate } from './create/SelectGroupTemplate';
import { SetGroupDetailsView } from './create/SetGroupDetailsView';
import { GroupView, type GroupViewProps } from './screen/GroupView';
import { GroupSettingsView } from './settings/GroupSettingsView';
import { OWN_GROUPS } from './state/groupPath';

/** Every screen below "/groups". */
export function GroupsRoot(props: GroupViewProps) {
  return (
    <Routes>
      <Route path="create" element={<CreateGroupOnboarding />} />
      <Route path="templates" element={<SelectGroupTemplate />} />
      <Route path="details" element={<SetGroupDetailsView />} />
      <Route path="addmembers" element={<ChooseFirstMembers />} />
      <Route path=":groupId/settings" element={<GroupSettingsView />} />
      <Route path=":groupId/:isChat?" element={<GroupView {...props} />} />
      <Route path="*" element={<Navigate to={OWN_GROUPS} replace />} />
    </Routes>
  );
}
