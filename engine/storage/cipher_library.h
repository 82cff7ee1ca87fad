#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// The inside of digests.h: OpenSSL does the work on a desktop, Mbed TLS on a web page.

inline const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
inline uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

// Base 64 in whole groups of four.
std::string EncodeGroups(std::string_view bytes);
bool DecodeGroups(std::string_view text, std::string& bytes); // which has room for three bytes a group

// AES-256-GCM. A sealed text: 12 random bytes, the ciphered ones, and a tag of 16.
inline constexpr size_t NonceSize = 12, TagSize = 16;

}
