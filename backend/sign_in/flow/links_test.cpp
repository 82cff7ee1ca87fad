#include "backend/sign_in/flow/url_dictionary_utils.h"
#include "engine/net/http.h"
#include "engine/scene/world.h"
#include "engine/storage/digests.h"
#include <gtest/gtest.h>

TEST(Links, TellWhoSignsIn)
{
    const std::string code = engine::ToBase64("station=Login&student=S1");
    const struct {
        std::string _query;
        const char* _login; // nothing: only the link service might know, and it can't be reached here
    } rows[] = {
        {"?station=1&student=S1", "station=1 student=S1 "},
        {"?station=Login&student=S%201", "station=Login student=S 1 "},
        {"?code=" + code, "station=Login student=S1 "},
        {"?grade=2&code=" + code, "station=Login student=S1 "}, // what is hidden counts alone
        {"?station=login&student=S1", ""},
        {"?code=no+base64&station=1", "code=no+base64 station=1 "},
        {"short", ""},
        {"", ""},
    };
    Http::PretendOffline = true;
    for (const auto& row : rows) {
        std::string heard = "nothing yet";
        URLDictionaryUtils::ProcessData("https://link.school.test/" + row._query, [&](const auto& login) {
            heard.clear();
            for (const auto& [name, value] : login.value_or(LoginParameters()))
                heard += name + "=" + value + " ";
        });
        for (int i = 0; i < 10; ++i)
            World::Frame(0.1);
        EXPECT_EQ(heard, row._login) << row._query;
    }
    Http::PretendOffline = false;
}
