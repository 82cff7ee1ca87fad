#pragma once
#include "engine/storage/text_map.h"
#include <optional>

/// Names and values from a QR code or link, which tell who signs in.
using LoginParameters = engine::TextMap<std::string>;

namespace EncodeDecodeUtility {

/// Decodes the entry "code", which is Base64 of "station=Login&student=…". None if it is missing or can't be read.
std::optional<LoginParameters> DecodeBase64(const LoginParameters& loginInfo);

/// What is sent to the school: all entries, each of them once more with "_" before its name, and the entry "student"
/// also as the password.
LoginParameters GetLoginCredentials(const LoginParameters& given);

}
