#include "digests.h"
#include <cctype>
#include <memory>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace engine {

static const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
static uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

static std::string Digest(const EVP_MD* sort, std::string_view data)
{
    std::string digest(size_t(EVP_MD_get_size(sort)), '\0');
    EVP_Digest(data.data(), data.size(), Bytes(digest), nullptr, sort, nullptr);
    return digest;
}
std::string Md5(std::string_view data) { return Digest(EVP_md5(), data); }
std::string Sha256(std::string_view data) { return Digest(EVP_sha256(), data); }

std::string HmacSha512(std::string_view key, std::string_view data)
{
    std::string digest(64, '\0');
    HMAC(EVP_sha512(), key.data(), int(key.size()), Bytes(data), data.size(), Bytes(digest), nullptr);
    return digest;
}

std::string HexText(std::string_view bytes, Letters letters)
{
    const char* digits = letters == Letters::Capital ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string text;
    for (const char c : bytes) {
        text += digits[uint8_t(c) >> 4];
        text += digits[c & 15];
    }
    return text;
}

std::string ToBase64(std::string_view bytes, Fill fill)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    if (fill == Fill::Without)
        text.erase(text.find_last_not_of('=') + 1);
    return text;
}

bool FromBase64(std::string_view text, std::string& bytes)
{
    std::string filled(text.substr(0, text.find('=')));
    const size_t letters = filled.size(), fill = text.size() - letters;
    if (letters % 4 == 1 || (fill && text.size() % 4) || fill > 2 || text.find_first_not_of('=', letters) != text.npos)
        return false;
    filled.resize((letters + 3) / 4 * 4, '=');
    for (const char c : text.substr(0, letters)) // the library passes over blanks
        if (!std::isalnum(uint8_t(c)) && c != '+' && c != '/')
            return false;
    std::string decoded(filled.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(decoded), Bytes(std::string_view(filled)), int(filled.size())) < 0)
        return false;
    decoded.resize(letters * 3 / 4);
    bytes = std::move(decoded);
    return true;
}

std::string RandomBytes(size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), int(count)) != 1)
        throw std::runtime_error("there are no random numbers to be had");
    return bytes;
}

std::string MakeUuid()
{
    std::string bytes = RandomBytes(16);
    bytes[6] = char((bytes[6] & 0x0F) | 0x40); // version 4: random
    bytes[8] = char((bytes[8] & 0x3F) | 0x80);
    std::string text = HexText(bytes);
    for (const size_t at : {20, 16, 12, 8})
        text.insert(at, 1, '-');
    return text;
}

// ---- ciphers ----

// AES-256-GCM. A sealed text: 12 random bytes, the ciphered ones, and a tag of 16.
static constexpr size_t NonceSize = 12, TagSize = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

std::string Seal(std::string_view key, std::string_view label, std::string_view text)
{
    const Cipher cipher(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    const std::string nonce = RandomBytes(NonceSize);
    std::string hidden(text.size(), '\0'), tag(TagSize, '\0');
    int done = 0;
    const bool ok =
        key.size() == 32 &&
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(std::string_view(nonce))) &&
        EVP_EncryptUpdate(cipher.get(), nullptr, &done, Bytes(label), int(label.size())) &&
        EVP_EncryptUpdate(cipher.get(), Bytes(hidden), &done, Bytes(text), int(text.size())) &&
        EVP_EncryptFinal_ex(cipher.get(), nullptr, &done) &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data());
    if (!ok)
        throw std::runtime_error("a text could not be enciphered"); // never store it in the clear instead
    return nonce + hidden + tag;
}

bool Unseal(std::string_view key, std::string_view label, std::string_view sealed, std::string& text)
{
    if (key.size() != 32 || sealed.size() < NonceSize + TagSize)
        return false;
    const Cipher cipher(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    const std::string_view hidden = sealed.substr(NonceSize, sealed.size() - NonceSize - TagSize);
    std::string tag(sealed.substr(sealed.size() - TagSize));
    text.assign(hidden.size(), '\0');
    int done = 0;
    return EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(sealed)) &&
           EVP_DecryptUpdate(cipher.get(), nullptr, &done, Bytes(label), int(label.size())) &&
           EVP_DecryptUpdate(cipher.get(), Bytes(text), &done, Bytes(hidden), int(hidden.size())) &&
           EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data()) &&
           EVP_DecryptFinal_ex(cipher.get(), nullptr, &done) > 0;
}

}
