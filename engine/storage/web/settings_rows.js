// The settings, in the same storage as the data of the hosting page. A browser may refuse any use of it.
Module.settingsRows = {
    Prefix: 'qirelora.',
    own: String(Math.random()), // this page's name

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
        this.tried(() => localStorage.setItem(this.Prefix + 'writer', this.own));
        return this.tried(() => {
            value ? localStorage.setItem(this.Prefix + name, value) : localStorage.removeItem(this.Prefix + name);
            return true;
        }, false);
    },

    // While this page is out of sight, a link may open another one, where another child signs in and plays. This page
    // still has the former child then, and must start again.
    noteWriter() { this.lastWriter = this.read('writer'); },
    isOld() { return this.lastWriter !== undefined && this.read('writer') != this.lastWriter; },

    deleteAll(shelf) { this.readAll(shelf).forEach(([name]) => this.write(shelf + name, '')); },
};
