#include "own_school.h"
#include "backend/client/servers.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <cstdlib>
#include <filesystem>

static std::string NewFolder()
{
    std::string name = (std::filesystem::temp_directory_path() / "driveXXXXXX").string();
    return mkdtemp(name.data());
}

/// The environment variable SCHOOL can name another school's folder, such as one that school/second/make has made.
static std::string SchoolFolder()
{
    const char* other = std::getenv("SCHOOL");
    return other ? other : engine::OwnPath("school");
}

OwnSchool::OwnSchool(std::string dataFolder, std::string killedFolder)
    : _folder(killedFolder.empty() ? NewFolder() : std::move(killedFolder)), _school(SchoolFolder(), _folder + "/kept"),
      _door(_school)
{
    engine::SetDataFolder(dataFolder.empty() ? _folder + "/app" : std::filesystem::absolute(dataFolder).string());
    engine::ReopenSettings();
}

bool OwnSchool::Open()
{
    const std::string portFile = _folder + "/port";
    std::string port;
    (void)engine::Files::Read(portFile, port);
    if (!_door.Open(std::atoi(port.c_str())) || !engine::Files::Write(portFile, std::to_string(_door.Port())))
        return false;
    const std::string usual = "http://127.0.0.1:8085/";
    std::string servers;
    if (!engine::Files::Read(std::filesystem::absolute(engine::OwnPath("school/servers.json")).string(), servers))
        return false;
    for (size_t at; (at = servers.find(usual)) != servers.npos;)
        servers.replace(at, usual.size(), _school._address);
    const std::string file = _folder + "/servers.json";
    if (!engine::Files::Write(file, servers))
        return false;
    Servers::Use(Servers::ReadFrom(file));
    return true;
}

void OwnSchool::Forget() { std::filesystem::remove_all(_folder); }
