#pragma once
#include "backend/client/request_message.h"
#include "engine/storage/opaque_json.h"

/// Authorizes requests, so that the school knows who is asking.
namespace CryptoUtils {

inline constexpr const char* KEY_AUTH_TOKEN = "Authorization";
inline constexpr const char* KEY_AUTH_REQUEST = "AuthorizationRequest";

/// Adds the account's token to a request's headers. If the school gave no token, adds a hash instead, which only the
/// app and the school can compute.
void PopulateWithAuthKey(RequestMessage::Texts& headers);

/// Appends a secret text that the school also knows, and returns the MD5 hash of the result: 32 hexadecimal digits in
/// capitals.
std::string MD5Hash(std::string_view input);

/// Returns a signed JSON Web Token that contains the payload.
std::string JWTEncrypt(const engine::OpaqueJson& payload);
std::string Encode(const engine::OpaqueJson& payload, std::string_view key);
std::string Base64UrlEncode(std::string_view bytes);

}
