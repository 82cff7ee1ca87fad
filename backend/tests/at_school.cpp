#include "backend/tests/at_school.h"
#include "backend/client/servers.h"
#include "backend/services/environment_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "backend/tests/patience.h"
#include "engine/net/http.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <chrono>
#include <cstdlib>
#include <thread>

std::string AtSchool::NewFolder()
{
    std::string folder = testing::TempDir() + "schoolXXXXXX";
    return mkdtemp(folder.data());
}

static Servers ServersAt(const std::string& address)
{
    Servers servers;
    servers._api = address;
    servers._bucket = address + "bucket/";
    servers._digestSuffix = "small-school";
    servers._linkDomain = "link.school.test";
    servers._linkService = address + "link-service/";
    servers._addresses["online"] = address + "online";
    servers._addresses["configuration"] = address + "configuration";
    for (const std::string service : {"vimeo", "youtube"})
        servers._addresses[service] = address + "films/" + service + "/";
    return servers;
}

AtSchool::AtSchool() : _folder(NewFolder()), _school("school", _folder + "/kept"), _door(_school)
{
    SetDataFolder(_folder + "/app");
    ReopenSettings();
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
