// Chromium's fake camera and microphone take the place of a child.
import assert from 'node:assert/strict';
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {onTablet, signIn} from './at_school.mjs';

/// Scrolls through the home's cards to the one with this content's title.
async function openTask(tablet, id) {
    const {_contentName: title} = JSON.parse(fs.readFileSync('school/files/templates/JSONs/ContentMetadata.txt')).find(it => it._id == id);
    for (let tries = 0; tries < 10; ++tries) {
        await tablet.wait(1);
        for (let number = 1, card; (card = await tablet.look(`Card#${number}`)); ++number)
            if (card.text == title && card.isInReach)
                return tablet.tap(`Card#${number}`);
        await tablet.drag({x: 0.5, y: 0.75}, {x: 0.5, y: 0.55});
    }
    assert.fail(`${id} is not among the tasks`);
}

/// The school takes recordings of 20 seconds or more, and none lasts longer than 180. On a busy machine these seconds
/// pass although the app's own clock hardly moves. The fake microphone may then fall silent, and the child tries again.
async function record(tablet) {
    for (let tries = 1; ; ++tries) {
        await tablet.tap('Record');
        await tablet.untilTrue(`app.inside.look('OneButtonPopup') || app.inside.look('Clock/Number')?.text >= '00:21'`);
        if (!await tablet.look('OneButtonPopup'))
            return tablet.tap('Stop');
        assert.ok(tries < 5, 'none of the recordings was kept');
        await tablet.tap('Ok');
        await tablet.untilGone('OneButtonPopup');
    }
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
    await record(tablet);
    await tablet.wait(1);
    await tablet.tap('Tick');
    await tablet.tap('Send');
    await tablet.until('TopStars');
    assert.deepEqual(streamsOfUpload(school, '.webm'), ['opus', 'vp9']);
});

onTablet('a child signs in with its printed code, reads aloud, and the school gets the voice', async (tablet, school) => {
    await tablet.visit();
    await tablet.tap('Scan');
    await tablet.until('TopStars');
    await openTask(tablet, 'Reading_2');
    await tablet.wait(2);
    await record(tablet);
    await tablet.tap('Send');
    await tablet.until('TopStars');
    assert.deepEqual(streamsOfUpload(school, '.mp3'), ['mp3']);
}, async school => {
    const cards = (await (await fetch(school.codes)).text()).split('<div>');
    const [code] = cards.find(card => card.includes('<b>ACTIVITIES01</b>')).match(/<svg[^]*<\/svg>/);
    const input = execFileSync('rsvg-convert', ['--height', '400', '--background-color', 'white'], {input: code});
    const film = `${school.kept}/code.y4m`;
    execFileSync('ffmpeg', ['-v', 'error', '-i', '-', '-vf', 'pad=640:480:120:40:white', '-pix_fmt', 'yuv420p', film], {input});
    return {options: [`--use-file-for-fake-video-capture=${film}`]};
});
