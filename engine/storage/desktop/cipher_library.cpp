#include "engine/storage/cipher_library.h"
#include "engine/storage/digests.h"
#include <memory>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace engine {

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

std::string EncodeGroups(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    text.resize(size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

bool DecodeGroups(std::string_view text, std::string& bytes)
{
    return EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) >= 0;
}

std::string RandomBytes(size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), int(count)) != 1)
        throw std::runtime_error("there are no random numbers to be had");
    return bytes;
}

// ---- ciphers ----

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
