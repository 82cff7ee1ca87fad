#pragma once

/// The disk that holds the app's own folder. All else, such as the school's files, lies on another one.
struct FullDisk {
    static inline bool IsFull = false;
};
