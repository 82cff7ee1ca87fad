#include "engine/storage/cipher_library.h"
#include "engine/scene/web/browser.h"
#include "engine/storage/digests.h"
#include <mbedtls/base64.h>
#include <mbedtls/gcm.h>
#include <mbedtls/md.h>
#include <stdexcept>

namespace engine {

static std::string Digest(mbedtls_md_type_t type, std::string_view data)
{
    const mbedtls_md_info_t* sort = mbedtls_md_info_from_type(type);
    std::string digest(mbedtls_md_get_size(sort), '\0');
    mbedtls_md(sort, Bytes(data), data.size(), Bytes(digest));
    return digest;
}
std::string Md5(std::string_view data) { return Digest(MBEDTLS_MD_MD5, data); }
std::string Sha256(std::string_view data) { return Digest(MBEDTLS_MD_SHA256, data); }

std::string HmacSha512(std::string_view key, std::string_view data)
{
    std::string digest(64, '\0');
    mbedtls_md_hmac(mbedtls_md_info_from_type(MBEDTLS_MD_SHA512), Bytes(key), key.size(), Bytes(data), data.size(),
                    Bytes(digest));
    return digest;
}

std::string EncodeGroups(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    size_t length = 0;
    mbedtls_base64_encode(Bytes(text), text.size(), &length, Bytes(bytes), bytes.size());
    text.resize(length);
    return text;
}

bool DecodeGroups(std::string_view text, std::string& bytes)
{
    size_t length = 0;
    return mbedtls_base64_decode(Bytes(bytes), bytes.size(), &length, Bytes(text), text.size()) == 0;
}

std::string RandomBytes(size_t count)
{
    std::string bytes(count, '\0');
    Js::global("crypto").call<void>("getRandomValues", ViewOf(bytes));
    return bytes;
}

// ---- ciphers ----

namespace {
struct Cipher : mbedtls_gcm_context {
    Cipher() { mbedtls_gcm_init(this); }
    ~Cipher() { mbedtls_gcm_free(this); }
    bool Use(std::string_view key)
    {
        return key.size() == 32 && mbedtls_gcm_setkey(this, MBEDTLS_CIPHER_ID_AES, Bytes(key), 256) == 0;
    }
};
}

std::string Seal(std::string_view key, std::string_view label, std::string_view text)
{
    Cipher cipher;
    std::string nonce = RandomBytes(NonceSize), hidden(text.size(), '\0'), tag(TagSize, '\0');
    if (!cipher.Use(key) ||
        mbedtls_gcm_crypt_and_tag(&cipher, MBEDTLS_GCM_ENCRYPT, text.size(), Bytes(nonce), NonceSize, Bytes(label),
                                  label.size(), Bytes(text), Bytes(hidden), TagSize, Bytes(tag)))
        throw std::runtime_error("a text could not be enciphered"); // never store it in the clear instead
    return nonce + hidden + tag;
}

bool Unseal(std::string_view key, std::string_view label, std::string_view sealed, std::string& text)
{
    Cipher cipher;
    if (sealed.size() < NonceSize + TagSize || !cipher.Use(key))
        return false;
    text.assign(sealed.size() - NonceSize - TagSize, '\0');
    const uint8_t *nonce = Bytes(sealed), *hidden = nonce + NonceSize, *tag = hidden + text.size();
    return mbedtls_gcm_auth_decrypt(&cipher, text.size(), nonce, NonceSize, Bytes(label), label.size(), tag, TagSize,
                                    hidden, Bytes(text)) == 0;
}

}
