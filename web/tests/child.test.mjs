// A child signs in on the page and learns a whole lesson.
import assert from 'node:assert/strict';
import fs from 'node:fs';
import {onTablet, playRounds, signIn, watchFirstFilm} from './at_school.mjs';

const keptOf = (school, student) => fs.readFileSync(`${school.kept}/${student}.json`, 'utf8');

onTablet('a child types its code, learns a lesson to its stars, and is still there after a reload', async (tablet, school) => {
    await tablet.visit();
    await tablet.tap('Field');
    await tablet.type('MARYAM000007');
    await tablet.erase();
    await tablet.type('1');
    await tablet.tap('Enter');
    await tablet.until('TopStars');
    await tablet.untilTrue(async () => (await tablet.look('Stars/Number')).text == '12');

    await watchFirstFilm(tablet);
    await tablet.tap('Content 1');
    await tablet.until('LTRS0410');
    await tablet.listen();
    await playRounds(tablet, ['0410 0413 0633', '0423 0421 0420']);
    assert.ok(await tablet.ask('loudest') > 0.1, 'nothing was heard');
    await tablet.until('LTRS0637');
    await playRounds(tablet, ['0411 0414 0633']);
    await tablet.until('Content 2');
    await tablet.wait(3);
    await tablet.tap('Content 2');
    await playRounds(tablet, ['0248 0258 0002', '0152 0028 0022', '0122 0286 0010']);
    await tablet.until('Content 3');
    await tablet.wait(2);
    await tablet.tap('Back');
    await tablet.untilTrue(async () => (await tablet.look('Stars/Number'))?.text == '15');
    assert.match(keptOf(school, 1001), /Lesson_9/);

    await tablet.visit();
    await tablet.untilTrue(async () => (await tablet.look('Stars/Number'))?.text == '15');
});
