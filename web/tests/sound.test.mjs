// Sounds and films on tablets that allow them late, or lose them.
import {onTablet} from './at_school.mjs';
import {sleep} from './browser.mjs';

onTablet('a film is heard however long ago the last touch was', async tablet => {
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
