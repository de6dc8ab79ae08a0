// A browser has all that the phones' engine lacks; this loads the bundle's later parts.
import '@expo/metro-runtime'
