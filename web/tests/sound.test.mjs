// Sounds and films on tablets that allow sound only after a touch, or stop it later.
import assert from 'node:assert/strict';
import {onTablet} from './at_school.mjs';
import {sleep} from './browser.mjs';

onTablet('a voice comes to its end even if the sound card\'s clock stands still, and the next touch brings the sound back', async tablet => {
    await tablet.visitHost();
    await tablet.play('WritingSentence_1');
    await tablet.until('LTRS0276');
    await tablet.ask(`{
        window.isOpen = () => app.inside.look('LTRS0276').isInReach; // false while the sentence is heard
        const timer = setInterval(() => {
            if (isOpen())
                return;
            clearInterval(timer);
            const {context} = app.inside.soundCard;
            context.suspend();
            context.resume = async () => {};
            Object.defineProperty(context, 'state', {value: 'running'}); // as tablets claim after a phone call
            window.isLost = true;
        }, 10);
    }`);
    await tablet.tap('Player/Play');
    await tablet.untilTrue('window.isLost && isOpen()');
    assert.equal(await tablet.ask('app.inside.soundCard.isRunning()'), false);

    await tablet.tap('Player/Play');
    await tablet.untilTrue('app.inside.soundCard.isRunning()');
    await tablet.listen();
    await tablet.untilTrue('loudest > 0.1');
});

onTablet('a film is heard, however long ago the last touch was', async tablet => {
    await tablet.visitHost();
    await tablet.ask('window.videos = [...app.inside.waitingVideos]');
    await tablet.drag({x: 0.01, y: 0.5}, {x: 0.01, y: 0.6});
    await sleep(6); // for five seconds browsers allow it anyway
    for (const film of ['Video_1', 'Video_2']) {
        await tablet.play(film);
        await tablet.untilTrue('videos.some(video => video.currentTime > 0.5 && !video.paused && !video.muted)');
        await tablet.closeContent();
    }
}, () => ({options: ['--autoplay-policy=user-gesture-required']})); // as Safari does
