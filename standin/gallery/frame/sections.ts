import type { ComponentType } from 'react'

const files = import.meta.webpackContext('../', { regExp: /^\.\/(?!main)\w+\.tsx$/ })

/** Every file of the gallery's folder is a section, named after the file and drawn by its default export. */
export const sections = files.keys().map((file) => ({
  name: file.slice(2, -4),
  Section: (files(file) as { default: ComponentType }).default,
}))
