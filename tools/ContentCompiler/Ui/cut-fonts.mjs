// node cut-fonts.mjs JOBS.json
// Each job turns one web font into a plain TrueType file of one weight, which every system's font engine reads alike.
import { readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';

for (const { source, target, weight } of JSON.parse(await readFile(process.argv[2], 'utf8'))) {
  const font = await subsetFont(await readFile(source), null, {
    targetFormat: 'sfnt',
    keepAllGlyphs: true,
    noHinting: true,
    dropTables: ['GSUB', 'GPOS', 'BASE', 'STAT', 'vhea', 'vmtx'],
    variationAxes: weight ? { wght: weight } : undefined,
  });
  await writeFile(target, font);
}
