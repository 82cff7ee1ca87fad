// The folder assets/. Every file is listed from the start; its content comes with the start pack, or when a game or
// activity begins, or else at the moment when it is opened. web/pack.mjs makes list and pack.
Module.packedFiles = {
    Endings: ['', '.json', '.png', '.jpg', '.ogg', '.mp3', '.wav', '.txt'],
    files: new Map(),   // by name: {name, size, hash, area, node, isThere, named, coming}
    areas: new Map(),   // the files of each game, activity and template
    inKits: new Map(),  // voices, by their names without folder and ending: a game says no more of them
    late: [],           // names of those that held up a frame
    lines: new Set(),   // requests under way
    Patience: 60000,    // milliseconds without a byte of any of them; then there is no network

    // The list has rows [name, size, hash, area]. Those without a hash stand in the pack, in this order.
    open(list, pack) {
        const folders = new Map([['', FS.mkdir('/assets')]]);
        const nodeOf = (name, mode) => {
            const slash = name.lastIndexOf('/');
            return MEMFS.createNode(folderOf(name.slice(0, Math.max(slash, 0))), name.slice(slash + 1), mode, 0);
        };
        const folderOf = name => folders.get(name) || folders.set(name, nodeOf(name, 0o40555)).get(name);
        const lazily = {...MEMFS.ops_table.file.stream, open: stream => this.fetchAtOnce(stream.node.packed)};
        let at = 0;
        for (const [name, size, hash, area] of list) {
            const file = {name, size, hash, area, node: nodeOf(name, 0o100444), isThere: !hash};
            Object.assign(file.node, {usedBytes: size, packed: file, stream_ops: lazily});
            if (!hash)
                file.node.contents = pack.subarray(at, at += size);
            this.files.set(name, file);
            if (area && area.endsWith('/Kit') && name.endsWith('.mp3'))
                this.inKits.set(`"${PATH.basename(name).slice(0, -4)}"`, file);
            if (area)
                (this.areas.get(area) || this.areas.set(area, []).get(area)).push(file);
        }
    },

    keep(file, bytes) {
        if (bytes.length != file.size)
            throw new Error(`${file.name} came incomplete`);
        file.node.contents = bytes;
        file.isThere = true;
    },

    fetchAtOnce(file) {
        if (file.isThere)
            return;
        this.late.push(file.name);
        try {
            const request = new XMLHttpRequest();
            request.open('GET', Module.addressOf(file.hash), false);
            request.overrideMimeType('text/plain; charset=x-user-defined'); // the one way to wait for bytes
            request.send();
            this.keep(file, Uint8Array.from(request.status == 200 ? request.response : '', c => c.charCodeAt(0)));
        } catch (error) {
            const InputOutputError = 29;
            throw new FS.ErrnoError(InputOutputError);
        }
    },

    fetch(file) {
        return file.coming = file.coming || this.get(Module.addressOf(file.hash))
            .then(bytes => this.keep(file, bytes))
            .finally(() => file.coming = null);
    },

    get(address) {
        return new Promise(resolve => {
            const line = Object.assign(new XMLHttpRequest(), {responseType: 'arraybuffer'});
            line.open('GET', address);
            line.onprogress = () => this.waitForNews();
            line.onloadend = () => {
                this.lines.delete(line);
                this.waitForNews();
                resolve(new Uint8Array(line.status == 200 && line.response || 0));
            };
            this.lines.add(line);
            this.waitForNews();
            line.send();
        });
    },

    waitForNews() {
        clearTimeout(this.timer);
        if (this.lines.size)
            this.timer = setTimeout(() => this.lines.forEach(line => line.abort()), this.Patience);
    },

    // ---- what belongs together ----

    isText: file => /\.(json|txt|tsv|csv)$/.test(file.name),

    namedIn(text, folder = '') {
        return Array.from(new Set(text.match(/[\w.-]+(\/[\w.-]+)+/g)))
            .map(name => name.startsWith('.') ? PATH.normalize(folder + '/' + name) : name)
            .flatMap(name => this.Endings.map(ending => this.files.get(name + ending)).filter(Boolean));
    },

    namedBy(file) {
        if (!this.isText(file))
            return [];
        if (!file.named) {
            const text = new TextDecoder().decode(file.node.contents);
            const voices = file.area ? (text.match(/"\w+"/g) || []).flatMap(word => this.inKits.get(word) || []) : [];
            file.named = [...this.namedIn(text, PATH.dirname(file.name)), ...voices];
        }
        return file.named;
    },

    // An object brings its folder, as code names files too. Kits serve many, so only their texts come unasked.
    neighboursOf(file) {
        if (!file.area || !file.name.endsWith('.json'))
            return [];
        const all = this.areas.get(file.area);
        return file.area.endsWith('/Kit') ? all.filter(this.isText) : all;
    },

    // Fetches the files and all that they lead to, as far as it is wanted.
    gather(first, isWanted, onProgress = () => {}) {
        const errand = {isOver: false, isComplete: true}, seen = new Set();
        let all = 0, done = 0, open = 0, finish;
        errand.ended = new Promise(resolve => finish = resolve);
        const endIfOver = () => {
            errand.isOver = !open;
            if (errand.isOver)
                finish();
        };
        const visit = files => {
            for (const waiting = [...files]; waiting.length;) {
                const file = waiting.pop();
                if (seen.has(file) || !isWanted(file))
                    continue;
                seen.add(file);
                waiting.push(...this.neighboursOf(file));
                file.isThere ? waiting.push(...this.namedBy(file)) : send(file);
            }
        };
        const send = file => {
            ++open;
            all += file.size;
            this.fetch(file).then(() => visit(this.namedBy(file)), () => errand.isComplete = false).then(() => {
                --open;
                onProgress(open ? (done += file.size) / all : 1);
                endIfOver();
            });
        };
        visit(first);
        endIfOver();
        return errand;
    },

    begin(text) { return this.gather(this.namedIn(text), () => true, Module.showProgress); },

    // What the app's own screens need: those with these names, or all. The words' pictures are too many.
    gatherScreens(names = /^(?!pictures\/)/) {
        const first = Array.from(this.files.values()).filter(file => names.test(file.name));
        return this.gather(first, file => !file.area).ended;
    },
};
