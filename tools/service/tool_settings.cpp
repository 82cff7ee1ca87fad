#include "tools/service/tool_settings.h"
#include "backend/client/servers.h"

std::string ToolSettings::Address(std::string_view name) { return Servers::Address(name); }

std::string ToolSettings::Secret(std::string_view name) { return Servers::Token(name); }

std::string ToolSettings::TemplatesAddress(std::string_view name)
{
    return Address("content management") + "api/templates/" + std::string(name);
}

std::string ToolSettings::InBucket(const std::string& path)
{
    const std::string bucket = Address("media bucket");
    return path.starts_with('/') ? path : bucket + (bucket.ends_with('/') ? "" : "/") + path;
}
