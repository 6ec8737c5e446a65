/** Runs jobs one after another, whatever became of the one before. */
export function creaCola(): <T>(trabajo: () => Promise<T>) => Promise<T> {
  let fin: Promise<unknown> = Promise.resolve();
  return (trabajo) => {
    const turno = fin.then(trabajo);
    fin = turno.catch(() => {});
    return turno;
  };
}
