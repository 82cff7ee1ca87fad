#include "backend/tests/at_school.h"
#include "backend/client/servers.h"
#include "backend/requests/response_cache.h"
#include "backend/services/environment_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "backend/tests/patience.h"
#include "core/extensions/strings.h"
#include "engine/net/http.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

std::string AtSchool::NewFolder()
{
    std::string folder = testing::TempDir() + "schoolXXXXXX";
    return mkdtemp(folder.data());
}

/// Reads the servers from the small school's own file, so that tests fail if something is missing there.
static Servers ServersAt(const std::string& address)
{
    std::string text;
    Servers servers;
    EXPECT_TRUE(Files::Read(std::filesystem::absolute("school/servers.json").string(), text));
    EXPECT_TRUE(FromJson(Replaced(text, "http://127.0.0.1:8085/", address), servers));
    return servers;
}

AtSchool::AtSchool() : _folder(NewFolder()), _school("school", _folder + "/kept"), _door(_school)
{
    SetDataFolder(_folder + "/app");
    ReopenSettings();
    QirelPromiseResolver::ClearData(); // answers of the last test's school
    EXPECT_TRUE(_door.Open(0));
    Servers::Use(ServersAt(_school._address));
    World::Root();
    _client = &Make("Client", nullptr).Add<QirelClient>();
    _client->Initialize(BuildType::Production);
    ServiceFactory::instance().EnvironmentService()._client = _client;
}

AtSchool::~AtSchool()
{
    _client->Owner().DestroyNow();
    ServiceFactory::Reset();
    Http::PretendOffline = false;
    _door.Close();
    Files::Delete(_folder);
}

void AtSchool::SignInAs(int64_t studentId)
{
    school::Account account;
    const school::Student* student = _school.FindStudent(studentId, account);
    ASSERT_TRUE(student) << studentId;
    ServiceFactory::instance().LoginService()._user = account._user;
    School()._currentStudent = Profile(*student);
}

void AtSchool::Frame()
{
    const auto start = std::chrono::steady_clock::now();
    while (Outside::IsUnderWay() && std::chrono::steady_clock::now() - start < Patience)
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    World::Frame(1 / 60.0);
}

void AtSchool::Run(float seconds)
{
    for (; seconds > 0.001f; seconds -= 1 / 60.0f)
        Frame();
}

void AtSchool::RunUntil(Function<bool()> isDone)
{
    for (int frames = 0; frames < 60 * 60 && !isDone(); ++frames)
        Frame();
    EXPECT_TRUE(isDone());
}

void AtSchool::RunUntilAnswered()
{
    RunUntil([] { return Http::UnderWay() == 0; });
}
