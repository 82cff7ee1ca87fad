// The page reads pictures and sounds with other libraries than the desktop. The result must be the same.
import assert from 'node:assert/strict';
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {onTablet} from './at_school.mjs';

const converted = (input, ...options) => execFileSync('ffmpeg', ['-v', 'error', '-i', '-', ...options, '-'], {input, maxBuffer: 1e9});
const pixelsOf = png => converted(png, '-pix_fmt', 'gray', '-f', 'rawvideo');
const loudnessOf = samples => Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length);

onTablet('pictures and sounds are the same as on the desktop', async (tablet, school) => {
    const file = `${school.kept}/desktop.png`;
    execFileSync('build/drive', ['--size', '640x480', '--do', 'until Ways', '--do', 'wait 3', '--picture', file], {stdio: 'ignore'});
    await tablet.visit();
    await tablet.until('Ways');
    const desktop = pixelsOf(fs.readFileSync(file));
    let different; // the owl and the clouds move, and now and then a hand comes
    await tablet.untilTrue(async () => {
        const page = pixelsOf(await tablet.picture());
        assert.equal(page.length, desktop.length);
        different = page.filter((grey, i) => Math.abs(grey - desktop[i]) > 24).length / page.length;
        return different < 0.01;
    }).catch(error => assert.fail(`${different} of the pixels differ: ${error.message}`));

    const samplesOf = (name, tempo) => tablet.ask(`Array.from(app.inside.samplesOf('${name}', ${tempo}))`);
    for (const name of ['Games/Kit/made/paused.mp3', 'sounds/tap.ogg']) {
        const bytes = execFileSync('ffmpeg', ['-v', 'error', '-i', `assets/${name}`, '-af', 'pan=mono|c0=c0', '-f', 'f32le', '-']);
        const wanted = new Float32Array(Uint8Array.from(bytes).buffer), heard = await samplesOf(name, 1);
        assert.ok(Math.abs(heard.length - wanted.length) < 300, `${name} has ${heard.length} samples, not ${wanted.length}`);
        assert.ok(loudnessOf(heard.map((sample, i) => sample - (wanted[i] ?? 0))) < 0.002, `${name} sounds different`);
    }
    const slow = await samplesOf('Games/Kit/made/paused.mp3', 0.5), quick = await samplesOf('Games/Kit/made/paused.mp3', 0.99);
    assert.ok(Math.abs(slow.length / quick.length - 2) < 0.05 && loudnessOf(slow) > loudnessOf(quick) * 0.7);
}, () => ({width: 640, height: 480}));
