#include "backend/client/servers.h"
#include "core/extensions/strings.h"
#include "engine/scene/data.h"
#include "engine/scene/log.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <cstdlib>
#include <filesystem>
#include <optional>

using namespace engine;

static std::optional<Servers> current;

/// Logs which of the needed addresses are missing. Without them nobody can sign in, and the app would only say that
/// there is no internet.
static void ExpectNeeded(const Servers& servers, const std::string& path)
{
    std::vector<std::pair<std::string, std::string>> needed{{"_api", servers._api}, {"_bucket", servers._bucket}};
    for (const std::string name : {"online", "configuration"}) {
        const std::string* address = servers._addresses.Find(name);
        needed.emplace_back("_addresses." + name, address ? *address : "");
    }
    for (const auto& [member, address] : needed)
        if (!address.starts_with("http://") && !address.starts_with("https://"))
            LogError("{}: {} {}", path, member,
                     address.empty() ? "is missing" : "begins neither with http nor with https");
    if (servers._linkDomain.empty())
        LogError("{}: _linkDomain is missing", path);
}

/// Adds the "/" that is missing at the end of addresses to which paths are appended.
static void EndInSlash(Servers& servers)
{
    std::vector<std::string*> addresses{&servers._api, &servers._bucket, &servers._linkService,
                                        servers._addresses.Find("content management")};
    for (auto* group : {&servers._fixedApi, &servers._supportSites})
        for (const auto& [name, address] : *group)
            addresses.push_back(group->Find(name));
    for (std::string* address : addresses)
        if (address && !address->empty() && !address->ends_with('/'))
            *address += '/';
}

Servers Servers::ReadFrom(const std::string& name)
{
    const std::string path = std::filesystem::absolute(name).lexically_normal().string();
    Servers servers;
    std::string text, error;
    if (!Files::Read(path, text))
        LogError("{} is missing: the app knows no school", path);
    else if (!FromJson(text, servers, &error))
        LogError("{}: {}", path, error);
    else
        ExpectNeeded(servers, path);
    EndInSlash(servers);
    return servers;
}

const Servers& Servers::Current()
{
    const char* chosen = getenv("SERVERS");
    if (!current)
        current = ReadFrom(chosen ? chosen : OwnPath("school/servers.json"));
    return *current;
}

void Servers::Use(Servers servers) { current = std::move(servers); }

std::string Servers::Address(std::string_view name)
{
    const std::string* address = Current()._addresses.Find(name);
    return address ? *address : std::string();
}

std::string Servers::Token(std::string_view name)
{
    constexpr std::string_view InFile = "file:";
    const std::string* token = Current()._tokens.Find(name);
    if (!token || !token->starts_with(InFile))
        return token ? *token : std::string();
    std::string text;
    return Files::Read(token->substr(InFile.size()), text) ? std::string(Trimmed(text)) : std::string();
}
