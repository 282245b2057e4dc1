// The two forms of the live TV share most of their code, so they are fetched as one file.
export { ChatView } from './ChatView';
export { VideoController } from './VideoController';
