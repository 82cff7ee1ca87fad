#pragma once
#include "engine/storage/text_map.h"
#include <optional>

/// Names and values from a QR code or link. They tell which child signs in.
using LoginParameters = engine::TextMap<std::string>;

namespace EncodeDecodeUtility {

/// Decodes the entry "code", which is Base64 of "station=Login&student=…". Returns nothing if the entry is missing or
/// can't be read.
std::optional<LoginParameters> DecodeBase64(const LoginParameters& loginInfo);

/// Returns what is sent to the school. It has each given entry twice: under its own name, and with "_" before its name.
/// The value of "student" is also sent as the password.
LoginParameters GetLoginCredentials(const LoginParameters& given);

}
