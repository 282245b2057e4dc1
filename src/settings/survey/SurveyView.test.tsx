/*
 * Plays through a survey of two yes/no questions in which the text of the second is missing at
 * first. The survey must stay hidden while its texts may still come, but open without them in the
 * end. The test then delivers the text, answers, turns the page and goes back, checking what is
 * announced and that the first answer is kept. The steps build on each other, so their order
 * matters.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { MemoryRouter, Route, Routes } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pressBack } from '@/app/testing/phone/backButton';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { replaceLanguage, setUpTranslations } from '@/core/texts/translations';
import { SurveyView } from './SurveyView';

const alternatives = [{ value: 0 }, { value: 1 }];
/**
 * `copyvar` is the key of the question's text under `survey` in the translations, here the same as
 * the id.
 */
const questions = ['first', 'second'].map((id) => ({
  id,
  type: 'BOOL',
  copyvar: id,
  alternatives,
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a question whose text never comes keeps nobody from the survey', async () => {
  // A request with "survey" in its URL gets the survey, and other requests get an empty object.
  startFakeServices(({ url }) => ({ body: url.includes('survey') ? { id: '12', questions } : {} }));
  signIn();
  await setUpTranslations('se-SV');
  replaceLanguage('se-SV', { survey: { first: 'Hur var programmet?' } });
  render(
    <StoreProvider store={globalStore}>
      <MemoryRouter
        initialEntries={['/survey/12']}
        future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
      >
        <Routes>
          <Route path="/survey/:surveyId" element={<SurveyView />} />
        </Routes>
      </MemoryRouter>
    </StoreProvider>,
  );
  const isAsked = () => !!screen.queryByText('Hur var programmet?');
  await act(() => pass(100));
  await act(() => pass(10_000));
  // After 10,100 ms the survey is still held back; the next 10,000 ms must be enough to open it.
  expect(isAsked()).toBe(false);
  await act(() => pass(10_000));
  expect(isAsked()).toBe(true);

  // The text of the second question may still arrive while the viewer answers the first.
  const texts = { first: 'Hur var programmet?', second: 'Tittade du?' };
  act(() => replaceLanguage('se-SV', { survey: texts }));
  // The second page is mounted but out of reach while the first is shown, so the query has to
  // include hidden elements.
  expect(screen.getByText('Tittade du?', { includeHiddenElements: true })).toBeTruthy();

  fireEvent.press(screen.getByLabelText('Ja'));
  fireEvent.press(screen.getByText('Nästa fråga'));
  await act(() => pass(1000));
  expect(AccessibilityInfo.announceForAccessibility).toHaveBeenLastCalledWith(
    'Fråga 2 av 2. Tittade du?',
  );
  expect(screen.getByLabelText('Fråga 2 av 2')).toBeTruthy();

  act(() => void pressBack());
  expect(screen.getByLabelText('Fråga 1 av 2')).toBeTruthy();
  expect(screen.getByText('Nästa fråga')).toBeEnabled();
});
