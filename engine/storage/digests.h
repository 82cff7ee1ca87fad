#pragma once
#include <string>
#include <string_view>

namespace engine {

// Digests are given as bytes; HexText makes them readable.

std::string Md5(std::string_view data);
std::string Sha256(std::string_view data);
std::string HmacSha512(std::string_view key, std::string_view data);

enum class Letters : bool { Small, Capital };
std::string HexText(std::string_view bytes, Letters letters = Letters::Small);

enum class Fill : bool { Without, With };
std::string ToBase64(std::string_view bytes, Fill fill = Fill::With); // "=" fills the last group of four
[[nodiscard]] bool FromBase64(std::string_view text, std::string& bytes);

std::string RandomBytes(size_t count); // fit for keys: nobody can guess them
std::string MakeUuid();                // "0b0e1f7e-5d0c-4c1e-9d53-3f4a6f6d2c11"

/// Encrypts a text so that no change to it or to its label goes unnoticed. The key has 32 bytes.
std::string Seal(std::string_view key, std::string_view label, std::string_view text);
[[nodiscard]] bool Unseal(std::string_view key, std::string_view label, std::string_view sealed, std::string& text);

}
