// Chromium's pretended camera and microphone take the place of a child.
import assert from 'node:assert/strict';
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {onTablet, signIn} from './at_school.mjs';

async function openTask(tablet, name) {
    for (let tries = 0; !(await tablet.look(name))?.isInReach; ++tries) {
        assert.ok(tries < 20, `${name} is not among the tasks`);
        await tablet.drag({x: 0.5, y: 0.8}, {x: 0.5, y: 0.5});
        await tablet.wait(0.7);
    }
    await tablet.tap(name);
}

function streamsOfUpload(school, ending) {
    const name = fs.readdirSync(`${school.kept}/uploads`).find(name => name.endsWith(ending));
    assert.ok(name, `no ${ending} has arrived`);
    const options = ['-v', 'error', '-show_entries', 'stream=codec_name', '-of', 'csv=p=0'];
    return String(execFileSync('ffprobe', [...options, `${school.kept}/uploads/${name}`])).trim().split('\n').sort();
}

onTablet('a child films itself, and the school gets the film', async (tablet, school) => {
    await signIn(tablet, 'ACTIVITIES01');
    await openTask(tablet, 'SpeakingTemplate_1');
    await tablet.tap('Film');
    await tablet.wait(2);
    await tablet.tap('Record');
    await tablet.wait(22);
    await tablet.tap('Stop');
    await tablet.wait(1);
    await tablet.tap('Tick');
    await tablet.tap('Send');
    await tablet.until('TopStars');
    assert.deepEqual(streamsOfUpload(school, '.webm'), ['opus', 'vp9']);
});
