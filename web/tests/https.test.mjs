// As in a classroom with camera and microphone: an ordinary proxy with a certificate of its own stands before the school.
import assert from 'node:assert/strict';
import {spawn} from 'node:child_process';
import fs from 'node:fs';
import net from 'node:net';
import {once} from 'node:events';
import {test} from 'node:test';
import {signIn} from './at_school.mjs';
import {openSchool} from './browser.mjs';
import {Tablet} from './tablet.mjs';

async function freePort() {
    const server = net.createServer().listen(0, '127.0.0.1');
    await once(server, 'listening');
    const {port} = server.address();
    server.close();
    return port;
}

test('a child of the class signs in over https, and no file is blocked', async t => {
    const address = `https://127.0.0.1:${await freePort()}`, school = await openSchool(address);
    t.after(school.close);
    assert.equal(school.address, `${address}/`);
    fs.mkdirSync(`${school.kept}/children`, {recursive: true});
    fs.writeFileSync(`${school.kept}/children/CLASSMATE001.json`,
                     '{"_name": "Sara", "_baseline": "", "_weeks": [{"_title": "1", "_contents": ["Lesson_9"]}]}');
    const settings = `${school.kept}/Caddyfile`;
    fs.writeFileSync(settings, `{\n admin off\n auto_https disable_redirects\n skip_install_trust\n}
${address} {\n tls internal\n reverse_proxy ${new URL(school.codes).host}\n}\n`);
    const proxy = spawn('caddy', ['run', '--config', settings, '--adapter', 'caddyfile'],
                        {stdio: 'ignore', env: {...process.env, HOME: school.kept, XDG_DATA_HOME: school.kept}});
    t.after(() => proxy.kill());

    const tablet = await Tablet.open(school, {options: ['--ignore-certificate-errors']});
    t.after(() => tablet.close());
    await signIn(tablet, 'CLASSMATE001');
    await tablet.until('Card#1');
    await tablet.wait(3); // for the pictures
    assert.ok(await tablet.ask('isSecureContext && Boolean(navigator.mediaDevices)'), 'so there are camera and microphone');
    assert.deepEqual(tablet.errors, []);
});
