import 'src/start'
