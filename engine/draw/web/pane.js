// The canvas, with as many pixels as its place on the page has.
Module.pane = {
    wasLost: false,

    // The page calls this first, while the program is still compiling, and then the program does.
    open() { return this.isOpen = this.isOpen ?? this.create(); },

    create() {
        const canvas = Module.canvas;
        const handle = GL.createContext(canvas, {
            majorVersion: 2, alpha: false, antialias: false, depth: true, stencil: false, enableExtensionsByDefault: false,
        });
        if (!handle)
            return false;
        GL.makeContextCurrent(handle);
        canvas.addEventListener('webglcontextlost', event => {
            event.preventDefault(); // else it never comes back
            this.wasLost = true;
        });
        this.measure();
        new ResizeObserver(() => this.measure()).observe(canvas);
        return true;
    },

    measure() {
        const MostRows = 1536; // the app's own height: more would only cost time
        const width = Module.canvas.clientWidth, height = Module.canvas.clientHeight;
        if (!width || !height)
            return;
        const scale = Math.min(devicePixelRatio, MostRows / height);
        this.size = {width: Math.round(width * scale), height: Math.round(height * scale)};
    },

    // Browsers don't tell real sizes, but their pixels are about as large on all devices of a kind.
    millimetres() {
        const inAnInch = matchMedia('(pointer: coarse)').matches ? 160 : 96;
        return Module.canvas.clientHeight / inAnInch * 25.4;
    },

    // Setting a size empties the canvas, so it is done just before drawing.
    fit() {
        const canvas = Module.canvas, size = this.size;
        if (size && (canvas.width != size.width || canvas.height != size.height))
            Object.assign(canvas, size);
        return canvas;
    },

    // Returns true at least once after a loss, even if the context came back while the page was hidden.
    isLost() {
        const isLost = this.wasLost || GLctx.isContextLost();
        this.wasLost = false;
        return isLost;
    },
};
