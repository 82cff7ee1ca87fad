#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <unistd.h>

namespace fs = std::filesystem;

/// Part of every test program, and made before everything else in it. Somebody may be playing on this machine, with a
/// school at the usual address, and another checkout may run the same tests: this keeps them apart. What a test stores
/// goes into a folder of its own, and nobody answers at its servers' addresses.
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
        if (getpid() == _owner) // not a process that it has forked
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
