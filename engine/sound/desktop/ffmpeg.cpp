#include "engine/sound/desktop/ffmpeg.h"
#include <cstdio>
#include <cstdlib>
#include <dlfcn.h>

namespace engine {

static void* Open(const char* name)
{
    void* library = dlopen(name, RTLD_LAZY);
    if (!library) {
        std::fprintf(stderr, "%s\n", dlerror());
        std::abort(); // as the system does at the start when a linked library is missing
    }
    return library;
}

void* Ffmpeg::Find(const char* function)
{
    static void* const libraries[] = {
        Open("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR)), // also loads the libraries that it needs
        Open("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR))};
    void* found = dlsym(libraries[0], function);
    return found ? found : dlsym(libraries[1], function);
}

const Ffmpeg& Av()
{
    static const Ffmpeg functions;
    return functions;
}

}
