// A screen of its own with a Spanish keyboard, whose keys the system itself reads.
import { execFileSync, spawn, spawnSync } from 'node:child_process';

const PROGRAMAS = { Xvfb: 'xvfb', xdotool: 'xdotool', setxkbmap: 'x11-xkb-utils' };

const falta = () =>
  Object.keys(PROGRAMAS).filter((programa) => spawnSync('which', [programa], { stdio: 'ignore' }).status !== 0);

/** Whether this system has what such a screen needs. */
export const hayPantalla = () => process.platform === 'linux' && falta().length === 0;

/** Installs it with the system's packages, where that can be done. */
export function aseguraPantalla() {
  if (hayPantalla()) return;
  if (process.platform === 'linux' && process.getuid() === 0) {
    console.log('Instalando una pantalla y un teclado para las pruebas…');
    const paquetes = falta().map((programa) => PROGRAMAS[programa]);
    const apt = (...orden) => spawnSync('apt-get', orden, { stdio: 'ignore' });
    apt('update');
    apt('install', '--yes', '--no-install-recommends', ...paquetes);
  }
  if (!hayPantalla())
    console.log(`Sin ${Object.values(PROGRAMAS).join(', ')}: se omite la prueba con teclas del sistema.`);
}

/** `env`: what a program needs to show itself there. */
export async function abrePantalla() {
  // without -noreset it forgets its keyboard when the first program leaves
  const proceso = spawn('Xvfb', ['-displayfd', '1', '-noreset', '-nolisten', 'tcp', '-screen', '0', '1280x800x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const numero = await new Promise((listo, falla) => {
    proceso.stdout.once('data', (dicho) => listo(String(dicho).trim()));
    proceso.once('exit', (codigo) => falla(new Error(`Xvfb terminó con ${codigo}`)));
  });
  const env = { ...process.env, DISPLAY: `:${numero}`, GTK_IM_MODULE: 'gtk-im-context-simple' };
  execFileSync('setxkbmap', ['es'], { env });
  return {
    env,
    /** Keys by their names, or by their places: «^» is shift+34. */
    pulsa: (...teclas) => execFileSync('xdotool', ['key', '--delay', '40', ...teclas], { env }),
    cierra: () => proceso.kill(),
  };
}
