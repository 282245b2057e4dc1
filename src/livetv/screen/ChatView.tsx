import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { getContentType, TrackAction, TrackView } from '@/backend/accounts/tracking';
import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { useDimensions, useInsets } from '@/core/deviceMetrics';
import type { Thunk } from '@/core/store/actions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { keyboard } from '@/device/keyboard/keyboard';
import { useStillPage } from '@/device/keyboard/useStillPage';
import { orientation } from '@/device/screen/orientation';
import { setActiveLrChat, type LiveBlogChat } from '../state/lrChatSlice';
import { leaveLiveTv } from '../state/openLiveTv';
import { ChatPanel } from './ChatPanel';
import { WIDE } from './frameLayout';
import { VideoController, type Sound } from './VideoController';

const [BESIDE_PANEL, BESIDE_KEYBOARD] = [0.63, 0.5];
/**
 * The least height of the panel below the picture. It has the field for questions to the live blog.
 */
const LOWEST_PANEL = 90;

const trackOpening = (): Thunk<Promise<void>> => async (_, getState) => {
  if (currentUser(getState())?.tiltAvail === false) return;
  const isUpright = (await orientation.current()) === 'portrait';
  const view = isUpright || !getState().app.daveviRu ? 'groups' : 'daveviru';
  TrackView(view, getContentType(view));
};

interface Props extends Sound {
  isLeaving: boolean;
}

/** The live TV on the whole screen: the picture, and a panel beside or below it. */
export function ChatView({ muted, setMuted, isLeaving }: Props) {
  const dispatch = useDispatch();
  const isChild = useAppSelector(viewerIsMinor);
  const window = useDimensions();
  const insets = useInsets();
  const [wantsPanel, setPanel] = useState(false);
  const opened = useAppSelector(({ life }) => life.chatoverlay);
  const [isFromPost] = useState(typeof opened === 'object');
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  useEffect(() => {
    void dispatch(trackOpening());
    // The keyboard may still be open for a field of the screen below.
    keyboard.dismiss();
    return keyboard.subscribe(setKeyboardHeight);
  }, [dispatch]);
  useStillPage(keyboardHeight);

  const isOpen = wantsPanel && !isChild;
  const chat = {
    isOpen,
    toggle() {
      TrackAction(isOpen ? 'klick_hidegroups_daveviru' : 'klick_showgroups_daveviru');
      setPanel(!isOpen);
    },
    /**
     * Opens the panel when a programme with a live blog begins. From then on, questions go to that
     * blog. But if the live TV was opened from a post, questions still go to the post's blog.
     */
    offer(liveBlog: LiveBlogChat) {
      if (!isFromPost) dispatch(setActiveLrChat(liveBlog));
      setPanel(true);
    },
  };

  const isUpright = window.height > window.width;
  const isStacked = isUpright && isOpen;
  const share = keyboardHeight ? BESIDE_KEYBOARD : BESIDE_PANEL;
  const size = isOpen && !isUpright ? share : 1;
  const height = window.height - keyboardHeight;
  const paddingTop = isStacked ? insets.top : 0;
  // If the panel is beside the picture, keep the picture clear of the notch.
  const paddingLeft = size < 1 ? insets.left : 0;
  // The keyboard covers the system's bar, so leave no room for the bar while the keyboard is open.
  const bottom = keyboardHeight ? 0 : insets.bottom;
  const frame = {
    width: Math.round((window.width - paddingLeft) * size),
    height: isStacked
      ? Math.min(window.width / WIDE, height - paddingTop - LOWEST_PANEL - bottom)
      : height,
  };

  return (
    <View style={{ height, paddingTop, paddingLeft, flexDirection: isUpright ? 'column' : 'row' }}>
      <VideoController
        {...{ frame, size, muted, setMuted }}
        edges={{ left: insets.left - paddingLeft, bottom: isStacked ? 0 : bottom }}
        isStopped={isLeaving}
        leave={() => dispatch(leaveLiveTv())}
        chat={isChild ? undefined : chat}
      />
      {isOpen && <ChatPanel style={{ paddingRight: insets.right, paddingBottom: bottom }} />}
    </View>
  );
}
