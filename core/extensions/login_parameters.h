#pragma once
#include "engine/storage/text_map.h"
#include <optional>

/// What a QR code or link tells about who signs in: names and values.
using LoginParameters = engine::TextMap<std::string>;

namespace EncodeDecodeUtility {

/// Opens the entry "code": Base64 of "station=Login&student=…". None without one that can be read.
std::optional<LoginParameters> DecodeBase64(const LoginParameters& loginInfo);

/// What the school is sent: every entry also with "_" before its name, and the student's also as the password.
LoginParameters GetLoginCredentials(const LoginParameters& given);

}
