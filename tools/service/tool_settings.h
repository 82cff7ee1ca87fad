#pragma once
#include <string>
#include <string_view>

/// The settings of the authoring tools: addresses, tokens and keys. tools/service/README.md lists them all. They are
/// read from the file with the school's servers (backend/client/servers.h). A missing setting counts as empty.
namespace ToolSettings {

std::string Address(std::string_view name);
std::string Secret(std::string_view name); // never log or show the result

/// Returns the address at which the content management service has all records of one kind. For example, "MCQ" is the
/// name for multiple-choice exercises.
std::string TemplatesAddress(std::string_view name);
/// Returns the address of a file in the bucket for pictures and voices. The bucket's address and `path` are joined like
/// paths of files: if `path` begins with "/", it is returned unchanged.
std::string InBucket(const std::string& path);

}
