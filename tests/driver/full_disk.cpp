#include "full_disk.h"
#include "engine/storage/files.h"
#include <cerrno>
#include <climits>
#include <cstdio>
#include <dlfcn.h>
#include <fmt/format.h>
#include <sys/syscall.h>
#include <sys/uio.h>
#include <unistd.h>

// These functions replace the C library's own, also for the libraries that the app uses. So the app, its settings and
// its downloads all get the same error as from a disk that is really full.

static bool HasRoom(int file)
{
    if (!FullDisk::IsFull)
        return true;
    char path[PATH_MAX];
    const ssize_t length = readlink(fmt::format("/proc/self/fd/{}", file).c_str(), path, sizeof path);
    if (length <= 0 || !std::string_view(path, size_t(length)).starts_with(engine::DataFolder()))
        return true;
    errno = ENOSPC;
    return false;
}

template <class F>
static F* Original(F*, const char* name)
{
    return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name));
}

extern "C" {

ssize_t write(int file, const void* data, size_t size)
{
    return HasRoom(file) ? syscall(SYS_write, file, data, size) : -1;
}
ssize_t pwrite64(int file, const void* data, size_t size, off64_t at)
{
    return HasRoom(file) ? syscall(SYS_pwrite64, file, data, size, at) : -1;
}
ssize_t writev(int file, const iovec* parts, int count)
{
    return HasRoom(file) ? syscall(SYS_writev, file, parts, count) : -1;
}
size_t fwrite(const void* data, size_t size, size_t count, FILE* file)
{
    static auto* const original = Original(&fwrite, "fwrite");
    return HasRoom(fileno(file)) ? original(data, size, count, file) : 0;
}
}
