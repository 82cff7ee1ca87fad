#include "tools/service/school_key.h"
#include "backend/client/servers.h"
#include "engine/storage/files.h"
#include <fmt/format.h>

static bool isRefused = false;

void SchoolKey::NoteAnswer(int status) { isRefused = status == 401 || status == 403; }

std::string SchoolKey::AdviceOr(std::string_view otherwise)
{
    constexpr std::string_view InFile = "file:";
    const std::string* token = Servers::Current()._tokens.Find("Uploads");
    if (!isRefused)
        return std::string(otherwise);
    if (!token || !token->starts_with(InFile))
        return "Your work is kept here, but the school refuses it: the key \"Uploads\" in your file of servers isn't "
               "the right one.";
    return fmt::format(
        "Your work is kept here, but the school refuses it: you don't have its key. Ask who opens the school for "
        "the file school.key, put it here, and try again: {}",
        engine::Files::SystemPath(token->substr(InFile.size())));
}
