#include "engine/app/main_loop.h"
#include "engine/device/messages.h"
#include "engine/scene/data.h"
#include "engine/scene/log.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "tests/driver/driver.h"
#include "tests/driver/own_school.h"
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>

static void PrintHelp()
{
    std::printf("build/drive [script] [options]       plays the app without a screen; - reads the script from here\n\n"
                "  --size 1280x800    pixels\n"
                "  --scene Name       begins in this scene, not in the first one\n"
                "  --show Kit/Card    shows one packed object and nothing else\n"
                "  --do \"tap Ok\"      one command, can be repeated\n"
                "  --picture out.png  at the end\n"
                "  --window           with a window to look at\n"
                "  --seed 7           of all chance\n"
                "  --data folder      what the app keeps; else it starts as on a new device\n"
                "  --link address     that the app is started with\n"
                "  --check            reads all data files and lists the mistakes\n\nCommands:\n%s",
                Driver::Commands().c_str());
}

struct Line {
    std::string _where, _text;
};

/// What can be said before the app begins: how the world around it is.
static bool Prepares(const std::string& text)
{
    constexpr std::string_view commands[] = {"#", "size ", "network ", "spoil ", "choose "};
    return text.find_first_not_of(" \t\r") == text.npos ||
           std::any_of(std::begin(commands), std::end(commands),
                       [&](auto command) { return text.starts_with(command); });
}

/// No and a line that says where, if one fails.
static bool Play(const std::vector<Line>& lines, school::Door& school)
{
    Driver driver(&school);
    for (const Line& line : lines)
        try {
            driver.Do(line._text);
        } catch (const std::exception& error) {
            std::fflush(stdout);
            const std::filesystem::path script = line._where.substr(0, line._where.find(':'));
            const std::string picture = "out/" + script.stem().string() + "_failed.png";
            Driver::SavePicture(picture);
            std::fprintf(stderr, "%s%s: %s (%s shows it)\n", line._where.c_str(), line._text.c_str(), error.what(),
                         picture.c_str());
            return false;
        }
    return driver.Errors() == 0;
}

static int Check()
{
    const std::vector<std::string> mistakes = CheckAllData();
    for (const std::string& mistake : mistakes)
        std::printf("%s\n", mistake.c_str());
    std::printf("%zu mistakes\n", mistakes.size());
    return !mistakes.empty();
}

int main(int count, char** words)
{
    std::vector<Line> lines, end;
    std::string begin = Scenes::All().empty() ? "" : "scene \"" + Scenes::All()[0] + "\"";
    std::string dataFolder;
    int width = 1024, height = 768;
    bool visible = false, ok = true, check = false;
    Random::Seed(1);

    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto is = [&](const char* option) { return word == option && i + 1 < count; };
        if (word == "--check")
            check = true;
        else if (word == "--window")
            visible = true;
        else if (is("--size"))
            ok = ok && std::sscanf(words[++i], "%dx%d", &width, &height) == 2;
        else if (is("--scene"))
            begin = "scene \"" + std::string(words[++i]) + "\"";
        else if (is("--show"))
            begin = "show \"" + std::string(words[++i]) + "\"";
        else if (is("--do"))
            lines.push_back({"", words[++i]});
        else if (is("--picture"))
            end.push_back({"", "picture \"" + std::string(words[++i]) + "\""});
        else if (is("--data"))
            dataFolder = words[++i];
        else if (is("--link"))
            Links::SetAtStart(words[++i]);
        else if (is("--seed"))
            Random::Seed(std::strtoull(words[++i], nullptr, 10));
        else if (word.starts_with("--"))
            ok = false;
        else {
            std::ifstream file(word);
            std::istream& script = word == "-" ? std::cin : file;
            ok = ok && script.good();
            int number = 0;
            for (std::string text; std::getline(script, text);)
                lines.push_back({word + ":" + std::to_string(++number) + ": ", text});
        }
    }
    if (!ok)
        return PrintHelp(), 2;
    if (check)
        return Check();
    OwnSchool school(dataFolder);
    if (!school.Open() || !MainLoop::Open(width, height, visible))
        return 1;
    const auto first =
        std::find_if_not(lines.begin(), lines.end(), [](const Line& line) { return Prepares(line._text); });
    if (first == lines.end() || !(first->_text.starts_with("scene ") || first->_text.starts_with("show ")))
        lines.insert(first, {"", begin});
    lines.insert(lines.end(), end.begin(), end.end());
    const bool good = Play(lines, school.Door());
    MainLoop::Close();
    school.Forget();
    std::fflush(nullptr);
    std::_Exit(!good); // closing the school's door would wait five seconds for idle connections
}
