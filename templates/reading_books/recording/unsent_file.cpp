#include "templates/reading_books/recording/unsent_file.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "shell/popups/qirel_utility.h"
#include <optional>

namespace recording {

UnsentFile::~UnsentFile()
{
    Files::Delete(_path);
    if (_path.ends_with(".mp3"))
        Files::Delete(WavPath());
}

std::string UnsentFile::WavPath() const { return _path.substr(0, _path.rfind('.')) + ".wav"; }

COMPONENT(UnsentFilesBefore);

static void DeleteAll()
{
    Files::Delete("Speaking");
    // These folders also hold downloads. The names of downloads end in KeptEnding.
    for (const std::string folder : {"AudioCache/", "ImgCache/"})
        for (const std::string& file : Files::List(folder))
            if (!file.ends_with(KeptEnding))
                Files::Delete(folder + file);
}

void UnsentFilesBefore::OnCreate()
{
    DeleteAll();
    [[maybe_unused]] static const auto forgets = QirelUtility::_studentForgotten.Add(nullptr, &DeleteAll);
}

Answer<HeldFile> WriteFile(std::string path, Function<bool(const UnsentFile&)> write)
{
    const auto file = std::make_shared<const UnsentFile>(path);
    const auto isWritten = std::make_shared<std::optional<bool>>();
    Workers::Run([file, write = std::move(write)] { return write(*file); }, nullptr,
                 [isWritten](bool success) { *isWritten = success; });
    co_await Until([result = isWritten.get()] { return result->has_value(); });
    co_return **isWritten ? file : nullptr;
}

std::string ForFileName(std::string_view id)
{
    std::string name(id);
    std::erase_if(name, [](unsigned char c) { return c > 127 || !(std::isalnum(c) || c == '-' || c == '_'); });
    return name;
}

}
