#include "engine/app/main_loop.h"
#include "engine/device/messages.h"
#include "engine/scene/data.h"
#include "engine/scene/log.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "tests/driver/clumsy.h"
#include "tests/driver/driver.h"
#include "tests/driver/events.h"
#include "tests/driver/fresh_eyes.h"
#include "tests/driver/left_alone.h"
#include "tests/driver/mix.h"
#include "tests/driver/own_school.h"
#include "tests/driver/pale.h"
#include "tests/driver/sample_play.h"
#include "tests/driver/sweep.h"
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <iostream>
#include <span>
#include <unistd.h>

static void PrintHelp()
{
    std::printf(
        "build/drive [SCRIPT] [OPTIONS]\n"
        "\n"
        "Plays the app without a screen. SCRIPT is a file with one command on each line; tests/journeys/ has\n"
        "examples. \"-\" reads the commands from the standard input.\n"
        "\n"
        "Where to begin, and what to do:\n"
        "  --child CODE                signs this child in first\n"
        "  --play CWG_1                opens this content before the script begins; without --child, signs a\n"
        "                              sample child in first\n"
        "  --scene LoginScene          begins in this scene of assets/Scenes/ instead of the app's first one\n"
        "  --show Kit/Card             shows the object in assets/Kit/Card.json and nothing else\n"
        "  --link ADDRESS              starts the app with this link\n"
        "  --do \"tap Ok\"               runs this command; can be repeated\n"
        "  --before \"disk full\"        runs this command before the app starts; can be repeated\n"
        "\n"
        "What to save and print at the end:\n"
        "  --picture out.png           saves what is on the screen\n"
        "  --sheet out.png             saves all pictures that the command \"snap\" has taken, side by side\n"
        "  --times                     prints how much work a frame is for the processor and the graphics card\n"
        "\n"
        "The device:\n"
        "  --size 1280x800             the size of the screen, in pixels\n"
        "  --window                    shows the app in a window\n"
        "  --data FOLDER               keeps the app's data here; without it, the app starts as on a new device\n"
        "  --camera FILE               the camera sees this picture or film\n"
        "  --microphone FILE           the microphone hears this sound\n"
        "  --seed 7                    chooses other random numbers\n"
        "  --afresh                    draws like a window, which only redraws what has changed, and fails if the\n"
        "                              result differs from a picture drawn from scratch\n"
        "\n"
        "Tests that need no script. WHAT is the id of a content (MCQ_1), a kind (MCQ), \"all\", or a part of all:\n"
        "3/8 is the third of eight equal parts.\n"
        "  --sweep WHAT                a restless child opens, plays and leaves it\n"
        "  --alone WHAT                a child does nothing, or only things without effect: is the child\n"
        "                              told and shown what to do?\n"
        "  --clumsy WHAT               a child taps everything once, several times and with the palm: does the app\n"
        "                              do the same each time? WHAT can also be home, library, games, avatars, or\n"
        "                              \"screens\" for these four\n"
        "  --mix WHAT                  is speech loud enough compared with all other sounds, and do voices\n"
        "                              overlap?\n"
        "  --watch WHAT                does a window show the same as a picture drawn from scratch?\n"
        "  --events \"killed at home\"   this happens while a child is at this place in the app: can the child go on?\n"
        "                              \"killed at *\" tries all places, and \"* at home\" all events; 3/8 is a part\n"
        "                              of all, as above. events.txt and places.txt in tests/events/ list the names\n"
        "\n"
        "Lists:\n"
        "  --contents                  lists id and kind of everything that can be played\n"
        "  --check                     reads all data files and lists their mistakes\n"
        "\n"
        "Commands. \"tree\" prints the names and places of all objects on the screen. Panel/Ok is the Ok inside\n"
        "Panel, and Card#2 the second Card. Names with spaces need quotes.\n"
        "%s",
        Driver::Commands().c_str());
}

struct Line {
    std::string _where, _text;
};

/// Whether a command can run before the app starts, because it only prepares the app's surroundings.
static bool Prepares(const std::string& text)
{
    constexpr std::string_view commands[] = {"#",       "size ",   "network ",    "spoil ", "clock ", "disk ",
                                             "choose ", "camera ", "microphone ", "glass ", "frames "};
    return text.find_first_not_of(" \t\r") == text.npos ||
           std::any_of(std::begin(commands), std::end(commands),
                       [&](auto command) { return text.starts_with(command); });
}

