#pragma once
#include "engine/core.h"
#include <memory>

namespace recording {

/// A recording or photo on the device. The file is deleted with its last holder, which may be the worker thread that
/// writes it.
class UnsentFile {
public:
    explicit UnsentFile(std::string path) : _path(std::move(path)) {}
    UnsentFile(const UnsentFile&) = delete;
    ~UnsentFile();

    const std::string& Path() const { return _path; }
    std::string WavPath() const; // the WAV file from which this MP3 was made, in the same folder

private:
    std::string _path;
};
using HeldFile = std::shared_ptr<const UnsentFile>;

/// Belongs in the first scene: deletes files that were still unsent when the app was killed. Also deletes unsent files
/// whenever a child signs out, as somebody else may sign in next.
class UnsentFilesBefore final : public Component {
    void OnCreate() override;

    DESCRIBE(UnsentFilesBefore, Component)
};

/// Calls `write` on a worker thread. Null if that fails.
Answer<HeldFile> WriteFile(std::string path, Function<bool(const UnsentFile&)> write);

/// Makes an id safe for a file name: ids come from outside, so only letters, digits, "-" and "_" are kept.
std::string ForFileName(std::string_view id);

}
