/**
 * What a program has no business with. The worker shares the page's origin, and a cell of a sheet that somebody sent
 * would find here every stored sheet and the copy of the program that starts without a network. A second worker would
 * have it all again. The network stays: cells read data from it.
 */
const DEL_MUNDO = [
  ...['indexedDB', 'caches', 'cookieStore', 'BroadcastChannel', 'Worker', 'SharedWorker', 'FileSystemObserver'],
  // a closed worker tells nobody, and whoever asks it next would wait for ever
  'close',
  ...['webkitRequestFileSystem', 'webkitRequestFileSystemSync'],
  ...['webkitResolveLocalFileSystemURL', 'webkitResolveLocalFileSystemSyncURL'],
];
const DEL_NAVEGADOR = ['storage', 'storageBuckets', 'locks', 'serviceWorker'];

function quita(objeto: object, nombres: readonly string[]): void {
  // Most of them are getters of a prototype, which a program could reach.
  for (let o: object | null = objeto; o; o = Object.getPrototypeOf(o) as object | null) {
    for (const nombre of nombres) Reflect.deleteProperty(o, nombre);
  }
}

/** Takes the browser's storage out of this worker, for good. Called before anything else runs in it. */
export function echaCerrojo(): void {
  quita(globalThis, DEL_MUNDO);
  quita(navigator, DEL_NAVEGADOR);
}
