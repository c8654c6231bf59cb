import { captureException, captureMessage, httpClientIntegration, init, type ErrorEvent } from '@sentry/browser';
import type { ErrorAgentSettings } from './error-agent';
import { cutQueries } from './cut-queries';

export type ErrorReporter = (subject: unknown) => void;

/** An expired or invalid session token (450, 451) and maintenance (503) are not reported. */
const FAILED_STATUSES: [number, number][] = [
  [400, 449],
  [452, 502],
  [504, 599],
];

/** The caller adds the metadata of an expected error only after it has read the reply. */
const REPLY_READING_TIME = 1000;

export function startReporting(settings: ErrorAgentSettings, metadata: ReadonlyMap<string, string>): ErrorReporter {
  async function prepare(event: ErrorEvent): Promise<ErrorEvent | null> {
    const isFailedRequest = event.exception?.values?.some(({ mechanism }) => mechanism?.type.startsWith('auto.http.client'));
    if (isFailedRequest) await new Promise((resolve) => setTimeout(resolve, REPLY_READING_TIME));
    const message = [
      event.message ?? event.exception?.values?.map(({ value }) => value).join(' '),
      isFailedRequest && event.request?.url,
    ];
    const entries = [...metadata].map(([key, value]) => ({ key, value }));
    if (!settings.filter({ message: cutQueries(message.filter(Boolean).join(' ')), metadata: entries })) return null;
    const { sdkProcessingMetadata, ...content } = event;
    return {
      ...cutQueries(content),
      extra: { ...cutQueries(event.extra), ...Object.fromEntries(metadata) },
      sdkProcessingMetadata,
    };
  }

  init({
    dsn: settings.token,
    release: settings.version,
    initialScope: { tags: { application: settings.application } },
    dataCollection: { userInfo: false, cookies: false, httpHeaders: false, httpBodies: [], urlQueryParams: false },
    integrations: (defaults) => [
      ...defaults.filter(({ name }) => name !== 'BrowserSession'),
      httpClientIntegration({ failedRequestStatusCodes: FAILED_STATUSES }),
    ],
    // Taps are noted with their labels, which hold names and entry codes.
    beforeBreadcrumb: (breadcrumb) => (breadcrumb.category?.startsWith('ui.') ? null : breadcrumb),
    beforeSend: prepare,
  });

  return (subject) => {
    if (typeof subject === 'string') captureMessage(subject);
    else captureException(subject);
  };
}
