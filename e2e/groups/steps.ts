/*
 * Finds rows by the text in them, and holds the two steps that the group tests share: arriving
 * with the groups loaded, and saying yes to a question.
 */
import type { Page } from '@playwright/test';

import { expect } from '../support/app';
import { arrives } from '../support/arrives';
import { button } from '../support/hands';
import type { Person } from '../support/person';
import { goTo } from '../support/way';

export const groupRow = (page: Page, name: string) =>
  page.getByTestId('group-row').filter({ hasText: name });
export const memberRow = (page: Page, name: string) =>
  page.getByTestId('member-row').filter({ hasText: name });

/**
 * The show is held before the app starts. The path is opened once the groups are no longer null,
 * so that a group page doesn't open without them.
 */
export async function comesTo(person: Person, path: string, userId = 'lo') {
  await person.control.holdShow();
  await arrives(person, userId);
  await expect.poll(() => person.state('group.groups')).not.toBeNull();
  await goTo(person.page, path);
}

export async function agrees(page: Page, question: string) {
  await expect(page.getByRole('alertdialog')).toContainText(question);
  await button(page, 'Ja').click();
}
