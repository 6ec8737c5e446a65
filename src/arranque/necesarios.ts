// What the program cannot start without, in order. The application object comes last, after the optional
// modules of `lista.ts`.
import '../math/formulas/latex';
import '../core/lenguaje';
import '../core/unidades';
import '../core/evaluador';
import '../core/grafo';
import '../core/documento';
import '../regions/base';
import '../regions/math';
import '../ui/storage';
import '../ui/sheet';
import '../ui/archivo';

export { arranca } from '../ui/app';
