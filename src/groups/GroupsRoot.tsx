import { Route, Routes } from 'react-router';

import { GroupView, type GroupViewProps } from './screen/GroupView';

/** Everything below "/groups". */
export function GroupsRoot(props: GroupViewProps) {
  return (
    <Routes>
      <Route path=":groupId/:isChat?" element={<GroupView {...props} />} />
      <Route path="*" element={null} />
    </Routes>
  );
}
