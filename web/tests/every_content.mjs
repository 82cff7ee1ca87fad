// Opens and closes every sample content through the hosting page: node web/tests/every_content.mjs [pattern] [1/2]
// Plays only contents whose id or kind matches the pattern; 1/2 is the first half of them. PICTURES=out/folder saves a
// picture of each.
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {openSchool} from './browser.mjs';
import {Tablet} from './tablet.mjs';

const [pattern = '', share = '1/1'] = process.argv.slice(2), [mine, shares] = share.split('/').map(Number);
const HasPath = / (Lesson|GRBook)\w*$/; // these only lead to other contents
const ids = String(execFileSync('build/drive', ['--contents'])).trim().split('\n')
    .filter(line => new RegExp(pattern).test(line) && !HasPath.test(line))
    .filter((line, number) => number % shares == mine - 1).map(line => line.split(' ')[0]);
const pictures = process.env.PICTURES;
if (pictures)
    fs.mkdirSync(pictures, {recursive: true});

const school = await openSchool(), tablet = await Tablet.open(school, {width: 480, height: 440});
let failed = 0;
await tablet.visit('host.html');
for (const id of ids) {
    try {
        await tablet.play(id);
        await tablet.beginGame();
        await tablet.wait(0.6);
        if (pictures)
            await tablet.picture(`${pictures}/${id}.png`);
        await tablet.closeContent();
    } catch (error) {
        tablet.errors.push(error.message);
    }
    const late = await tablet.ask('app.inside.packedFiles.late.splice(0)');
    console.log(id, ...tablet.errors, late.length ? `(had to wait for ${late.join(', ')})` : '');
    if (tablet.errors.splice(0).length) {
        ++failed;
        await tablet.visit('host.html');
    }
}
console.log(`${ids.length - failed} passed, ${failed} failed`);
await tablet.close();
await school.close();
process.exit(failed ? 1 : 0);
