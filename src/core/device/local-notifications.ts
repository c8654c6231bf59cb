/** A local notification about a saved file. */
export interface FileNotice {
  id: number;
  title: string;
  body: string;
  uri: string;
}

/** Local notifications. A browser shows none. */
export abstract class LocalNotifications {
  abstract requestPermission(): Promise<boolean>;
  abstract show(notice: FileNotice): Promise<void>;
  abstract onTapped(listener: (notice: Pick<FileNotice, 'title' | 'uri'>) => void): Promise<void>;
}