/// Starts the program again, for the rest of the script. Nothing of this process is tidied up or saved.
[[noreturn]] static void StartAnew(std::span<const Line> rest, const OwnSchool& school)
{
    std::vector<std::string> words{"drive", "--again", school.Folder(), "--data", engine::DataFolder()};
    const Point size = Screen::Pixels();
    words.insert(words.end(), {"--size", fmt::format("{:.0f}x{:.0f}", size._x, size._y)});
    for (const std::string& state : Driver::RestoringCommands())
        words.insert(words.end(), {"--before", state});
    for (const Line& line : rest)
        words.insert(words.end(), {"--where", line._where, "--do", line._text});
    std::vector<char*> bare;
    for (std::string& word : words)
        bare.push_back(word.data());
    bare.push_back(nullptr);
    std::fflush(nullptr);
    close_range(3, ~0u, CLOSE_RANGE_CLOEXEC); // closes everything else that is open, such as the school's port
    execv("/proc/self/exe", bare.data());
    std::abort();
}

/// Runs the lines. If one fails, prints where that is and returns false.
static bool Play(const std::vector<Line>& lines, OwnSchool& school)
{
    Driver driver(&school.Door());
    for (const Line& line : lines)
        try {
            driver.Do(line._text);
        } catch (const Driver::Killed&) {
            if (driver.Errors())
                return std::fprintf(
                           stderr, "the log had errors before \"kill\"; if you expect them, write \"forgive\" first\n"),
                       false;
            StartAnew(std::span(lines).subspan(size_t(&line - lines.data()) + 1), school);
        } catch (const std::exception& error) {
            std::fflush(stdout);
            const std::filesystem::path script = line._where.substr(0, line._where.find(':'));
            const std::string picture = "out/" + script.stem().string() + "_failed.png";
            Driver::SavePicture(picture);
            std::fprintf(stderr, "%s%s: %s (see %s)\n", line._where.c_str(), line._text.c_str(), error.what(),
                         picture.c_str());
            return false;
        }
    if (driver.Errors())
        std::fputs("there are errors in the log; if you expect them, end the script with \"forgive\"\n", stderr);
    return driver.Errors() == 0;
}

/// For tests that come after a script. None of them expects an error in the log.
static bool PlaysWithoutErrors(Function<bool()> play)
try {
    const int errors = ErrorCount();
    if (!play())
        return false;
    if (ErrorCount() != errors)
        std::fputs("there are errors in the log\n", stderr);
    return ErrorCount() == errors;
} catch (const std::runtime_error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return false;
}

static int Check()
{
    std::vector<std::string> mistakes = CheckAllData();
    if (mistakes.empty())
        mistakes = PaleOnes();
    for (const std::string& mistake : mistakes)
        std::printf("%s\n", mistake.c_str());
    std::printf("%zu mistakes\n", mistakes.size());
    return !mistakes.empty();
}

/// What the command line asks for.
struct Options {
    bool Read(int count, char** words); // returns false if a word makes no sense; _wrong is then this word
    std::vector<Line> Script() const;

    std::vector<Line> _prepare, _lines, _end;
    std::string _begin = Scenes::All().empty() ? "" : "scene \"" + Scenes::All()[0] + "\"";
    std::string _child, _content, _sweep, _clumsy, _alone, _mix, _watched, _events, _dataFolder, _killed, _where,
        _wrong;
    int _width = 1024, _height = 768;
    bool _isVisible = false, _comparesWindow = false, _checks = false, _listsContents = false, _takesTimes = false;

private:
    bool ReadValue(const std::string& option, const std::string& value);
    bool ReadScript(const std::string& name);
};

static Line Command(const std::string& name, const std::string& value) { return {"", name + " \"" + value + "\""}; }

bool Options::Read(int count, char** words)
{
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--check")
            _checks = true;
        else if (word == "--contents")
            _listsContents = true;
        else if (word == "--times")
            _takesTimes = true;
        else if (word == "--window")
            _isVisible = true;
        else if (word == "--afresh")
            _comparesWindow = _isVisible = true;
        else if (word.starts_with("--") ? ++i == count || !ReadValue(word.substr(2), words[i]) : !ReadScript(word))
            return _wrong = word, false;
    }
    return true;
}

