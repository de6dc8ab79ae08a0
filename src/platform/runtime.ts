// What the engine of the phones lacks and libraries expect to find. Loaded before anything else.
import 'expo'
import 'react-native-get-random-values'
import 'intl-pluralrules'
import 'react-native-gesture-handler'
