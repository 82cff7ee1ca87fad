#pragma once
#include "engine/core.h"
#include <memory>

namespace recording {

/// A recording or photo on the device. It is deleted when its last holder lets go, who may be the worker that writes
/// it.
class UnsentFile {
public:
    explicit UnsentFile(std::string path) : _path(std::move(path)) {}
    UnsentFile(const UnsentFile&) = delete;
    ~UnsentFile();

    const std::string& Path() const { return _path; }
    std::string WavPath() const; // beside an MP3 lies what it was made from

private:
    std::string _path;
};
using HeldFile = std::shared_ptr<const UnsentFile>;

/// In the first scene: deletes what was still unsent when the app was killed, and again when a child signs out. The
/// next one may be another.
class UnsentFilesBefore final : public Component {
    void OnCreate() override;

    DESCRIBE(UnsentFilesBefore, Component)
};

/// Writes it on a worker. None if that fails.
Answer<HeldFile> WriteFile(std::string path, Function<bool(const UnsentFile&)> write);

/// Ids come from outside: only letters, digits, "-" and "_" go into a file's name.
std::string ForFileName(std::string_view id);

}
