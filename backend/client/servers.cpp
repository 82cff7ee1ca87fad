#include "backend/client/servers.h"
#include "engine/scene/log.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <cstdlib>
#include <filesystem>
#include <optional>

using namespace engine;

static std::optional<Servers> current;

static Servers Read()
{
    const char* name = getenv("SERVERS");
    const std::string path = std::filesystem::absolute(name ? name : "school/servers.json").string();
    Servers servers;
    std::string text, error;
    if (!Files::Read(path, text))
        LogError("{} is missing: the app knows no school", path);
    else if (!FromJson(text, servers, &error))
        LogError("{}: {}", path, error);
    return servers;
}

const Servers& Servers::Current()
{
    if (!current)
        current = Read();
    return *current;
}

void Servers::Use(Servers servers) { current = std::move(servers); }

std::string Servers::Address(std::string_view name)
{
    const std::string* address = Current()._addresses.Find(name);
    return address ? *address : std::string();
}
