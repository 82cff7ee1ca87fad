#include "tools/production/file_lock.h"
#include "engine/storage/files.h"
#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

/// If the disk is full, no lock can be made, and IsTaken() is false. That does no harm, because the protected file
/// can't be written then, either.
FileLock::FileLock(const std::string& path)
    : _path(Files::SystemPath(path + ".lock")), _file(open(_path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600))
{
    _isTaken = _file >= 0 && flock(_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FileLock::~FileLock()
{
    if (_file >= 0)
        close(_file);
}

void FileLock::Remove()
{
    if (_file >= 0 && !_isTaken)
        unlink(_path.c_str());
}
