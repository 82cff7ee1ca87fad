#pragma once
#include <string>

/// Held by one program at a time, and let go when that ends, however it ends.
class FileLock {
public:
    explicit FileLock(const std::string& path); // of the file that it is for
    ~FileLock();
    FileLock(const FileLock&) = delete;
    bool IsTaken() const { return _isTaken; } // by another
    void Remove();

private:
    std::string _path;
    int _file = -1;
    bool _isTaken = false;
};
