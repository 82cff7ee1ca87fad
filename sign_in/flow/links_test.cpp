#include "engine/storage/digests.h"
#include "sign_in/flow/url_dictionary_utils.h"
#include <gtest/gtest.h>

TEST(Links, TellWhoSignsIn)
{
    const std::string code = engine::ToBase64("station=Login&student=S1");
    const struct {
        std::string _query;
        const char* _login;
    } rows[] = {
        {"?station=1&student=S1", "station=1 student=S1 "},
        {"?station=Login&student=S%201", "station=Login student=S 1 "},
        {"?code=" + code, "station=Login student=S1 "},
        {"?grade=2&code=" + code, "station=Login student=S1 "}, // only the encoded part counts
        {"?code=no+base64&station=1", "code=no+base64 station=1 "},
        {"app/?link=https://link.school.test/%3Fstation%3D1%26student%3DS1", "station=1 student=S1 "}, // from a QR code
    };
    for (const auto& row : rows) {
        std::string heard = "nothing yet";
        const auto hear = [&](const auto& login) {
            heard.clear();
            for (const auto& [name, value] : login.value_or(LoginParameters()))
                heard += name + "=" + value + " ";
        };
        URLDictionaryUtils::ProcessData("https://link.school.test/" + row._query, hear, nullptr);
        EXPECT_EQ(heard, row._login) << row._query;
    }
}
