#include "backend/client/crypto_utils.h"
#include "backend/client/servers.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "engine/storage/digests.h"

void CryptoUtils::PopulateWithAuthKey(RequestMessage::Texts& headers)
{
    const std::optional<User>& user = ServiceFactory::instance().LoginService()._user;
    if (!user)
        return;
    if (user->_authToken.empty() || user->_authToken == "0")
        headers[KEY_AUTH_REQUEST] = MD5Hash(std::to_string(user->_id));
    else
        headers[KEY_AUTH_TOKEN] = user->_authToken;
}

/// One "?" for each character that is not ASCII.
static std::string ToAscii(std::string_view text)
{
    std::string ascii;
    for (const char c : text)
        if (uint8_t(c) < 0x80)
            ascii += c;
        else if ((uint8_t(c) & 0xC0) == 0xC0)
            ascii += '?';
    return ascii;
}

std::string CryptoUtils::MD5Hash(std::string_view input)
{
    return HexText(Md5(ToAscii(std::string(input) + Servers::Current()._digestSuffix)), HexLetters::Capital);
}

std::string CryptoUtils::JWTEncrypt(const OpaqueJson& payload)
{
    return Encode(payload, MD5Hash(Servers::Current()._signingText));
}

std::string CryptoUtils::Encode(const OpaqueJson& payload, std::string_view key)
{
    const std::string signedPart = Base64UrlEncode(R"({"alg":"HS512","typ":"JWT","kid":0})") + "." +
                                   Base64UrlEncode("{\"Data\":" + payload._text + "}");
    return signedPart + "." + Base64UrlEncode(HmacSha512(key, signedPart));
}

std::string CryptoUtils::Base64UrlEncode(std::string_view bytes)
{
    std::string text = ToBase64(bytes, Fill::Without);
    for (char& c : text)
        c = c == '+' ? '-' : c == '/' ? '_' : c;
    return text;
}
