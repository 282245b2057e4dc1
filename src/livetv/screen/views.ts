// The two forms of the live TV share nearly all their code, and are fetched as one file.
export { ChatView } from './ChatView';
export { VideoController } from './VideoController';
