// A tablet whose network comes and goes, and the browser's Back button.
import assert from 'node:assert/strict';
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {onTablet, playRounds, signIn, watchFirstFilm} from './at_school.mjs';

async function retryOnceOnline(tablet) {
    await tablet.until('NoInternetPopup');
    await tablet.setNetwork(true);
    await tablet.tap('Retry');
    await tablet.untilGone('NoInternetPopup');
}

onTablet('a child goes on where it was once the network is back, and the school has the result', async (tablet, school) => {
    await signIn(tablet, 'MARYAM000001');
    await watchFirstFilm(tablet);
    await tablet.tap('Content 1');
    await playRounds(tablet, ['0410 0413 0633']);
    await tablet.setNetwork(false);
    await playRounds(tablet, ['0423 0421 0420', '0411 0414 0633']);
    await retryOnceOnline(tablet);
    await tablet.until('Content 2');
    assert.match(fs.readFileSync(`${school.kept}/1001.json`, 'utf8'), /Lesson_9/);
});

onTablet('the library opens a content once the network is back', async tablet => {
    await signIn(tablet, 'MARYAM000001');
    await tablet.wait(1);
    await tablet.setNetwork(false);
    await tablet.tap('Qirelora');
    await retryOnceOnline(tablet);
    await tablet.tap('Shelves/6');
    await tablet.until('Shelf');
    await tablet.untilGone('LoadingUI');
    await tablet.setNetwork(false);
    await tablet.tap('Below/List/View/Content/Row/Card');
    await retryOnceOnline(tablet);
    await tablet.tap('Below/List/View/Content/Row/Card');
    await playRounds(tablet, ['0101']);
});

onTablet('home and library stay as they were without a network, and Back leads from one to the other', async tablet => {
    await signIn(tablet, 'MARYAM000001');
    await tablet.tap('Qirelora');
    await tablet.until('Shelves/6');
    await tablet.untilGone('LoadingUI');
    await tablet.setNetwork(false);
    await tablet.tap('Learn');
    await tablet.until('NoInternetPopup');
    await tablet.tap('Cross');
    await tablet.untilGone('NoInternetPopup');
    await tablet.until('List/View/Content/Row/Cells/Card');
    await tablet.tap('Qirelora');
    await tablet.tap('Shelves/6');
    await tablet.until('Shelf');
    await tablet.untilGone('LoadingUI');
    await tablet.goBack();
    await tablet.until('Shelves/6');
    await tablet.setNetwork(true);
});

onTablet('while the connection is stalled, a page goes on without the missing pictures, and shows them once they arrive', async tablet => {
    await tablet.visit();
    // Holds these requests back for ever.
    await tablet.browser.send('Fetch.enable', {patterns: [{urlPattern: '*/files/*'}]});
    await tablet.untilTrue('app.inside.packedFiles.isLineSilent()');
    await tablet.tap('Field');
    await tablet.type('MARYAM000001');
    await tablet.tap('Enter');
    await tablet.until('TopStars');
    await tablet.wait(1);
    tablet.errors.length = 0;

    // Only the top of the picture, where the header is.
    const options = '-v error -i - -vf crop=iw:ih/9:0:0 -pix_fmt gray -f rawvideo -'.split(' ');
    const look = async () => execFileSync('ffmpeg', options, {input: await tablet.picture()});
    const without = await look();
    const changes = now => now.filter((grey, i) => Math.abs(grey - without[i]) > 24).length / now.length;
    await tablet.browser.send('Fetch.disable');
    await tablet.untilTrue(async () => changes(await look()) > 0.02);
});

onTablet('on a slow connection that isn\'t stalled, no file is left out', async tablet => {
    await tablet.visitHost();
    await tablet.browser.send('Network.enable');
    await tablet.browser.send('Network.emulateNetworkConditions',
                              {offline: false, latency: 1000, downloadThroughput: -1, uploadThroughput: -1});
    await tablet.ask(`{
        const {packedFiles} = app.inside, isMissing = file => file.name.endsWith('.png') && !file.isThere && !file.coming;
        const [first, ...others] = Array.from(packedFiles.files.values()).filter(isMissing).slice(0, 6);
        packedFiles.fetch(first, () => {}); // this request can't report anything before the frame ends
        others.forEach(file => packedFiles.fetchAtOnce(file));
    }`);
});

onTablet("the browser's Back button is the device's back key, and only three times in a row leaves the page", async tablet => {
    await signIn(tablet, 'MARYAM000001');
    await tablet.wait(1);
    await tablet.setNetwork(false);
    await tablet.tap('Card#1');
    await tablet.until('NoInternetPopup');
    await tablet.wait(1);
    await tablet.goBack();
    await tablet.wait(0.2);
    await tablet.goBack(); // small children often press twice
    await tablet.untilGone('NoInternetPopup');
    await tablet.setNetwork(true);

    await tablet.goBack();
    await tablet.untilTrue('location.href == "about:blank"');
});
