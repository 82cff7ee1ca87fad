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

/// Waits until no other school has this folder open, because two would overwrite each other's results. False if the
/// other school is open at another address: those who look for a school here would find nobody.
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
    printf("The school is open already, and goes on here when that one is closed\n");
    fflush(stdout);
    return flock(own, LOCK_EX) == 0;
}

static std::string WhyClosed(int port, const std::string& host)
{
    if (const std::string lost = school::TellLostAddress(host); !lost.empty())
        return lost;
    const std::string place = host + ":" + std::to_string(port);
    return school::DoesAnybodyAnswer(host, port)
               ? "At " + place + " something is open already, perhaps the app of somebody else here: close that first"
               : "The school can't open at " + place + ": is that mistyped?";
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
            printf("All is right again\n");
        if (const std::set<std::string> done = door.NewlyDone(); !done.empty())
            printf(
                "Nothing is left to do today for %s. To give something again, name it in a new week with \"_begins\": "
                "\"%s\"; to give what \"_finished\" names, take it out there\n",
                fmt::to_string(fmt::join(done, ", ")).c_str(), school::DayOf(time(nullptr) + 24 * 3600).c_str());
        fflush(stdout);
        known = slips;
        sleep(2);
    }
}

static int Open(int port, const std::string& address, const std::string& folder)
{
    if (!WaitForTurn(folder, port, address)) {
        fprintf(stderr, "The school in %s is open already, at another address: close that one first\n", folder.c_str());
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
    printf("The school is open at %s\nStudent codes to print: %s\nIts own files are in %s\n", school._address.c_str(),
           door.PageOfCodes().c_str(), folder.c_str());
    if (const std::string page = door.PageOfTrust(); !page.empty())
        printf("%s, open %s\n",
               door.IsNewToTablets() ? "No tablet trusts this address yet: on each" : "On a new tablet", page.c_str());
    if (address != "127.0.0.1" && !hasClass)
        printf("Nobody can sign in from a tablet yet: school/README.md tells how to add children\n");
    TellTeacher(door);
}

static constexpr char Usage[] = R"(open_school [port [address [folder]]]

Opens the small school until it is stopped, at port 8085 if none is named. It is for children on this machine, unless it
is told this machine's address in the classroom's network; with https:// before it, tablets give the app camera and
microphone, too. The samples stay for this machine, unless SAMPLES=all. The folder is for the school's own files; else
SCHOOL_FOLDER names it.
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
    } catch (const std::exception& fault) {
        fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
}
