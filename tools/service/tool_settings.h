#pragma once
#include <string>
#include <string_view>

/// Addresses, tokens and keys of the authoring tools. They come from the file of servers (backend/client/servers.h),
/// which for a real school is kept outside the project. tools/service/README.md lists them. A missing setting counts as
/// empty.
namespace ToolSettings {

std::string Address(std::string_view name);
std::string Secret(std::string_view name); // never log or show the result

/// Returns the address of the records of "MCQ", "ProductionToolsData" and so on at the content management service.
std::string TemplatesAddress(std::string_view name);
/// Returns the address of a file in the bucket for pictures and voices. A path that begins with "/" is returned
/// unchanged.
std::string InBucket(const std::string& path);

}
