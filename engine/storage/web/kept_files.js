// The data folder. It lies in memory; what changes goes into the browser's database a moment later.
Module.keptFiles = {
    Folder: '/qirelora',
    MostBytes: 32 << 20, // all of it is read at each start

    async open() {
        FS.mkdir(this.Folder);
        FS.mount(IDBFS, {}, this.Folder);
        const error = await this.sync(true);
        if (error)
            return console.warn(`files last only until the page is closed: ${error}`);
        for (const name of ['mknod', 'rename', 'unlink', 'rmdir']) {
            const change = FS[name];
            FS[name] = (...values) => (this.saveSoon(), change(...values));
        }
        document.addEventListener('visibilitychange', () => document.hidden && this.sync(false));
        this.dropDownloadsIfMany();
    },

    sync(isReading) {
        return new Promise(resolve => {
            try {
                FS.syncfs(isReading, resolve);
            } catch (refusal) {
                resolve(refusal);
            }
        });
    },

    saveSoon() {
        this.timer = this.timer || setTimeout(async () => {
            await this.saving;
            this.timer = 0;
            this.saving = this.sync(false);
        }, 1000);
    },

    filesBelow(folder) {
        return Object.values(folder.contents).flatMap(node => FS.isDir(node.mode) ? this.filesBelow(node) : node);
    },

    // Pictures, sounds and bundles come again when they are needed. A bundle goes as a whole.
    dropDownloadsIfMany() {
        const root = FS.lookupPath(this.Folder).node, files = this.filesBelow(root);
        if (files.reduce((sum, file) => sum + file.usedBytes, 0) <= this.MostBytes)
            return;
        if (root.contents.bundles)
            this.deleteFolder(root.contents.bundles);
        for (const file of this.filesBelow(root))
            if (/\.(png|jpe?g|mp3|wav|ogg|mp4|webm|pdf)$/i.test(file.name))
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
