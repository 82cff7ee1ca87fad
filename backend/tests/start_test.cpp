#include "backend/configuration/config_fetch_service.h"
#include "backend/services/environment_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/scene/world.h"
#include "engine/storage/settings.h"

namespace {

class StartTest : public AtSchool {
protected:
    IEnvironmentService& _environment = ServiceFactory::instance().EnvironmentService();
    StartTest()
    {
        _client->Owner().DestroyNow();
        _environment.Initialize();
    }
    void StartAgain()
    {
        _environment._configService->Owner().DestroyNow();
        _environment._client->Owner().DestroyNow();
        _environment.Initialize();
        RunUntil([&] { return bool(_environment._client); });
    }
    ~StartTest() override
    {
        _environment._configService->Owner().DestroyNow();
        _client = _environment._client;
    }
};

}

TEST_F(StartTest, TheConfigurationOfTheLastRunNamesTheSchool)
{
    RunUntil([&] { return bool(_environment._client); });
    EXPECT_EQ(_environment._client->_buildType(), BuildType::Production); // the first run has the defaults
    EXPECT_EQ(_environment._configService->GetValueForKey("config_test_string"), "default local string");
}

TEST_F(StartTest, AnotherSchoolCountsFromTheNextStartAndForgetsOnce)
{
    _door.Say("configuration", R"({"BE_ENVIRONMENT":2})");
    RunUntil([&] { return bool(_environment._client); });
    SecretSettings::Set("login", "of the old school");
    StartAgain();
    EXPECT_EQ(_environment._client->_buildType(), BuildType::Staging);
    EXPECT_FALSE(SecretSettings::Has("login"));

    _door.Spoil(school::Fault::Page, "configuration"); // then the last values hold
    SecretSettings::Set("login", "of the new school");
    StartAgain();
    EXPECT_EQ(_environment._client->_buildType(), BuildType::Staging);
    EXPECT_TRUE(SecretSettings::Has("login"));
}

TEST_F(StartTest, ASilentConfigurationIsNotWaitedForLong)
{
    _door.Spoil(school::Fault::Silent, "configuration");
    for (int i = 0; i < 149; ++i)
        World::Frame(0.1);
    EXPECT_FALSE(_environment._client);
    for (int i = 0; i < 3; ++i)
        World::Frame(0.1);
    EXPECT_TRUE(_environment._client);
}

class SignInTest : public AtSchool {};

TEST_F(SignInTest, OnlyTheLastSignInCounts)
{
    ILoginService& login = ServiceFactory::instance().LoginService();
    std::string heard;
    login._userLoginListener.Add(_client.Get(), [&](bool, const ResponseMessage<LoginInfo>* answer, ErrorType) {
        heard += std::to_string(answer->_statusCode) + " " +
                 (answer->_entity ? answer->_entity->_profiles[0]._id : "-") + ";";
    });
    _door.Spoil(school::Fault::Slow, "login");
    login.UserLogin("MARYAM000001");
    login.UserLogin("FAMILY000003");
    RunUntilAnswered();
    EXPECT_EQ(heard, "200 p1031;");
    EXPECT_EQ(login._user->_id, 503);
    login.UserLogin("UNKNOWN00000");
    RunUntilAnswered();
    EXPECT_EQ(heard, "200 p1031;581 -;");
    EXPECT_EQ(login._user->_id, 503);
}
