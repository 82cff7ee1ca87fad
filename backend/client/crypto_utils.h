#pragma once
#include "backend/client/request_message.h"
#include "engine/storage/opaque_json.h"

/// Authorizes requests, so that the school knows who is asking.
namespace CryptoUtils {

inline constexpr const char* KEY_AUTH_TOKEN = "Authorization";
inline constexpr const char* KEY_AUTH_REQUEST = "AuthorizationRequest";

/// Adds the account's token or, if the school gave none, a digest that only the app and the school can make.
void PopulateWithAuthKey(RequestMessage::Texts& headers);

std::string MD5Hash(std::string_view input); // of the text and the shared suffix, 32 capital hexadecimal digits

/// A signed JSON Web Token around the payload.
std::string JWTEncrypt(const engine::OpaqueJson& payload);
std::string Encode(const engine::OpaqueJson& payload, std::string_view key);
std::string Base64UrlEncode(std::string_view bytes);

}
