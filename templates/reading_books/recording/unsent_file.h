#pragma once
#include "engine/core.h"
#include <memory>

namespace recording {

/// A recording or photo that is kept as a file on the device. The file is deleted with the last HeldFile that points to
/// it, which may be in the worker thread that writes the file.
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

/// Put it into the first scene. When the app starts, it deletes the files that were still unsent when the app was
/// killed. It also deletes unsent files whenever a child signs out, as somebody else may sign in next.
class UnsentFilesBefore final : public Component {
    void OnCreate() override;

    DESCRIBE(UnsentFilesBefore, Component)
};

/// Calls `write` on a worker thread. Returns null if the file can't be written.
Answer<HeldFile> WriteFile(std::string path, Function<bool(const UnsentFile&)> write);

/// Makes an id safe for a file name: ids come from outside, so only letters, digits, "-" and "_" are kept.
std::string ForFileName(std::string_view id);

}
