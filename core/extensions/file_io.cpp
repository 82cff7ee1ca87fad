#include "core/extensions/file_io.h"
#include "engine/scene/log.h"
#include "engine/storage/files.h"

using namespace engine;

bool FileIO::WriteToPersistentStorage(std::string_view fileName, std::string_view content)
{
    const std::string_view end = Files::Exists(fileName) ? "" : "\n"; // only for a new file; the tests expect this
    return Files::Write(fileName, std::string(content).append(end));
}

static std::string WithoutMark(std::string text)
{
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    return text.starts_with(byteOrderMark) ? text.substr(byteOrderMark.size()) : text;
}

std::optional<std::string> FileIO::ReadFromPersistentStorage(std::string_view fileName)
{
    std::string text;
    if (!Files::Read(fileName, text)) {
        Log("{} can't be read", fileName);
        return {};
    }
    return WithoutMark(std::move(text));
}

std::optional<std::string> FileIO::ReadTextFromResources(std::string_view path)
{
    std::string text;
    if (!Files::Read(std::string(PackedFolder) + std::string(path) + ".txt", text))
        return {};
    return WithoutMark(std::move(text));
}

bool FileIO::ExistsInPersistentStorage(std::string_view fileName) { return Files::Exists(fileName); }

void FileIO::DeleteFile(std::string_view path) { Files::Delete(path); }
