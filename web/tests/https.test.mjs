// As in a classroom with camera and microphone: an ordinary proxy with a certificate of its own stands before the school.
// Browsers block whatever a page from https is then told to fetch by http.
import assert from 'node:assert/strict';
import {spawn} from 'node:child_process';
import {once} from 'node:events';
import fs from 'node:fs';
import https from 'node:https';
import net from 'node:net';
import {test} from 'node:test';
import {openSchool, sleep} from './browser.mjs';

async function freePort() {
    const server = net.createServer().listen(0, '127.0.0.1');
    await once(server, 'listening');
    const {port} = server.address();
    server.close();
    return port;
}

async function ask(address, {body, headers, ...options} = {}) {
    const request = https.request(address, {rejectUnauthorized: false, localAddress: '127.0.0.3', headers, ...options});
    const [answer] = await once(request.end(body), 'response');
    return Object.assign(answer, {text: String(Buffer.concat(await answer.toArray()))});
}

async function openProxy(school) {
    const settings = `${school.kept}/Caddyfile`;
    fs.writeFileSync(settings, `{\n admin off\n auto_https disable_redirects\n skip_install_trust\n}
${new URL(school.address).origin} {\n tls internal\n reverse_proxy ${new URL(school.codes).host}\n}\n`);
    const proxy = spawn('caddy', ['run', '--config', settings, '--adapter', 'caddyfile'],
                        {stdio: 'ignore', env: {...process.env, HOME: school.kept, XDG_DATA_HOME: school.kept}});
    for (let tries = 0; tries < 300 && !await ask(`${school.address}online`).catch(() => null); ++tries)
        await sleep(0.1);
    return proxy;
}

test('a child of the class signs in over https, and no file is blocked', async t => {
    const school = await openSchool(`https://127.0.0.1:${await freePort()}`), proxy = await openProxy(school);
    t.after(() => (proxy.kill(), school.close()));
    fs.writeFileSync(`${school.kept}/children/CLASSMATE001.json`, '{"_name": "Sara"}');
    const api = `${school.address}v1.4/`, signIn = code =>
        ask(`${api}student-login-uuid`, {method: 'POST', body: JSON.stringify({_uuidCode: code})});

    const {text} = await signIn('CLASSMATE001'), {_user, _profiles: [{_studentId: child}]} = JSON.parse(text)._entity;
    assert.equal(JSON.parse((await signIn('LAYLA0000001')).text)._entity, null, 'a tablet is another computer here, too');
    const told = [text, (await ask(`${school.address}app/servers.json`)).text];
    for (const path of [`student/${child}/deliverables`, `student/${child}/free-play-content-group`, 'contentmetadata',
                        `play/${child}/all-games`, `leaderboard/${child}/stars`])
        told.push((await ask(api + path, {headers: {Authorization: _user._authToken}})).text);
    const addresses = told.join('\n').match(/https?:\/\/127[^"\s]+/g);
    assert.ok(addresses.length > 100 && addresses.every(each => each.startsWith(school.address)));
    assert.equal((await ask(addresses.find(each => each.endsWith('.png')))).statusCode, 200);
    assert.equal((await ask(`${school.address}app`)).headers.location, `${school.address}app/`);
});
