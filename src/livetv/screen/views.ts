// The live TV over the whole app (`ChatView`) and the one above a group's chat (`VideoController`)
// share most of their code, so they are fetched as one file.
export { ChatView } from './ChatView';
export { VideoController } from './VideoController';
