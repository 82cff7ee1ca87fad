#pragma once
#include <string>

/// A lock that only one program can hold at a time. It is released when that program ends, even by a crash.
class FileLock {
public:
    explicit FileLock(const std::string& path); // of the file that it protects
    ~FileLock();
    FileLock(const FileLock&) = delete;
    bool IsTaken() const { return _isTaken; } // by another program
    void Remove();                            // deletes the lock's own file

private:
    std::string _path;
    int _file = -1;
    bool _isTaken = false;
};
