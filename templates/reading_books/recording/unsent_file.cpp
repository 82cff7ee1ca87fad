#include "templates/reading_books/recording/unsent_file.h"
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
    for (const std::string& sound : Files::List("AudioCache")) // beside those of the words, whose names have no dot
        if (sound.ends_with(".mp3") || sound.ends_with(".wav"))
            Files::Delete("AudioCache/" + sound);
    for (const std::string& picture : Files::List("ImgCache"))
        if (picture.starts_with("STD_"))
            Files::Delete("ImgCache/" + picture);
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
