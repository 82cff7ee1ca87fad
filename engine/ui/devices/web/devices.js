// Reports fingers, mouse, keys and tilt as the Steps of steps.h. Positions are 0 to 1, from the canvas's top left.
Module.devices = {
    Kind: {Down: 0, Move: 1, Up: 2, Cancel: 3, KeyDown: 4, KeyUp: 5, Text: 6, Wheel: 7},
    Keys: {
        Enter: 13, Escape: 27, Backspace: 8, Tab: 9, Delete: 127, ArrowLeft: 256, ArrowRight: 257, ArrowUp: 258,
        ArrowDown: 259, Home: 260, End: 261, PageUp: 262, PageDown: 263, Shift: 264, Control: 265, Meta: 265, Alt: 266,
    },
    Filling: ' '.repeat(40), // keyboards on the screen report no backspace where there is nothing to erase
    steps: [],
    typed: [],   // their order matters, so only one is taken in each frame
    fingers: [], // a finger's number is its index here + 1; the mouse is 0
    keysDown: new Set(),
    tilt: null,
    tiltAskedAt: -1, // milliseconds

    takeSteps() {
        if (!this.field)
            this.listen(Module.canvas);
        return [...this.steps.splice(0), ...this.typed.splice(0, 1)];
    },

    listen(canvas) {
        const {Down, Move, Up, Cancel, Wheel} = this.Kind;
        for (const [name, kind] of Object.entries({down: Down, move: Move, up: Up, cancel: Cancel}))
            canvas.addEventListener('pointer' + name, event => this.hearPointer(event, kind));
        for (const name of ['touchend', 'mousedown', 'contextmenu']) // they would take the focus from the field
            canvas.addEventListener(name, event => event.cancelable && event.preventDefault());
        canvas.addEventListener('wheel', event => {
            const step = event.deltaMode ? 3 : 100;
            this.steps.push({kind: Wheel, touch: 0, ...this.placeOf(event), right: event.deltaX / step, up: -event.deltaY / step});
            event.preventDefault();
        }, {passive: false});
        this.makeField();
        for (const element of [canvas, this.field]) {
            element.addEventListener('keydown', event => this.hearKey(event, true));
            element.addEventListener('keyup', event => this.hearKey(event, false));
            element.addEventListener('blur', () => this.keysDown.forEach(key => this.setKey(key, false, this.typed)));
        }
        addEventListener('devicemotion', event => this.hearMotion(event.accelerationIncludingGravity));
        addEventListener('touchend', () => this.askForMotion());
        if (!Module.isPlayer)
            this.catchBack();
    },

    // ---- fingers and mouse ----

    // A fingertip covers less than two centimetres of the glass, the side of a hand more.
    isHand: event => event.pointerType == 'touch' && Math.max(event.width, event.height) > 120,

    placeOf(event) {
        const area = Module.canvas.getBoundingClientRect();
        return {x: (event.clientX - area.left) / area.width, y: (event.clientY - area.top) / area.height};
    },

    numberOf(event, kind) {
        if (event.pointerType == 'mouse')
            return kind == this.Kind.Down && event.button ? -1 : 0;
        if (kind == this.Kind.Down) {
            const free = this.fingers.indexOf(null);
            this.fingers[free < 0 ? this.fingers.length : free] = event.pointerId;
        }
        return this.fingers.indexOf(event.pointerId) + 1 || -1;
    },

    hearPointer(event, kind) {
        const touch = this.numberOf(event, kind);
        if (touch < 0)
            return;
        // A page gets one event for all movements of a frame; strokes need every position in between.
        const places = kind == this.Kind.Move && event.getCoalescedEvents ? event.getCoalescedEvents() : [];
        for (const place of places.length ? places : [event])
            this.steps.push({kind, touch, isHand: this.isHand(event), ...this.placeOf(place)});
        if (kind == this.Kind.Down) {
            Module.canvas.setPointerCapture(event.pointerId);
            if (document.activeElement != this.field)
                Module.canvas.focus({preventScroll: true});
        }
        if (kind >= this.Kind.Up && touch)
            this.fingers[touch - 1] = null;
        if (kind == this.Kind.Up) {
            if (this.isTyping)
                this.field.focus(); // the keyboard may have been put away
            Module.frames.run();
        }
    },

    readTilt() {
        this.tiltAskedAt = performance.now();
        return this.tilt;
    },

    // Apple's tablets ask the child for permission, and only after a touch. So this waits until a game needs the tilt.
    askForMotion() {
        const isWanted = !this.tilt && performance.now() - this.tiltAskedAt < 500;
        if (isWanted && this.isApples())
            DeviceMotionEvent.requestPermission().catch(refusal => console.warn(`no tilt: ${refusal}`));
    },

    isApples: () => Boolean(window.DeviceMotionEvent && DeviceMotionEvent.requestPermission),

    // The sensor measures what holds the device up, Apple's what pulls it down, both on the axes of a portrait screen.
    hearMotion(felt) {
        if (!felt || felt.x === null)
            return;
        const Gravity = this.isApples() ? -9.81 : 9.81;
        const turn = (screen.orientation ? screen.orientation.angle : window.orientation || 0) * Math.PI / 180;
        const x = -felt.x / Gravity, y = -felt.y / Gravity, cos = Math.cos(turn), sin = Math.sin(turn);
        this.tilt = [x * cos - y * sin, x * sin + y * cos, felt.z / Gravity];
    },

    // ---- keys ----

    // An Arabic keyboard has other letters and digits on its keys; for Ctrl+C and W A S D their positions count.
    keyOf({key = '', code = ''}) {
        if (/^[ -~]$/.test(key))
            return key.toUpperCase().charCodeAt(0);
        const [, sign = '\0'] = /^(?:Key|Digit|Numpad)(.)$/.exec(code) || [];
        return this.Keys[key] || sign.charCodeAt(0);
    },

    hearKey(event, isDown) {
        const key = this.keyOf(event), isCommand = event.ctrlKey || event.metaKey, isInField = event.target == this.field;
        const isText = event.key == 'Backspace' || (!this.Keys[event.key] && !isCommand);
        if (!key || (isInField && isDown && isText))
            return; // the field itself reports what is typed
        this.setKey(key, isDown, isInField ? this.typed : this.steps);
        if (!isCommand && !event.altKey)
            event.preventDefault();
    },

    setKey(key, isDown, steps) {
        if (isDown == this.keysDown.has(key))
            return;
        isDown ? this.keysDown.add(key) : this.keysDown.delete(key);
        steps.push({kind: isDown ? this.Kind.KeyDown : this.Kind.KeyUp, key});
    },

    // Tablets have no back key, so the browser's Back is one. Each press uses up an entry of the history, and touches
    // renew up to two: a small child who presses twice stays here, while three presses in a row leave the page.
    catchBack() {
        const depth = () => Number(history.state) || 0;
        let before = depth();
        addEventListener('pointerup', () => { // one entry a touch: browsers skip those without any touch
            if (before < 2)
                history.pushState(++before, '');
        }, true);
        addEventListener('popstate', () => {
            if (depth() < before) // not for the browser's Forward
                [true, false].forEach(isDown => this.setKey(this.Keys.Escape, isDown, this.typed));
            before = depth();
        });
    },

    // ---- typing: an invisible field of the page lies over the app's own, so that every way to type works ----

    makeField() {
        const field = this.field = document.createElement('input');
        for (const name of ['autocomplete', 'autocorrect'])
            field.setAttribute(name, 'off');
        Object.assign(field, {spellcheck: false, tabIndex: -1});
        field.style.cssText = 'position:absolute; left:0; top:0; width:1px; opacity:0; font-size:16px; pointer-events:none';
        field.addEventListener('input', event => this.hearTyping(event));
        Module.canvas.after(field);
    },

    hearTyping(event) {
        const before = [...this.before], now = [...this.field.value];
        let same = 0;
        while (same < before.length && before[same] == now[same])
            ++same;
        const isAllReplaced = !same; // after Ctrl+A, which the app's field has heard too
        for (let erased = isAllReplaced ? Number(!now.length) : before.length - same; erased > 0; --erased)
            [true, false].forEach(isDown => this.setKey(this.Keys.Backspace, isDown, this.typed));
        if (now.length > same)
            this.typed.push({kind: this.Kind.Text, text: now.slice(same).join('')});
        if (!event.isComposing && !this.field.value.startsWith(this.Filling))
            this.field.value = this.Filling;
        this.before = this.field.value;
    },

    openKeyboard(left, top, height, isInCapitals) {
        this.field.setAttribute('autocapitalize', isInCapitals ? 'characters' : 'off');
        Object.assign(this.field.style, {left: `${left * 100}%`, top: `${top * 100}%`, height: `${height * 100}%`});
        this.before = this.field.value = this.Filling;
        this.isTyping = true;
        this.field.focus();
    },

    closeKeyboard() {
        this.isTyping = false;
        if (document.activeElement == this.field)
            Module.canvas.focus({preventScroll: true});
    },

    copy(text) {
        if (navigator.clipboard)
            navigator.clipboard.writeText(text).catch(() => {});
    },
};
