#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/sign_in/login_prefs.h"
#include "core/settings/local_prefs.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <gtest/gtest.h>

TEST(LoginPrefs, OneWayInIsKeptUntilTheChildSignsOut)
{
    engine::SetDataFolder(testing::TempDir() + "login_prefs");
    engine::ReopenSettings();
    LocalPrefs::DeleteAll();
    EXPECT_FALSE(LoginPrefs::Get()._parameters);

    LoginParameters parameters;
    parameters["station"] = "Login";
    parameters["student"] = "S1";
    LoginPrefs::Set({parameters, ""});
    ASSERT_TRUE(LoginPrefs::Get()._parameters);
    EXPECT_EQ(*LoginPrefs::Get()._parameters->Find("student"), "S1");

    LoginPrefs::Set({{}, "MARYAM000001"});
    EXPECT_FALSE(LoginPrefs::Get()._parameters);
    EXPECT_EQ(LoginPrefs::Get()._studentCode, "MARYAM000001");

    ServiceFactory::instance().LoginService()._user = User();
    LoginPrefs::ClearLoginCredentials();
    EXPECT_EQ(LoginPrefs::Get()._studentCode, "");
    EXPECT_FALSE(ServiceFactory::instance().LoginService()._user);
    EXPECT_FALSE(engine::Files::Exists("analytics.log")) << "it tells what the child did";

    for (const char* broken : {"[1]", "{\"student\":", "{}", "nobody"}) {
        LocalPrefs::SetString("KEY_LOGIN_CREDENTIALS", broken);
        EXPECT_FALSE(LoginPrefs::Get()._parameters) << broken;
    }
    LocalPrefs::DeleteAll();
    LocalPrefs::Save();
    ServiceFactory::Reset();
}
