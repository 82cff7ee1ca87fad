// The folder assets/. Every file is listed from the start; its content comes with the start pack, or when a game or
// activity begins, or else at the moment when it is opened. web/pack.mjs makes list, pack and parcels.
Module.packedFiles = {
    Endings: ['', '.json', '.png', '.jpg', '.ogg', '.mp3', '.wav', '.txt'],
    files: new Map(),   // by name: {name, size, hash, area, node, isThere, named, coming, loaded}
    areas: new Map(),   // the files of each game, activity and template
    parcels: new Map(), // each area's, which hold several of its files: {size, hash, parts, isThere, coming, loaded}
    nicknames: new Map(), // voices of kits, and puzzles cut beforehand (.pm): data names both without a folder
    late: [],           // names of files that held up a frame
    lateComers: 0,      // how many files have come after the app had to do without them
    lines: new Set(),   // requests under way
    lastNews: 0,        // when any of them got something, in milliseconds
    Patience: 60000,    // milliseconds; if no request gets a byte for so long, there is no network

    // The list has rows [name, size, hash, area, parcel]. Files without a hash are in the pack, in this order.
    open({files, parcels}, pack) {
        const folders = new Map([['', FS.mkdir('/assets')]]);
        const nodeOf = (name, mode) => {
            const slash = name.lastIndexOf('/');
            return MEMFS.createNode(folderOf(name.slice(0, Math.max(slash, 0))), name.slice(slash + 1), mode, 0);
        };
        const folderOf = name => folders.get(name) || folders.set(name, nodeOf(name, 0o40555)).get(name);
        const lazily = {...MEMFS.ops_table.file.stream, open: stream => this.fetchAtOnce(stream.node.packed)};
        let at = 0;
        const all = parcels.map(hash => ({hash, size: 0, parts: []}));
        for (const [name, size, hash, area, parcel] of files) {
            const file = {name, size, hash, area, node: nodeOf(name, 0o100444), isThere: !hash};
            Object.assign(file.node, {usedBytes: size, packed: file, stream_ops: lazily});
            if (!hash)
                file.node.contents = pack.subarray(at, at += size);
            this.files.set(name, file);
            if (area && area.endsWith('/Kit') && name.endsWith('.mp3'))
                this.nicknames.set(`"${PATH.basename(name).slice(0, -4)}"`, file);
            if (name.endsWith('.pm'))
                this.nicknames.set(`"${PATH.basename(name)}"`, file);
            if (area)
                (this.areas.get(area) || this.areas.set(area, []).get(area)).push(file);
            if (parcel === undefined)
                continue;
            all[parcel].parts.push(file);
            all[parcel].size += size;
            this.parcels.set(area, new Set(this.parcels.get(area)).add(all[parcel]));
        }
    },

    keep(it, bytes) {
        if (bytes.length != it.size)
            throw new Error(`${it.name || it.parts[0].area} came incomplete`);
        let at = 0;
        if (it.parts)
            it.parts.forEach(file => this.keep(file, bytes.subarray(at, at += file.size)));
        else
            it.node.contents = bytes;
        it.isThere = true;
    },

    fetchAtOnce(file) {
        if (file.isThere)
            return;
        const InputOutputError = 29;
        if (this.isLineSilent() && !this.isText(file)) { // waiting for it would freeze the page
            this.fetchLater(file);
            throw new FS.ErrnoError(InputOutputError);
        }
        this.late.push(file.name);
        try {
            const request = new XMLHttpRequest();
            request.open('GET', Module.addressOf(file.hash), false);
            request.overrideMimeType('text/plain; charset=x-user-defined'); // the only way to wait for bytes
            request.send();
            this.keep(file, Uint8Array.from(request.status == 200 ? request.response : '', c => c.charCodeAt(0)));
            this.lastNews = performance.now(); // the other requests can't report before the frame ends
        } catch (error) {
            throw new FS.ErrnoError(InputOutputError);
        }
    },

    fetch(it, onProgress) {
        const follow = bytes => {
            it.loaded = bytes;
            onProgress();
        };
        return it.coming = it.coming || this.get(Module.addressOf(it.hash), follow)
            .then(bytes => this.keep(it, bytes))
            .finally(() => it.coming = null);
    },

    async fetchLater(file) {
        if (file.isLate)
            return;
        file.isLate = true;
        while (!await this.fetch(file, () => {}).then(() => true, () => false))
            await new Promise(resolve => setTimeout(resolve, 5000));
        ++this.lateComers;
    },

    // For files that nobody waits for yet: those that a child waits for go first.
    async fetchAside(file, onProgress) {
        const AtOnce = 4;
        while (!file.isThere && (this.lines.size >= AtOnce || Module.Request.isBusy()))
            await new Promise(resolve => setTimeout(resolve, 100));
        return file.isThere || this.fetch(file, onProgress);
    },

    get(address, onProgress) {
        return new Promise(resolve => {
            const line = Object.assign(new XMLHttpRequest(), {responseType: 'arraybuffer'});
            line.open('GET', address);
            line.onprogress = event => {
                this.lastNews = performance.now();
                this.waitForNews();
                onProgress(event.loaded);
            };
            line.onloadend = () => {
                this.lines.delete(line);
                this.waitForNews();
                if (line.status == 404)
                    Module.lookForRenewal();
                resolve(new Uint8Array(line.status == 200 && line.response || 0));
            };
            if (!this.lines.size)
                this.lastNews = performance.now();
            this.lines.add(line);
            this.waitForNews();
            line.send();
        });
    },

    isLineSilent() { return this.lines.size > 0 && performance.now() - this.lastNews > 3000; },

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
            const others = file.area ? (text.match(/"[\w.]+"/g) || []).flatMap(word => this.nicknames.get(word) || []) : [];
            file.named = [...this.namedIn(text, PATH.dirname(file.name)), ...others];
        }
        return file.named;
    },

    // The data file of a game or activity brings the whole folder, as its code names files, too. A kit only brings its
    // texts: many games share it, and none needs all of its pictures and sounds.
    bringsFolder: file => file.area && file.name.endsWith('.json'),
    textsBeside(file) {
        return this.bringsFolder(file) && file.area.endsWith('/Kit') ? this.areas.get(file.area).filter(this.isText) : [];
    },
    missingParcels(area) { return Array.from(this.parcels.get(area) || []).filter(parcel => !parcel.isThere); },

    // Fetches the files and all that these name, as far as isWanted allows it.
    gather(first, isWanted, {onProgress = () => {}, isUrgent = true} = {}) {
        const errand = {isOver: false, isComplete: true}, seen = new Set(), sent = [];
        let open = 0, finish;
        errand.ended = new Promise(resolve => finish = resolve);
        const endIfOver = () => {
            errand.isOver = !open;
            if (errand.isOver)
                finish();
        };
        const sum = valueOf => sent.reduce((sum, it) => sum + valueOf(it), 0);
        const show = () => onProgress(open ? sum(it => it.isThere ? it.size : it.loaded || 0) / sum(it => it.size) : 1);
        const visit = files => {
            for (const waiting = [...files]; waiting.length;) {
                const file = waiting.pop();
                if (seen.has(file) || !isWanted(file))
                    continue;
                const parcels = this.bringsFolder(file) ? this.missingParcels(file.area) : [];
                parcels.filter(parcel => !seen.has(parcel)).forEach(send);
                if (parcels.length)
                    continue; // it comes again once they are here
                seen.add(file);
                waiting.push(...this.textsBeside(file));
                file.isThere ? waiting.push(...this.namedBy(file)) : send(file);
            }
        };
        const visitWhatCame = it => {
            if (!it.parts)
                visit(this.namedBy(it));
            else if (!this.missingParcels(it.parts[0].area).length)
                visit(this.areas.get(it.parts[0].area));
        };
        const send = it => {
            ++open;
            seen.add(it);
            sent.push(it);
            const coming = isUrgent ? this.fetch(it, show) : this.fetchAside(it, show);
            coming.then(() => visitWhatCame(it), () => errand.isComplete = false).then(() => {
                --open;
                show();
                endIfOver();
            });
        };
        visit(first);
        endIfOver();
        return errand;
    },

    begin(text) { return this.gather(this.namedIn(text), () => true, {onProgress: Module.showProgress}); },

    // Fetches the app's own screens: first those before the sign-in, without the many voices of the later ones, and the
    // one that tells of a lost network. The pictures of words are too many.
    gatherFirstScreens() {
        const first = Array.from(this.files.values())
            .filter(file => /^Scenes\/(Start|Login)|^Prefabs\/(Login|Waiting|UI\/NoInternetPopup)|Splash/.test(file.name));
        return this.gather(first, file => !file.area && !file.name.endsWith('/AudioManager.json')).ended;
    },
    gatherScreens() {
        const isOfScreens = file => !/^(pictures|StreamingAssets)\//.test(file.name);
        // The smallest first: gather() begins with the last one.
        const first = Array.from(this.files.values()).filter(isOfScreens).sort((a, b) => b.size - a.size);
        return this.gather(first, file => !file.area, {isUrgent: false}).ended;
    },
};
