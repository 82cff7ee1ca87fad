#pragma once
#include <string>
#include <string_view>

/// Addresses, tokens and keys of the authoring tools. They come from the file of servers (backend/client/servers.h),
/// which for a real school is kept outside the project. README.md lists them. A missing setting counts as empty.
namespace ToolSettings {

std::string Address(std::string_view name);
std::string Secret(std::string_view name); // never for a log or a screen

/// Where the content management keeps the records of "MCQ", "ProductionToolsData" and so on.
std::string TemplatesAddress(std::string_view name);
/// The address of a file in the media bucket. A path that begins with "/" stays as it is.
std::string InBucket(const std::string& path);

}
