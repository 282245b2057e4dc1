/*
 * Gives signed-in viewers the surveys of the seed and checks the answers they post. An answer must
 * name a seeded survey and fit its questions, or the call is refused. The state kept here is a set
 * of survey ids for each viewer, which matters only while `world.sparse` is on.
 */
import { Router } from 'express';
import type { Service } from '../../service';
import { viewerCall } from '../../wire/calls';
import { isRecord, type JsonRecord } from '../../wire/json';
import { invalidRequest, notFound } from '../../wire/refusal';
import { viewerRecords, type World } from '../../world';
import { surveys } from './seed';
import { UNCACHED, withHeaders } from '../../wire/contract';

/** Asks what viewers thought of a broadcast. The answers aren't stored, but they are in the log. */
export const survey: Service = {
  calls: withHeaders(UNCACHED, {
    'GET /survey/survey/:id': {
      answer: 'id#, questions { id, type, copyvar, alternatives { copyvar, value# } }',
    },
    'POST /survey/answer': { body: 'surveyId, answers, data' },
  }),
  routes: { survey: routes },
};

const hasAsked = viewerRecords('surveysAsked', () => new Set<string>());

/**
 * Questions may be left out, and even an empty `answers` passes, because `every` holds for no
 * entries. An unknown question gives undefined, which counts as a no. Values are compared with
 * their type, so `'6'` doesn't match 6.
 */
function isAnswer({ surveyId, answers, data }: JsonRecord): boolean {
  const questions = surveys.find(({ id }) => id === surveyId)?.questions;
  if (!questions || !isRecord(answers) || typeof data !== 'string') return false;
  return Object.entries(answers).every(([asked, given]) =>
    questions.find(({ id }) => id === asked)?.alternatives.some(({ value }) => value === given),
  );
}

function routes(world: World): Router {
  return Router()
    .get(
      '/survey/:id',
      viewerCall(world, (viewer, { params }) => {
        const found = surveys.find(({ id }) => id === params.id);
        if (!found) throw notFound();
        // While `sparse` is on, a viewer's first request for a survey comes without questions, and
        // the next one gets them.
        if (!world.sparse || hasAsked(viewer).has(found.id)) return found;
        // `sparse` imitates a service that opens a survey before its questions are ready.
        hasAsked(viewer).add(found.id);
        // A copy, so the shared seed keeps its questions.
        return { ...found, questions: world.sparse === 'gaps' ? [] : null };
      }),
    )
    .post(
      '/answer',
      viewerCall(world, (_viewer, { body }) => {
        if (!isAnswer(body)) throw invalidRequest();
      }),
    );
}
