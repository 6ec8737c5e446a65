// The plane, with the engines that it reaches by name. It comes with the first region that draws on one.
import '../../math/curvas/trazos-plano';
import '../../math/vectores/rotulos';

export * from '../../kits/plano';
