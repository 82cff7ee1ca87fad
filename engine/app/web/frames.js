// Calls the app's frames at the app's own rate, whatever the screen's is.
Module.frames = {
    last: 0, // milliseconds, like the next one
    due: 0,
    isRunning: false,

    begin() {
        this.isRunning = true;
        Module.settingsRows.noteWriter(); // hide() does that, too, but isn't called if the page begins out of sight
        this.last = this.due = performance.now();
        document.addEventListener('visibilitychange', () => document.hidden ? this.hide() : this.comeBack());
        addEventListener('pageshow', ({persisted}) => persisted && this.comeBack()); // browser's Back leads here again
        addEventListener('focus', () => this.guarded(() => Module.setFocus(true)));
        addEventListener('blur', () => this.guarded(() => Module.setFocus(false)));
        const tick = now => {
            const Leeway = 4; // a screen of 60 pictures a second is never quite on time
            if (now >= this.due - Leeway)
                this.run(now);
            if (this.isRunning)
                requestAnimationFrame(tick);
        };
        requestAnimationFrame(tick);
    },

    hide() {
        this.guarded(() => {
            Module.setHidden(true);
            Module.settingsRows.noteWriter();
        });
    },

    comeBack() {
        if (!Module.isPlayer && Module.settingsRows.isOld()) {
            this.isRunning = false; // it would overwrite what a newer page has stored
            return Module.beginAnew();
        }
        this.guarded(() => {
            this.last = performance.now();
            Module.setHidden(false);
        });
    },

    // Also called out of turn: browsers open keyboard, full screen and other pages only while they report a tap.
    run(now = performance.now()) {
        this.guarded(() => {
            const wait = Module.runFrame(Math.min(Math.max(now - this.last, 1), 1000) / 1000) * 1000;
            this.last = Math.max(now, this.last);
            this.due = Math.min(Math.max(this.due + wait, now), now + 2 * wait);
            if (!wait)
                this.end('quit', '');
        });
    },

    guarded(work) {
        try {
            if (this.isRunning)
                work();
        } catch (error) { // the program was interrupted in the middle of a frame, and can't go on
            console.error(error);
            this.end('crashed', String(error));
        }
    },

    end(event, text) {
        this.isRunning = false;
        Module.tell(event, text);
    },
};
