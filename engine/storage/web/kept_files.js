// The data folder. It is kept in memory; changes go into the browser's database a moment later.
Module.keptFiles = {
    Folder: '/qirelora',
    MostBytes: 32 << 20, // all of it is read at each start
    Shelf: 'FILE_DATA',
    stored: new Map(),   // what the database has: the time of each file's last change, by its path

    async open() {
        FS.mkdir(this.Folder);
        try {
            await Promise.race([this.readAll(), this.loseHope()]);
        } catch (refusal) {
            this.isGivenUp = true;
            return console.warn(`files last only until the page is closed: ${refusal}`);
        }
        for (const name of ['mknod', 'rename', 'unlink', 'rmdir']) {
            const change = FS[name];
            FS[name] = (...values) => (this.saveSoon(), change(...values));
        }
        // The window gets this event after the app, which first writes what must not be lost.
        addEventListener('visibilitychange', () => document.hidden && this.save());
        this.dropDownloadsIfMany();
    },

    // A storage that never answers mostly works again after the page has been reloaded, for which there is a button by
    // then. If that doesn't help, the child plays without it.
    loseHope() {
        const Patience = 15000;
        const isSecondTry = performance.getEntriesByType('navigation').some(({type}) => type == 'reload');
        return new Promise((resolve, reject) => isSecondTry && setTimeout(reject, Patience, 'no answer'));
    },

    // ---- the database ----

    endOf(work) {
        return new Promise((resolve, reject) => {
            work.onsuccess = work.oncomplete = () => resolve(work.result);
            work.onerror = work.onabort = event => reject(event.target.error || new Error('it was broken off'));
        });
    },

    async openDatabase() {
        const opening = indexedDB.open(this.Folder);
        opening.onupgradeneeded = () => opening.result.createObjectStore(this.Shelf);
        return this.database = await this.endOf(opening);
    },

    // Doesn't wait if the database is open already: the page may be closing.
    async use(mode, work) {
        const database = this.database || await this.openDatabase();
        const transaction = database.transaction(this.Shelf, mode);
        const asked = work(transaction.objectStore(this.Shelf));
        if (mode == 'readwrite') // otherwise it would wait for this page, which may be gone, and block the next page
            transaction.commit();
        await this.endOf(transaction);
        return asked;
    },

    async readAll() {
        const paths = (await this.use('readonly', shelf => shelf.getAllKeys())).result;
        const complain = path => damage => console.warn(`${path} can't be read: ${damage}`);
        await Promise.all(paths.map(path => this.read(path).catch(complain(path))));
    },

    // Each file has a transaction of its own, so that a damaged one doesn't spoil the others.
    async read(path) {
        const {contents} = (await this.use('readonly', shelf => shelf.get(path))).result;
        if (this.isGivenUp) // it would replace what the app has written since
            return;
        this.stored.set(path, contents ? this.place(path, contents).timestamp : 0);
    },

    // FS.writeFile needs the program's memory, which may not be there yet.
    place(path, contents) {
        FS.mkdirTree(PATH.dirname(path));
        return Object.assign(FS.create(path), {contents, usedBytes: contents.length});
    },

    saveSoon() {
        this.timer = this.timer || setTimeout(() => {
            this.timer = 0;
            this.save();
        }, 1000);
    },

    async save() {
        const files = new Map(this.filesToKeep().map(file => [FS.getPath(file), file]));
        const changed = [...new Set([...files.keys(), ...this.stored.keys()])]
            .filter(path => !files.has(path) || files.get(path).timestamp != this.stored.get(path));
        if (!changed.length)
            return;
        for (const path of changed)
            files.has(path) ? this.stored.set(path, files.get(path).timestamp) : this.stored.delete(path);
        const put = shelf => changed.forEach(path => files.has(path)
            ? shelf.put({contents: MEMFS.getFileDataAsTypedArray(files.get(path)).slice()}, path) : shelf.delete(path));
        await this.use('readwrite', put).catch(refusal => {
            changed.forEach(path => this.stored.set(path, 0)); // they still have to be stored
            return this.recover(refusal);
        });
    },

    // Safari closes the database of a page that was out of sight. In a full database, downloads give way to the child's
    // work.
    async recover(refusal) {
        this.database = null;
        if (this.isRecovering)
            return console.error(`files can't be kept: ${refusal}`);
        this.isRecovering = true;
        this.isFull = this.isFull || refusal.name == 'QuotaExceededError';
        if (this.isFull)
            await this.use('readwrite', shelf => [...this.stored.keys()].filter(this.isDownload).forEach(path => shelf.delete(path)))
                .catch(() => {});
        await this.save();
        this.isRecovering = false;
    },

    // ---- which files are kept ----

    filesBelow(folder) {
        return Object.values(folder.contents).flatMap(node => FS.isDir(node.mode) ? this.filesBelow(node) : node);
    },

    filesToKeep() {
        return this.filesBelow(FS.lookupPath(this.Folder).node)
            .filter(file => file.parent.name != '.unfinished' && !(this.isFull && this.isDownload(FS.getPath(file))));
    },

    // Pictures, sounds and bundles are fetched again when they are needed.
    isDownload: path => /^\/\w+\/(bundles|ImgCache|AudioCache|Speaking|PDF|Printed)\//.test(path),

    // A bundle is deleted as a whole.
    dropDownloadsIfMany() {
        const root = FS.lookupPath(this.Folder).node, files = this.filesBelow(root);
        if (files.reduce((sum, file) => sum + file.usedBytes, 0) <= this.MostBytes)
            return;
        if (root.contents.bundles)
            this.deleteFolder(root.contents.bundles);
        for (const file of this.filesBelow(root))
            if (this.isDownload(FS.getPath(file)))
                FS.unlink(FS.getPath(file));
    },

    deleteFolder(folder) {
        for (const node of Object.values(folder.contents))
            FS.isDir(node.mode) ? this.deleteFolder(node) : FS.unlink(FS.getPath(node));
        FS.rmdir(FS.getPath(folder));
    },

    write(path, bytes) {
        FS.mkdirTree(PATH.dirname(path));
        FS.writeFile(path, bytes);
    },
};
