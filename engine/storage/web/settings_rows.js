// The settings, among whatever the hosting page keeps. A browser may refuse every use of its storage.
Module.settingsRows = {
    Prefix: 'qirelora.',

    tried(work, otherwise) {
        try {
            return work();
        } catch (refusal) {
            return otherwise;
        }
    },

    read(name) { return this.tried(() => localStorage.getItem(this.Prefix + name) || '', ''); },

    readAll(shelf) {
        const start = this.Prefix + shelf;
        return this.tried(() => Object.entries(localStorage), [])
            .filter(([name]) => name.startsWith(start))
            .map(([name, value]) => [name.slice(start.length), value]);
    },

    write(name, value) {
        return this.tried(() => {
            value ? localStorage.setItem(this.Prefix + name, value) : localStorage.removeItem(this.Prefix + name);
            return true;
        }, false);
    },

    deleteAll(shelf) { this.readAll(shelf).forEach(([name]) => this.write(shelf + name, '')); },
};
