import type { ReactElement } from 'react';
import { Navigate, Route, Routes } from 'react-router';

import { ChooseFirstMembers } from './create/ChooseFirstMembers';
import { CreateGroupOnboarding } from './create/CreateGroupOnboarding';
import { SelectGroupTemplate } from './create/SelectGroupTemplate';
import { SetGroupDetailsView } from './create/SetGroupDetailsView';
import { GroupView, type GroupViewProps } from './screen/GroupView';
import { GroupSettingsView } from './settings/GroupSettingsView';
import { OWN_GROUPS } from './state/groupPath';

interface Props extends GroupViewProps {
  /**
   * Wraps each screen of a group, to keep out those who may not see it. The service decides who may
   * create a group.
   */
  guard: (screen: ReactElement) => ReactElement;
}

/** Every screen below "/groups". */
export function GroupsRoot({ guard, ...props }: Props) {
  return (
    <Routes>
      <Route path="create" element={<CreateGroupOnboarding />} />
      <Route path="templates" element={<SelectGroupTemplate />} />
      <Route path="details" element={<SetGroupDetailsView />} />
      <Route path="addmembers" element={<ChooseFirstMembers />} />
      <Route path=":groupId/settings" element={guard(<GroupSettingsView />)} />
      <Route path=":groupId/:isChat?" element={guard(<GroupView {...props} />)} />
      <Route path="*" element={<Navigate to={OWN_GROUPS} replace />} />
    </Routes>
  );
}
