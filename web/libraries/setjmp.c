// Clang 19 calls these two for setjmp, which FreeType uses; emscripten 3.1.6 doesn't have them yet.
struct Mark {
    void* call;
    unsigned label;
};

void __wasm_setjmp(struct Mark* mark, unsigned label, void* call) { *mark = (struct Mark){call, label}; }
unsigned __wasm_setjmp_test(struct Mark* mark, void* call) { return mark->call == call ? mark->label : 0; }
