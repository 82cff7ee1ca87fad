#include "engine/scene/data.h"
#include "school/server/door.h"
#include "school/server/network.h"
#include "school/server/school.h"
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <fmt/ranges.h>
#include <string_view>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

/// The folder for the children's files, their work and the school's key. It is outside the project, unless an older
/// school has its files in school/kept: then it stays there.
static std::string OwnFolder(const char* chosen)
{
    const char* named = getenv("SCHOOL_FOLDER");
    if (chosen || named)
        return fs::absolute(chosen ? chosen : named);
    const fs::path former = fs::absolute(engine::OwnPath("school/kept"));
    std::error_code none;
    const auto isWork = [](const fs::directory_entry& file) {
        return file.is_regular_file() && file.path().filename() != ".gitignore";
    };
    if (std::any_of(fs::recursive_directory_iterator(former, none), {}, isWork))
        return former;
    const char* home = getenv("HOME");
    return fs::path(home ? home : "/var/tmp") / "qirelora-school";
}

/// Waits until no other server uses this folder, because two servers would overwrite each other's results. Returns
/// false if the other server has a different address: the apps would get no answer at `address` during the wait.
static bool WaitForTurn(const std::string& folder, int port, const std::string& address)
{
    fs::create_directories(folder);
    const int own = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (flock(own, LOCK_EX | LOCK_NB) == 0)
        return true;
    for (int tries = 0; !school::DoesAnybodyAnswer(school::HostOf(address), port); ++tries) {
        if (tries == 50)
            return false;
        usleep(100'000); // the other one may be opening just now
    }
    printf("The school is already open elsewhere on this computer. As soon as it is closed there, it opens here\n");
    fflush(stdout);
    return flock(own, LOCK_EX) == 0;
}

static std::string WhyClosed(int port, const std::string& host)
{
    if (const std::string lost = school::TellLostAddress(host); !lost.empty())
        return "The school can't open. " + lost;
    const std::string place = host + ":" + std::to_string(port);
    return school::DoesAnybodyAnswer(host, port)
               ? "Another program already uses " + place + ", perhaps another user's school. Close that program first"
               : "The school can't open at " + place + ". Check the address and the port";
}

/// Prints mistakes in the teachers' files, and who has nothing left to do, for as long as the school is open: teachers
/// change their files meanwhile.
[[noreturn]] static void TellTeacher(const school::Door& door)
{
    for (school::Texts known;;) {
        const school::Texts slips = door.Slips();
        for (const std::string& slip : slips)
            if (!std::ranges::count(known, slip))
                printf("%s\n", slip.c_str());
        if (slips.empty() && !known.empty())
            printf("All these problems are solved\n");
        if (const std::set<std::string> done = door.NewlyDone(); !done.empty())
            printf(
                "These children have nothing left to do today: %s. To assign more, add a week to their plan. If that "
                "week repeats something, write \"_begins\": \"%s\" beside its \"_title\". To assign something that "
                "\"_finished\" lists, remove it from that list\n",
                fmt::to_string(fmt::join(done, ", ")).c_str(), school::DayOf(time(nullptr) + 24 * 3600).c_str());
        fflush(stdout);
        known = slips;
        sleep(2);
    }
}

static int Open(int port, const std::string& address, const std::string& folder)
{
    if (!WaitForTurn(folder, port, address)) {
        fprintf(stderr, "The school in %s is already open at another address. Close it there first\n", folder.c_str());
        return 1;
    }
    school::School school(engine::OwnPath("school"), folder);
    const char* samples = getenv("SAMPLES");
    school._sharesSamples = samples && std::string(samples) == "all";
    for (const char* mine : {"/children", "/plans"}) // where a teacher looks first
        fs::create_directories(folder + mine);
    const bool hasClass = !school.WithoutSamples().Accounts().empty();
    school::Door door(school);
    if (!door.Open(port, address)) {
        fprintf(stderr, "%s\n", WhyClosed(port, school::HostOf(address)).c_str());
        return 1;
    }
    printf("The school is open at %s\nStudent codes to print: %s\nThe children's files and work are in %s\n",
           school._address.c_str(), door.PageOfCodes().c_str(), folder.c_str());
    if (const std::string page = door.PageOfTrust(); !page.empty())
        printf("%s, open %s and follow the steps there\n",
               door.IsNewToTablets() ? "No tablet trusts this school yet. On each tablet" : "On each new tablet",
               page.c_str());
    if (address != "127.0.0.1" && !hasClass)
        printf("Before children can sign in on tablets, you have to add them: school/README.md shows how\n");
    TellTeacher(door);
}

static constexpr char Usage[] = R"(open_school [PORT [ADDRESS [FOLDER]]]

Opens the small school. It stays open until you press Ctrl+C.

PORT      8085 if you name none; 0 takes any free port
ADDRESS   this computer's address in the classroom's network, such as https://192.168.1.20. Without it, only this
          computer can reach the school. Without https://, tablets don't let the app use their camera or microphone
FOLDER    where to keep the children's files and their work. If you name none, the school uses the folder in the
          environment variable SCHOOL_FOLDER, or else ~/qirelora-school

The sample children can sign in only on this computer. If the environment variable SAMPLES is "all", they can do so on
tablets, too.
)";

int main(int count, char** arguments)
{
    const std::string_view port = count > 1 ? arguments[1] : "8085";
    if (port.empty() || port.find_first_not_of("0123456789") != port.npos) {
        fputs(Usage, port == "--help" ? stdout : stderr);
        return port == "--help" ? 0 : 2;
    }
    try {
        return Open(atoi(port.data()), count > 2 ? arguments[2] : "127.0.0.1",
                    OwnFolder(count > 3 ? arguments[3] : nullptr));
    } catch (const fs::filesystem_error& fault) {
        fprintf(stderr,
                "The school can't use %s: %s. Check this folder, or choose another: open_school --help shows how\n",
                fault.path1().c_str(), fault.code().message().c_str());
        return 1;
    } catch (const std::exception& fault) {
        fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
}