bool Options::ReadValue(const std::string& option, const std::string& value)
{
    if (option == "size")
        return std::sscanf(value.c_str(), "%dx%d", &_width, &_height) == 2;
    if (option == "scene" || option == "show")
        _begin = Command(option, value)._text;
    else if (option == "picture" || option == "sheet")
        _end.push_back(Command(option, value));
    else if (option == "camera" || option == "microphone")
        _prepare.push_back(Command(option, value));
    else if (option == "before")
        _prepare.push_back({"", value});
    else if (option == "again") // passed by StartAnew, after "kill"
        _killed = value;
    else if (option == "do")
        _lines.push_back({_where, value});
    else if (option == "where") // where the next --do stood in a script
        _where = value;
    else if (option == "events")
        _events = value;
    else if (option == "play")
        _content = value;
    else if (option == "sweep")
        _sweep = value, _child = Sweep::Child;
    else if (option == "clumsy")
        _clumsy = value, _child = Sweep::Child;
    else if (option == "alone")
        _alone = value, _child = Sweep::Child;
    else if (option == "mix")
        _mix = value, _child = Sweep::Child;
    else if (option == "watch")
        _watched = value, _child = Sweep::Child, _comparesWindow = _isVisible = true;
    else if (option == "child")
        _child = value;
    else if (option == "data")
        _dataFolder = value;
    else if (option == "link")
        Links::SetAtStart(value);
    else if (option == "seed")
        Random::Seed(std::strtoull(value.c_str(), nullptr, 10));
    else
        return false;
    return true;
}

bool Options::ReadScript(const std::string& name)
{
    std::ifstream file(name);
    std::istream& script = name == "-" ? std::cin : file;
    if (!script.good())
        return false;
    int number = 0;
    for (std::string text; std::getline(script, text);)
        _lines.push_back({name + ":" + std::to_string(++number) + ": ", text});
    return true;
}

std::vector<Line> Options::Script() const
{
    // The script may begin with commands that only prepare the device. They run before the app starts. But with --play
    // or --child, the whole script runs after the content has opened or the child has signed in.
    const bool leadsIn = !_child.empty() || !_content.empty();
    const auto first =
        std::find_if(_lines.begin(), _lines.end(), [&](const Line& line) { return leadsIn || !Prepares(line._text); });
    std::vector<Line> all = _prepare;
    all.insert(all.end(), _lines.begin(), first);
    if (leadsIn || first == _lines.end() || !(first->_text.starts_with("scene ") || first->_text.starts_with("show ")))
        all.push_back({"", _begin});
    if (!_child.empty())
        all.push_back(Command("child", _child));
    if (!_content.empty())
        all.push_back(Command("play", _content));
    if (_takesTimes)
        all.push_back({"", "times begin"});
    all.insert(all.end(), first, _lines.end());
    if (_takesTimes && _lines.empty())
        all.push_back({"", "wait 10"});
    if (_takesTimes)
        all.push_back({"", "times"});
    all.insert(all.end(), _end.begin(), _end.end());
    return all;
}

int main(int count, char** words)
{
    Random::Seed(1);
    Options options;
    if (!options.Read(count, words)) {
        PrintHelp();
        std::fflush(stdout);
        if (options._wrong != "--help")
            std::fprintf(stderr, "\n%s: %s\n", options._wrong.c_str(),
                         options._wrong.starts_with("--")
                             ? "this option doesn't exist, or its value is missing or wrong"
                             : "there is no such script");
        return 2;
    }
    OwnSchool school(options._dataFolder, options._killed);
    if (options._checks)
        return Check();
    if (options._listsContents)
        return std::fputs(SamplePlay::Contents(school.School()).c_str(), stdout) < 0;
    if (!options._events.empty())
        return !Events::Run(school.School(), options._events, fmt::format("{}x{}", options._width, options._height));
    if (options._comparesWindow)
        FreshEyes::SwitchOn();
    if (!school.Open() || !MainLoop::Open(options._width, options._height, options._isVisible))
        return 1;
    const bool good = Play(options.Script(), school) &&
                      (options._sweep.empty() || Sweep::Run(school.School(), options._sweep)) &&
                      PlaysWithoutErrors([&] {
                          return (options._clumsy.empty() || ClumsyChild::Run(school.School(), options._clumsy)) &&
                                 (options._alone.empty() || LeftAlone::Run(options._alone)) &&
                                 (options._mix.empty() || Mix::Run(options._mix)) &&
                                 (options._watched.empty() || FreshEyes::Watch(options._watched));
                      });
    MainLoop::Close();
    school.Forget();
    std::fflush(nullptr);
    std::_Exit(!good); // closing the school's door would wait five seconds for idle connections
}
