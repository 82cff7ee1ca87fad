#pragma once
#include "engine/storage/text_map.h"
#include <optional>

/// Names and values from a QR code or link. They tell which child signs in.
using LoginParameters = engine::TextMap<std::string>;

namespace EncodeDecodeUtility {

/// Decodes the entry "code", which is Base64 of "station=Login&student=…". Returns nothing if the entry is missing or
/// can't be read.
std::optional<LoginParameters> DecodeBase64(const LoginParameters& loginInfo);

/// Returns the entries that are sent to the school when a child signs in. The school's format has each entry twice, for
/// example as "student" and as "_student". The value of "student" is also sent as the password.
LoginParameters GetLoginCredentials(const LoginParameters& given);

}
