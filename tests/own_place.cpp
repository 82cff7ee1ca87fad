#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <unistd.h>

namespace fs = std::filesystem;

/// Every test program contains this object, which is made before everything else in it. It keeps the tests apart from
/// an app and a school that somebody may be using on this machine, and from the same tests in another checkout. Tests
/// store everything in a folder of their own. The server addresses that they get lead nowhere, so no test can reach a
/// running school by mistake.
class OwnPlace {
public:
    OwnPlace()
    {
        const char* chosen = std::getenv("TEST_TMPDIR");
        _folder = (chosen ? fs::path(chosen) : fs::temp_directory_path()) / "testXXXXXX";
        if (!mkdtemp(_folder.data()))
            perror(_folder.c_str());
        for (const char* name : {"TMPDIR", "TEST_TMPDIR"})
            setenv(name, _folder.c_str(), 1);
        setenv("DATA_FOLDER", (_folder + "/app").c_str(), 1);
        WriteServers(_folder + "/servers.json");
    }

    ~OwnPlace()
    {
        std::error_code ignored;
        if (getpid() == _owner) // not in a process that this one has forked
            fs::remove_all(_folder, ignored);
    }

private:
    static void WriteServers(const std::string& file)
    {
        std::ifstream usual("school/servers.json");
        std::string text(std::istreambuf_iterator<char>(usual), {});
        for (size_t at; (at = text.find(":8085/")) != text.npos;)
            text.replace(at, 6, ":1/");
        std::ofstream(file) << text;
        setenv("SERVERS", file.c_str(), 1);
    }

    const pid_t _owner = getpid();
    std::string _folder;
};

[[gnu::init_priority(101)]] static OwnPlace place;
