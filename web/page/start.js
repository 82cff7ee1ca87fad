// Starts the app inside an element of the hosting page; see web/README.md.
var StartApp = (() => {
    const Made = {/* the names of program, script, list, pack and owl: web/pack.mjs writes them here */};
    const ownAddress = document.currentScript.src, home = new URL('.', ownAddress);
    const addressOf = name => new URL('files/' + name, home).href;

    const Looks = `
        .app-frame { position: relative; width: 100%; height: 100%; overflow: hidden; background: #bfe9ff; }
        .app-frame canvas { display: block; width: 100%; height: 100%; outline: none; touch-action: none;
            user-select: none; -webkit-user-select: none; -webkit-tap-highlight-color: transparent; }
        .app-cover { position: absolute; inset: 0; background: url(${new URL('meadow.svg', home)}) 0 / 100% 100%;
            pointer-events: none; }
        .app-cover img { position: absolute; left: 50%; top: 20.7%; height: 36.5%;
            animation: app-rock 1.2s infinite alternate ease-in-out; }
        .app-bar { position: absolute; left: 25%; right: 25%; bottom: 9%; height: 26px; border: 5px solid white;
            border-radius: 18px; background: #d5e3ee; overflow: hidden; pointer-events: none;
            animation: app-appear 0.2s 0.15s backwards; }
        .app-bar div { height: 100%; border-radius: 13px; background: #ffc93c; transition: transform 0.3s; }
        .app-again { position: absolute; left: 50%; top: 50%; width: 130px; height: 130px; margin: -65px; border: 0;
            border-radius: 50%; background: #ffc93c; color: #2b2350; font-size: 80px; box-shadow: 0 8px #d99a00; }
        @keyframes app-appear { from { opacity: 0; } }
        @keyframes app-rock {
            from { transform: translateX(-50%) rotate(-4deg); }
            to { transform: translateX(-50%) rotate(4deg); }
        }`;

    function add(parent, tag, values = {}) {
        return parent.appendChild(Object.assign(document.createElement(tag), values));
    }

    // The bar never goes back, even if more files to fetch are found on the way.
    function makeBar(frame) {
        const bar = add(frame, 'div', {className: 'app-bar'}), fill = add(bar, 'div');
        let shown = 0;
        return part => {
            bar.hidden = part >= 1;
            shown = bar.hidden ? 0 : Math.max(shown, part);
            fill.style.transform = `translateX(${(1 - shown) * 100}%)`; // from the right
        };
    }

    const KnownProgram = 'qirelora-program';
    function tried(useStorage) {
        try {
            return useStorage();
        } catch (refusal) {
            return null;
        }
    }

    async function get(address, options) {
        const answer = await fetch(address, options);
        if (!answer.ok)
            throw new Error(`${address}: status ${answer.status}`);
        return answer;
    }

    async function count(answer, onBytes) {
        const reader = answer.body.getReader();
        for (let piece; !(piece = await reader.read()).done;)
            onBytes(piece.value.length);
    }

    function loadScript() {
        return new Promise((onload, onerror) => add(document.head, 'script', {src: addressOf(Made.script), onload, onerror}));
    }

    // Removes the cover after a few frames, when the app has drawn its first pictures.
    function uncover(app, frames = 6) {
        if (frames)
            return requestAnimationFrame(() => uncover(app, frames - 1));
        app.cover.animate({opacity: 0}, {duration: 150}).onfinish = () => app.cover.remove();
    }

    async function run(app) {
        let come = 0;
        const getCounted = async name => {
            const answer = await get(addressOf(name));
            count(answer.clone(), bytes => {
                app.hearNews();
                app.hasFiles || app.showProgress(0.95 * (come += bytes) / Made.bytes);
            }).catch(() => {});
            return answer;
        };
        // Fetches everything at once: the program is compiled while it arrives, and the stored files are read
        // meanwhile. From the second visit on, the progress bar leaves out the program: the browser only keeps compiled
        // code if nobody else reads the answer.
        const isKnown = tried(() => localStorage.getItem(KnownProgram)) == Made.program;
        const program = WebAssembly.compileStreaming(isKnown ? get(addressOf(Made.program)) : getCounted(Made.program)), list = getCounted(Made.list),
            pack = getCounted(Made.pack), servers = get(new URL('servers.json', home));
        await loadScript();
        const created = new Promise((resolve, reject) => {
            app.instantiateWasm = (imports, done) => {
                program.then(it => WebAssembly.instantiate(it, imports)).then(done).catch(reject);
                return {};
            };
            CreateApp(app).then(() => resolve(), reject);
        });
        app.pane.open(); // gets the graphics card and loudspeakers ready meanwhile
        app.soundCard.open();
        const openPack = async () => {
            app.packedFiles.open(await (await list).json(), new Uint8Array(await (await pack).arrayBuffer()));
            await app.packedFiles.gatherFirstScreens();
        };
        await Promise.all([created, app.keptFiles.open(), openPack()]);
        app.keptFiles.write('/school/servers.json', await (await servers).text());
        app.hasFiles = true;
        app.hearNews();
        app.showProgress(1);
        app.callMain();
        app.tell('begun', '');
        uncover(app);
        tried(() => localStorage.setItem(KnownProgram, Made.program));
        setTimeout(() => app.packedFiles.gatherScreens(), 2000); // while the child signs in
    }

    // Whether the school has a newer page by now. This one may have been open for days.
    async function isRenewed(tries = 3) {
        try {
            return !(await (await get(ownAddress, {cache: 'no-cache'})).text()).includes(JSON.stringify(Made));
        } catch (offline) { // a tablet that wakes up has no network yet
            await new Promise(resolve => setTimeout(resolve, 3000));
            return tries > 1 && isRenewed(tries - 1);
        }
    }

    // The program's download may have stopped halfway the last time, so this time its progress is shown.
    function loadAgain() {
        tried(() => localStorage.removeItem(KnownProgram));
        location.reload();
    }

    // Until 16.4 Safari had its own names for these functions; on phones it doesn't have them at all.
    function toggleFullScreen(frame) {
        if (document.fullscreenElement)
            document.exitFullscreen();
        else if (document.webkitFullscreenElement)
            document.webkitExitFullscreen();
        else if (frame.requestFullscreen)
            frame.requestFullscreen().catch(refusal => console.warn(`no full screen: ${refusal}`));
        else if (frame.webkitRequestFullscreen)
            frame.webkitRequestFullscreen();
    }

    return function (element, {isPlayer = false, findLink = () => '', onEvent = () => {}} = {}) {
        add(document.head, 'style', {textContent: Looks});
        const frame = add(element, 'div', {className: 'app-frame'}), canvas = add(frame, 'canvas', {tabIndex: 0});
        const cover = add(frame, 'div', {className: 'app-cover'});
        add(cover, 'img', {src: addressOf(Made.owl), alt: ''});
        const showProgress = makeBar(frame);
        const again = add(frame, 'button', {className: 'app-again', textContent: '\u21bb', hidden: true, onclick: loadAgain});
        const call = (name, text = '') => void app.calls.push([name, String(text)]);
        let silence, isLooking = false;
        const app = {
            canvas, cover,
            isPlayer, findLink, addressOf,
            calls: [],
            noInitialRun: true,
            hasStopped: false,
            showProgress,
            printErr: line => line.startsWith('error: ') ? console.error(line) : console.log(line),
            // Called whenever something arrives while the page loads. If nothing does for a while, a button offers to
            // load it again: the line may be silent, or the browser's storage may never answer.
            hearNews() {
                const Patience = 30000;
                clearTimeout(silence);
                again.hidden = !app.hasStopped;
                if (!app.hasFiles)
                    silence = setTimeout(() => again.hidden = false, Patience);
            },
            // For a page that has ended. It shows the cover until the school answers, and only then loads itself again:
            // a browser's own error page has nothing for children.
            async beginAnew() {
                canvas.after(cover);
                app.hasFiles = false;
                app.hearNews();
                await isRenewed(Infinity);
                location.reload();
            },
            // Tells the app if there is a newer page. The app knows when it can be loaded without losing anything. A
            // hosting page decides that itself.
            async lookForRenewal() {
                if (isPlayer || isLooking)
                    return;
                isLooking = true;
                if (await isRenewed())
                    call('OnPageRenewed');
                isLooking = false;
            },
            tell(event, text) {
                if (event == 'fullscreen')
                    toggleFullScreen(frame);
                if (event == 'update')
                    location.reload();
                if (event == 'crashed' || event == 'quit') {
                    app.hasStopped = true;
                    again.hidden = false;
                }
                // Small children don't look for a button, so after a crash the page is loaded again by itself. But a
                // page that crashes in its first minute waits for a tap.
                if (event == 'crashed' && !isPlayer && performance.now() > 60000)
                    setTimeout(() => location.reload(), 2000);
                queueMicrotask(() => onEvent(event, text)); // after the frame
            },
        };
        app.showProgress(0);
        app.hearNews();
        document.addEventListener('visibilitychange', () => document.hidden || app.lookForRenewal());
        run(app).catch(error => {
            console.error(error);
            app.tell('crashed', String(error));
        });
        return {
            call,
            setEnvironment: index => call('OnReceivingEnvironmentDataFromJS', index),
            play: (id, hasButton = false) => call('PlayContent', JSON.stringify({_contentId: id, _fullScreenBttnStatus: hasButton})),
            close: () => call('CloseContent'),
            inside: app, // for tests
        };
    };
})();
