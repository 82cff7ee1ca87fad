// Makes the page of credits and licences: it says who made everything that the web page contains, and under which
// licences. A library or recording without a notice stops the build.
import fs from 'node:fs';

const read = path => fs.readFileSync(path, 'utf8');
const ofPackage = name => read(`/usr/share/doc/${name}/copyright`);
const escaped = text => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
const folded = ([name, text]) => `<details><summary>${name}</summary><pre>${escaped(text)}</pre></details>`;

/// The table in assets/CREDITS.md, as HTML rows.
function creditsAsTable() {
    const rows = read('assets/CREDITS.md').split('\n').filter(line => /^\| /.test(line));
    return rows.map(row => `<tr><td>${escaped(row.slice(2, -2)).replace(/ \| /g, '<td>').replace(/`/g, '')}`).join('\n');
}

export function notices() {
    const media = ['pictures/fluent-emoji', 'pictures/phosphor', 'fonts/noto-naskh-arabic', 'fonts/lemonada', 'fonts/comfortaa']
        .map(name => [name, read(`assets/${name}-licence.txt`)]);
    const recordings = ['klettres-data', 'tuxpaint-stamps-default'].map(name => [name, ofPackage(name)]);

    const sources = read('build-web/CMakeCache.txt').match(/^TOOLS:.*?=(.*)/m)[1] + '/sources/';
    const packageOf = {llvm: 'clang-19', stb: 'libstb-dev'};
    const libraries = fs.readdirSync(sources)
        .map(name => [name, packageOf[name] ? ofPackage(packageOf[name]) : read(`${sources}${name}/debian/copyright`)]);
    libraries.push(['emscripten', ofPackage('emscripten')]);

    const named = [...recordings, ...libraries].flatMap(([, text]) => text.match(/(?<=common-licenses\/)[\w.-]*\w/g) ?? []);
    const common = [...new Set(named)].sort().map(name => [name, read(`/usr/share/common-licenses/${name}`)]);

    return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Credits and licences</title>
<link rel="icon" href="data:,">
<style>
    body { max-width: 60em; margin: auto; padding: 24px; color: #2b2350; font: 17px/1.5 system-ui, sans-serif; }
    td { padding: 8px 16px 8px 0; border-bottom: 1px solid #cfc8ee; vertical-align: top; overflow-wrap: anywhere; }
    tr:first-child { font-weight: bold; }
    summary { padding: 6px 0; cursor: pointer; }
    pre { white-space: pre-wrap; font-size: 14px; }
</style>
<h1>Credits and licences</h1>
<table>
${creditsAsTable()}
</table>
<h2>Pictures and fonts</h2>
${media.map(folded).join('\n')}
<h2>Recordings</h2>
${recordings.map(folded).join('\n')}
<h2>Libraries in the program</h2>
<p>All are built from the sources that Debian has under these names.</p>
${libraries.map(folded).join('\n')}
<h2>Licences that these name</h2>
${common.map(folded).join('\n')}
</html>
`;
}
