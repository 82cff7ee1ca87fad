#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Helpers for the source files that implement digests.h: digests.cpp, desktop/cipher_library.cpp (with OpenSSL) and
// web/cipher_library.cpp (with Mbed TLS).

inline const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
inline uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

// Base64 writes three bytes as a group of four letters. These functions only know whole groups. Use ToBase64() and
// FromBase64() instead (digests.h), which also allow a shorter group at the end.
std::string EncodeGroups(std::string_view bytes);
bool DecodeGroups(std::string_view text, std::string& bytes); // first resize `bytes` to three bytes for each group

// AES-256-GCM. A sealed text consists of 12 random bytes, the encrypted text and a tag of 16 bytes.
inline constexpr size_t NonceSize = 12, TagSize = 16;

}
