import { initializeApp } from '@firebase/app';
import { initializeAnalytics, logEvent, setDefaultEventParameters } from '@firebase/analytics';
import type { AnalyticsConfig } from '@app/models/center/app-data';
import { cutQueries } from './cut-queries';

export type LogEvent = (name: string, params: Record<string, unknown>) => void;

export function startAnalyticsApp(config: AnalyticsConfig, name: string): LogEvent {
  // For the events that the service sends by itself.
  setDefaultEventParameters(describeAddress());
  const analytics = initializeAnalytics(initializeApp(config, name), { config: { send_page_view: false } });
  return (event, params) => {
    const address = describeAddress();
    setDefaultEventParameters(address);
    logEvent(analytics, event, { ...address, ...params });
  };
}

/** The service would take the whole addresses. Their queries hold signatures: whoever has one sees the tickets. */
const describeAddress = () => ({ page_location: cutQueries(location.href), page_referrer: cutQueries(document.referrer) });
