#pragma once

/// Pretends that the disk with the app's own folder is full. Everything else, such as the school's files, is on another
/// disk.
struct FullDisk {
    static inline bool IsFull = false;
};
