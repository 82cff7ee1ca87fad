import assert from 'node:assert/strict';
import {test} from 'node:test';
import {openSchool} from './browser.mjs';
import {Tablet} from './tablet.mjs';

async function playOnce(name, play, optionsAt) {
    const school = await openSchool();
    let tablet;
    try {
        tablet = await Tablet.open(school, await optionsAt(school));
        await play(tablet, school);
        assert.deepEqual(tablet.errors, []);
    } catch (error) {
        await tablet?.picture(`out/page_${name.replace(/\W+/g, '_')}_failed.png`);
        console.log(tablet?.log.slice(-20).join('\n'));
        throw error;
    } finally {
        await tablet?.close();
        await school.close();
    }
}

/// A test with a new tablet at a new school. An error in the console makes it fail, and then a picture is saved in
/// out/. Tests run in real time, and on a busy machine the browser sometimes fails by itself. So a test that has failed
/// says so, and runs once more.
export function onTablet(name, play, optionsAt = () => ({})) {
    test(name, t => playOnce(name, play, optionsAt).catch(error => {
        t.diagnostic(`failed at first: ${error.message}`);
        return playOnce(name, play, optionsAt);
    }));
}

export async function signIn(tablet, code) {
    await tablet.visit();
    await tablet.tap('Field');
    await tablet.type(code);
    await tablet.tap('Enter');
    await tablet.until('TopStars');
}

/// Opens the first lesson from the home screen, and watches its film to the end. Then the lesson's next content can be
/// played.
export async function watchFirstFilm(tablet) {
    await tablet.tap('Card#1');
    await tablet.until('Content 0');
    await tablet.wait(2);
    await tablet.tap('Content 0');
    await tablet.until('Film');
    await tablet.until('Content 1'); // the film has run to its end
    await tablet.wait(3);
}

/// Taps the right cards of each round. Waits until they are dealt, because they take no taps before.
export async function playRounds(tablet, rounds) {
    for (const round of rounds) {
        const cards = round.split(' ').map(number => `LTRS${number}`);
        await tablet.until(cards[0]);
        await tablet.wait(2);
        for (const card of cards) {
            await tablet.tap(card);
            await tablet.wait(0.3);
        }
    }
}
