// The page in Firefox, and in WebKit in place of Safari: node web/tests/other_browsers.mjs [firefox] [webkit]
// Their packages: firefox-esr webkit2gtk-driver gstreamer1.0-libav pulseaudio xvfb. Look at the pictures in out/ afterwards.
import assert from 'node:assert/strict';
import {spawn} from 'node:child_process';
import {once} from 'node:events';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import {signIn, watchFirstFilm} from './at_school.mjs';
import {openSchool, sleep} from './browser.mjs';
import {Tablet} from './tablet.mjs';

async function untilItWorks(work) {
    for (const latest = Date.now() + 60000; ; await sleep(0.1))
        try {
            return await work();
        } catch (error) {
            if (Date.now() > latest)
                throw error;
        }
}

// ---- both browsers: a `send` that takes the names of WebDriver's commands ----

/// Firefox's own protocol: [0, id, command, values] and [1, id, error, result], each after its length and a colon.
async function openFirefox(folder, env) {
    const settings = {
        'marionette.port': 0, 'network.proxy.type': 0, 'webgl.force-enabled': true, 'dom.w3c_touch_events.enabled': 1,
        'media.navigator.streams.fake': true, 'media.navigator.permission.disabled': true,
    };
    const lines = Object.entries(settings).map(([name, value]) => `user_pref("${name}", ${JSON.stringify(value)});\n`);
    fs.writeFileSync(`${folder}/user.js`, lines.join(''));
    const program = spawn('firefox-esr', ['--marionette', '--no-remote', '--profile', folder], {env, stdio: 'ignore'});
    const port = await untilItWorks(() => Number(fs.readFileSync(`${folder}/MarionetteActivePort`)) || assert.fail());

    const line = net.connect(port, '127.0.0.1'), asked = new Map();
    let rest = Buffer.alloc(0);
    line.on('data', bytes => {
        rest = Buffer.concat([rest, bytes]);
        for (let colon; (colon = rest.indexOf(':')) > 0;) {
            const end = colon + 1 + Number(rest.subarray(0, colon));
            if (rest.length < end)
                return;
            const message = JSON.parse(rest.subarray(colon + 1, end));
            rest = rest.subarray(end);
            if (Array.isArray(message)) // the first message is a greeting
                asked.get(message[1])(message);
        }
    });
    const Names = {
        'POST url': 'Navigate', 'POST execute/async': 'ExecuteAsyncScript', 'GET screenshot': 'TakeScreenshot',
        'POST actions': 'PerformActions', 'POST window/rect': 'SetWindowRect', 'POST timeouts': 'SetTimeouts',
    };
    const send = async (name, values = {}) => {
        const id = asked.size, text = JSON.stringify([0, id, `WebDriver:${Names[name] ?? name}`, values]);
        line.write(`${Buffer.byteLength(text)}:${text}`);
        const [, , error, result] = await new Promise(resolve => asked.set(id, resolve));
        if (error)
            throw new Error(error.message);
        return result.value;
    };
    await send('NewSession');
    return {send, program};
}

async function openWebKit(_, env) {
    const server = net.createServer().listen(0, '127.0.0.1');
    await once(server, 'listening');
    const {port} = server.address();
    server.close();
    const program = spawn('WebKitWebDriver', [`--port=${port}`], {env, stdio: 'ignore'});
    const ask = async (method, path, values) => {
        const answer = await fetch(`http://127.0.0.1:${port}/session${path}`, {method, body: values && JSON.stringify(values)});
        const {value} = await answer.json();
        if (!answer.ok)
            throw new Error(value.message);
        return value;
    };
    const binary = fs.readdirSync('/usr/lib').map(name => `/usr/lib/${name}/webkit2gtk-4.1/MiniBrowser`).find(fs.existsSync);
    const alwaysMatch = {'webkitgtk:browserOptions': {binary, args: ['--automation']}};
    const {sessionId} = await untilItWorks(() => ask('POST', '', {capabilities: {alwaysMatch}}));
    return {program, send: (name, values) => {
        const [method, command] = name.split(' ');
        return ask(method, `/${sessionId}/${command}`, values);
    }};
}

