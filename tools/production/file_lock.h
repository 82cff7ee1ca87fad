#pragma once
#include <string>

/// A lock for a file, which only one program can hold at a time. When that program ends, even by a crash, the lock is
/// free again.
class FileLock {
public:
    explicit FileLock(const std::string& path); // path: the file to protect
    ~FileLock();
    FileLock(const FileLock&) = delete;
    bool IsTaken() const { return _isTaken; } // true if another program holds the lock
    void Remove();                            // deletes the extra file that serves as the lock

private:
    std::string _path;
    int _file = -1;
    bool _isTaken = false;
};
