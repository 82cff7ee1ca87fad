#pragma once
#include <string>
#include <string_view>

namespace engine {

// Digests are given as bytes; HexText makes them readable.

std::string Md5(std::string_view data);
std::string Sha256(std::string_view data);
std::string HmacSha512(std::string_view key, std::string_view data);

enum class HexLetters : bool { Small, Capital };
std::string HexText(std::string_view bytes, HexLetters letters = HexLetters::Small);

enum class Fill : bool { Without, With };
std::string ToBase64(std::string_view bytes, Fill fill = Fill::With); // "=" fills the last group of four
[[nodiscard]] bool FromBase64(std::string_view text, std::string& bytes);

std::string RandomBytes(size_t count); // fit for keys: nobody can guess them
std::string MakeUuid();                // "0b0e1f7e-5d0c-4c1e-9d53-3f4a6f6d2c11"

/// Encrypts a text with a key of 32 bytes. The label can be any text, such as the name under which the result is
/// stored. Unseal() needs the same key and label. It returns false if either is wrong, or if the encrypted text was
/// changed.
std::string Seal(std::string_view key, std::string_view label, std::string_view text);
[[nodiscard]] bool Unseal(std::string_view key, std::string_view label, std::string_view sealed, std::string& text);

}
