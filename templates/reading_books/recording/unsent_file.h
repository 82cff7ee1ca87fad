#pragma once
#include "engine/core.h"
#include <memory>

namespace recording {

/// A recording or photo that is kept as a file on the device. HeldFile is a pointer to an UnsentFile. When the last of
/// these pointers is gone, the file is deleted. This may happen in the worker thread that writes the file.
class UnsentFile {
public:
    explicit UnsentFile(std::string path) : _path(std::move(path)) {}
    UnsentFile(const UnsentFile&) = delete;
    ~UnsentFile();

    const std::string& Path() const { return _path; }
    std::string WavPath() const; // returns the path of the WAV file that is saved beside each MP3 file

private:
    std::string _path;
};
using HeldFile = std::shared_ptr<const UnsentFile>;

/// Deletes unsent files that nobody needs any more. Put this component into the first scene. When the app starts, it
/// deletes the files that were left because the app was killed. It also deletes all unsent files when a child signs
/// out, because another child may sign in next.
class UnsentFilesBefore final : public Component {
    void OnCreate() override;

    DESCRIBE(UnsentFilesBefore, Component)
};

/// Calls `write` on a worker thread. `write` must write the file and return true if that worked. If it didn't, the
/// result is null.
Answer<HeldFile> WriteFile(std::string path, Function<bool(const UnsentFile&)> write);

/// Makes an id safe for a file name: ids come from outside, so only letters, digits, "-" and "_" are kept.
std::string ForFileName(std::string_view id);

}
