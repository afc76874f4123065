import android from '../../public/update-android.json'

/** What the host says of itself. */
export interface VersionInfo {
  /** Dotted numbers, "2.6.20". */
  version?: string | number
  /** Names the update file that was packaged with these pages. */
  os?: string
}

/** The newest app and the newest bundle of pages, as the backend knows them. */
export interface AppUpdateInfo {
  VersionNr?: string | number
  Label?: number | string
  Remark?: string
  UpdateURL?: string
}

// The update file is built in: pages that the host opens as files cannot fetch the file beside them.
export const packagedUpdates: Record<string, AppUpdateInfo> = { android }
