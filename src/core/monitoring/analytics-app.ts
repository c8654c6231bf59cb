import { initializeApp } from '@firebase/app';
import { initializeAnalytics, logEvent } from '@firebase/analytics';
import type { AnalyticsConfig } from '@app/models/center/app-data';

export type LogEvent = (name: string, params: Record<string, unknown>) => void;

export function startAnalyticsApp(config: AnalyticsConfig, name: string): LogEvent {
  const analytics = initializeAnalytics(initializeApp(config, name), { config: { send_page_view: false } });
  return (event, params) => logEvent(analytics, event, params);
}
