/*
 * Registers the typeface's faces with the page when the module loads, and gives styles the font
 * families to ask for. Each face is made of several files, one for each script, tied to the
 * letters that it covers.
 */
import ranges from '@fontsource/inter/unicode.json'

/** The address of a face's file for each script. */
type Files = Partial<Record<keyof typeof ranges, string>>

// A page draws its text in the system's typeface until a face has arrived, and fetches only the files
// whose letters it shows. Where two have a letter, the later one is asked first.
function face(name: string, files: () => Files) {
  // Outside a browser there may be no `FontFace`. `files` is a function so that its requires don't
  // run then; the family is returned all the same.
  if (typeof FontFace !== 'undefined') {
    for (const [script, file] of Object.entries(files())) {
      const source = `url("${file}")`
      // The keys of the file lists must be those of `ranges`. Without a range a file would count
      // as having every letter, and be fetched for any text.
      const unicodeRange = ranges[script as keyof Files]
      document.fonts.add(new FontFace(name, source, { display: 'swap', unicodeRange }))
    }
  }
  // For example 'Inter-Bold, System': letters that no file covers fall to the second family.
  return `${name}, System`
}

/**
 * The weight lies in the family's name alone, as the faces are registered without one: a bold
 * `fontWeight` on top of `Inter-Bold` would have the browser thicken it again. Latin stands last
 * in each list so that it is asked first for letters that two ranges share.
 */
export const Inter = {
  Regular: face('Inter-Regular', () => ({
    'cyrillic-ext': require('@fontsource/inter/files/inter-cyrillic-ext-400-normal.woff2'),
    cyrillic: require('@fontsource/inter/files/inter-cyrillic-400-normal.woff2'),
    'latin-ext': require('@fontsource/inter/files/inter-latin-ext-400-normal.woff2'),
    vietnamese: require('@fontsource/inter/files/inter-vietnamese-400-normal.woff2'),
    latin: require('@fontsource/inter/files/inter-latin-400-normal.woff2'),
  })),
  Medium: face('Inter-Medium', () => ({
    'cyrillic-ext': require('@fontsource/inter/files/inter-cyrillic-ext-500-normal.woff2'),
    cyrillic: require('@fontsource/inter/files/inter-cyrillic-500-normal.woff2'),
    'latin-ext': require('@fontsource/inter/files/inter-latin-ext-500-normal.woff2'),
    vietnamese: require('@fontsource/inter/files/inter-vietnamese-500-normal.woff2'),
    latin: require('@fontsource/inter/files/inter-latin-500-normal.woff2'),
  })),
  SemiBold: face('Inter-SemiBold', () => ({
    'cyrillic-ext': require('@fontsource/inter/files/inter-cyrillic-ext-600-normal.woff2'),
    cyrillic: require('@fontsource/inter/files/inter-cyrillic-600-normal.woff2'),
    'latin-ext': require('@fontsource/inter/files/inter-latin-ext-600-normal.woff2'),
    vietnamese: require('@fontsource/inter/files/inter-vietnamese-600-normal.woff2'),
    latin: require('@fontsource/inter/files/inter-latin-600-normal.woff2'),
  })),
  Bold: face('Inter-Bold', () => ({
    'cyrillic-ext': require('@fontsource/inter/files/inter-cyrillic-ext-700-normal.woff2'),
    cyrillic: require('@fontsource/inter/files/inter-cyrillic-700-normal.woff2'),
    'latin-ext': require('@fontsource/inter/files/inter-latin-ext-700-normal.woff2'),
    vietnamese: require('@fontsource/inter/files/inter-vietnamese-700-normal.woff2'),
    latin: require('@fontsource/inter/files/inter-latin-700-normal.woff2'),
  })),
}
