// What the program cannot start without, in order. The application object comes last, after the optional
// modules of `lista.ts`.
import '../core/documento';
import '../ui/storage';
import '../ui/sheet';

export { arranca } from '../ui/app';
