// A browser has all that the phones' engine lacks. This loads the bundle's later parts.
import 'expo'
import 'src/platform/column.web'
