import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { comparaVersiones } from '../src/ui/storage/nombres';
import { versionDe, versionDeFuentes } from './version';

const taller = mkdtempSync(join(tmpdir(), 'version-'));
afterAll(() => rmSync(taller, { recursive: true }));

test('later sources have a greater version, of a form that sheets carry', () => {
  const fechas = [
    '2026-01-01T00:00Z',
    '2026-01-01T00:02Z',
    '2026-12-31T23:59Z',
    '2027-01-01T00:00Z',
    '2028-12-31T12:00Z',
  ];
  const versiones = fechas.map((fecha) => versionDe(Date.parse(fecha)));
  expect(versiones).toEqual(['26.1.0', '26.1.1', '26.365.719', '27.1.0', '28.366.360']);
  versiones.reduce((antes, version) => {
    expect(comparaVersiones(version, antes)).toBe(1);
    return version;
  });
});

test('a clone and an archive of the same commit have the same version, and a change makes a greater one', () => {
  const [clon, archivo] = [join(taller, 'clon'), join(taller, 'archivo')];
  for (const carpeta of [join(clon, 'src'), archivo]) mkdirSync(carpeta, { recursive: true });
  const env = { ...process.env, GIT_COMMITTER_DATE: '2026-03-01T10:00:00Z', GIT_CONFIG_GLOBAL: '/dev/null' };
  const git = (...argumentos: string[]) =>
    execFileSync('git', ['-c', 'user.name=x', '-c', 'user.email=x@x', ...argumentos], {
      cwd: clon,
      env,
      stdio: 'pipe',
    });
  writeFileSync(join(clon, 'src/a.ts'), '1');
  git('init', '-q');
  git('add', '.');
  git('commit', '-qm', 'a');
  execFileSync('tar', ['x', '-C', archivo], { input: git('archive', 'HEAD') });
  expect([clon, archivo].map(versionDeFuentes)).toEqual(['26.60.300', '26.60.300']);
  writeFileSync(join(clon, 'src/a.ts'), '2');
  expect(comparaVersiones(versionDeFuentes(clon), '26.60.300')).toBe(1);
});