class OtherTablet extends Tablet {
    static async open(school, open) {
        const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'page-')), tablet = Object.assign(new OtherTablet(), {school, folder});
        const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1024x768x24'], {stdio: ['ignore', 'ignore', 'ignore', 'pipe']});
        const [display] = await once(screen.stdio[3], 'data');
        const env = {
            ...process.env, DISPLAY: `:${String(display).trim()}`, LIBGL_ALWAYS_SOFTWARE: '1', no_proxy: '*',
            HOME: folder, XDG_RUNTIME_DIR: folder, PULSE_SERVER: `unix:${folder}/sound`,
        };
        const loudspeaker = spawn('pulseaudio', [ // Firefox begins no sound without one
            '-n', '--daemonize=no', '--exit-idle-time=-1', '--load=module-null-sink',
            `--load=module-native-protocol-unix socket=${folder}/sound auth-anonymous=1`,
        ], {env, stdio: 'ignore'});
        const {send, program} = await open(folder, env);
        Object.assign(tablet, {send, programs: [program, loudspeaker, screen]});
        await tablet.send('POST timeouts', {script: 600000});
        await tablet.send('POST window/rect', {x: 0, y: 0, width: 640, height: 600});
        await tablet.send('POST url', {url: school.address}); // a browser's own first page runs no scripts
        return tablet;
    }

    async ask(expression) {
        const script = `const [text, done] = arguments;
            new Promise(resolve => resolve(window.eval(text))).then(value => done({value}), error => done({error: String(error)}));`;
        const {value, error} = await this.send('POST execute/async', {script, args: [expression]});
        if (error)
            throw new Error(error);
        return value;
    }

    async goTo(url) {
        await this.send('POST url', {url});
        await this.ask(`window.complaints = [];
            for (const name of ['error', 'unhandledrejection'])
                addEventListener(name, event => complaints.push(String(event.reason ?? event.message)));
            console.error = (...words) => complaints.push(words.join(' '));`);
    }

    screenshot() { return this.send('GET screenshot'); }

    touch(type, {x, y} = {}) {
        const move = {type: 'pointerMove', duration: 0, x: Math.round(x), y: Math.round(y)};
        const actions = {touchStart: [move, {type: 'pointerDown', button: 0}], touchMove: [move], touchEnd: [{type: 'pointerUp', button: 0}]};
        return this.send('POST actions', {actions: [{type: 'pointer', id: 'finger', parameters: {pointerType: 'touch'}, actions: actions[type]}]});
    }

    async type(text) {
        const actions = [...text].flatMap(value => [{type: 'keyDown', value}, {type: 'keyUp', value}]);
        await this.send('POST actions', {actions: [{type: 'key', id: 'keys', actions}]});
        await this.untilTrue('!app.inside.devices.typed.length');
    }

    async close() {
        for (const program of this.programs)
            if (program.exitCode === null && program.kill())
                await once(program, 'exit');
        await fs.promises.rm(this.folder, {recursive: true, force: true, maxRetries: 10});
    }
}

// ---- a child ----

async function learn(tablet) {
    await watchFirstFilm(tablet);
    await tablet.listen();
    await tablet.tap('Content 1');
    await tablet.until('LTRS0410');
    await tablet.wait(2);
    await tablet.tap('LTRS0410');
    await tablet.untilTrue('loudest > 0.1');
}

async function play(name, open) {
    const school = await openSchool(), tablet = await OtherTablet.open(school, open);
    const look = async what => {
        await tablet.wait(3);
        await tablet.picture(`out/${name}_${what}.png`);
        assert.deepEqual(await tablet.ask('complaints'), []);
    };
    try {
        await signIn(tablet, 'MARYAM000001');
        await look('home');
        await learn(tablet);
        await look('lesson');
        await tablet.visit();
        await tablet.until('TopStars');
        await tablet.visit('host.html');
        for (const game of ['GP0019', 'GP0045']) {
            await tablet.play(game);
            await tablet.beginGame();
            await look(game);
            await tablet.closeContent();
        }
        console.log(`${name}: signed in, watched a film, stayed signed in after a reload, and played a 2D and a 3D game`);
    } catch (error) {
        await tablet.picture(`out/${name}_failed.png`);
        throw error;
    } finally {
        await tablet.close();
        await school.close();
    }
}

const Browsers = {firefox: openFirefox, webkit: openWebKit};
for (const name of process.argv.length > 2 ? process.argv.slice(2) : Object.keys(Browsers))
    await play(name, Browsers[name]);
