/*
 * Checks questions to the live blog and answers without content of its own. Nothing is stored
 * here.
 */
import { Router } from 'express';
import { lacksApproval } from '../../contest/viewers';
import type { Service } from '../../service';
import { viewerCall } from '../../wire/calls';
import { invalidRequest, Refusal } from '../../wire/refusal';
import { withHeaders } from '../../wire/contract';

/**
 * Text of only spaces and line breaks counts as empty, and so does a value that isn't text.
 */
const isFilled = (value: unknown) => typeof value === 'string' && !!value.trim();

/** Takes the viewers' questions. Nobody answers them, but `GET /control/log` shows them. */
export const liveblog: Service = {
  calls: withHeaders(
    'Authorization, Content-Type, Cache-Control, Pragma, Expires, X-Custom-user-agent',
    { 'POST /liveblog/comment': { body: 'streamId, authorName, text' } },
  ),
  routes: {
    liveblog: (world) =>
      Router().post(
        '/comment',
        viewerCall(world, (viewer, { body }) => {
          // Comes before the look at the body, so a child without approval gets 403 even for a
          // blank question.
          if (lacksApproval(viewer)) throw new Refusal(403, 'GUARDIAN_NEEDED');
          if (!isFilled(body.streamId) || !isFilled(body.text)) throw invalidRequest();
        }),
      ),
  },
};
