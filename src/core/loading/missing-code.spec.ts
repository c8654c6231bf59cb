import { expect, it } from 'vitest';
import { isMissingCode } from './missing-code';

it.each([
  ['Chromium', new TypeError('Failed to fetch dynamically imported module: https://app.example/chunk-1.js'), true],
  ['Firefox', new TypeError('error loading dynamically imported module: https://app.example/chunk-1.js'), true],
  ['Safari', new TypeError('Importing a module script failed.'), true],
  ['Safari, given a page', new TypeError("'text/html' is not a valid JavaScript MIME type."), true],
  ['a @defer', new Error('NG0750'), true],
  ['a request', new TypeError('Failed to fetch'), false],
])('knows missing code by the words of %s', (_, failure, isMissing) => {
  expect(isMissingCode(failure)).toBe(isMissing);
});
