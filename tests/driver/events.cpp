#include "events.h"
#include "core/extensions/strings.h"
#include "engine/storage/text_map.h"
#include "sample_play.h"
#include "school/server/school.h"
#include "share.h"
#include "words.h"
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

namespace {

using Texts = std::vector<std::string>;

constexpr const char* Tables = "tests/events/";
constexpr const char* Results = "out/events/";

std::string Trimmed(const std::string& text)
{
    const size_t first = text.find_first_not_of(' ');
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

Texts Split(const std::string& text, char at)
{
    Texts parts;
    std::istringstream from(text);
    for (std::string part; std::getline(from, part, at);)
        parts.push_back(Trimmed(part));
    return parts;
}

/// The table's lines, divided into columns. A column that is left out is empty.
std::vector<Texts> ReadTable(const std::string& name)
{
    std::vector<Texts> rows;
    std::ifstream file(Tables + name);
    for (std::string line; std::getline(file, line);)
        if (!line.empty() && line[0] != '#') {
            rows.push_back(Split(line, '|'));
            rows.back().resize(4);
        }
    return rows;
}

struct Spot {
    std::string _name, _child;
    Texts _way, _done;
    // Several places can come from the same line of places.txt. _sisters is how many there are, and _number counts them
    // from 0.
    size_t _number = 0, _sisters = 1;
};

/// For each placeholder in places.txt, such as {game}, the ids of the contents that take its place: all games, or the
/// first sample of each kind.
TextMap<Texts> Samples(const school::School& school)
{
    using enum ContentType;
    constexpr ContentType WithOwnLines[] = {Lesson,     GRBook,         MiniGames,          Assessment,
                                            WordsGames, StaticTemplate, StaticToolTemplate, Video};
    TextMap<Texts> samples;
    std::set<ContentType> met;
    for (const ContentMetadata& content : school.Contents()) {
        const ContentType type = content._contentType;
        if (type == ContentType::MiniGames)
            samples["{game}"].push_back(content._id);
        if (!SamplePlay::CanBePlayed(content) || std::ranges::count(WithOwnLines, type) || !met.insert(type).second)
            continue;
        samples["{kind}"].push_back(content._id);
        if (PlaysInTemplateScene(type) || type == ContentType::Common_Game_Template)
            samples["{exercise}"].push_back(content._id);
    }
    return samples;
}

/// Reads places.txt. A line with a placeholder, such as {game}, stands for several places: one for each content that
/// Samples() returns for this placeholder.
std::vector<Spot> Places(const school::School& school)
{
    const TextMap<Texts> samples = Samples(school);
    std::vector<Spot> places;
    for (const Texts& row : ReadTable("places.txt")) {
        std::string blank = "{none}";
        Texts contents{""};
        for (const auto& [name, ids] : samples)
            if (row[0].find(name) != std::string::npos)
                blank = name, contents = ids;
        for (const std::string& content : contents) {
            const auto filled = [&](const std::string& text) {
                return Replaced(Replaced(text, blank, content), "{child}", row[1]);
            };
            places.push_back({filled(row[0]), row[1], Split(filled(row[2]), ';'), Split(filled(row[3]), ';'),
                              size_t(&content - contents.data()), contents.size()});
        }
    }
    return places;
}

struct Pair {
    const Spot* _place;
    Texts _event; // a line of events.txt, divided into columns
    std::string Name() const { return _event[0] + " at " + _place->_name; }
};

bool Fits(std::string_view name, std::string_view pattern)
{
    if (pattern.empty() || name.empty())
        return name.empty() && pattern.find_first_not_of('*') == pattern.npos;
    if (pattern[0] == '*')
        return Fits(name, pattern.substr(1)) || Fits(name.substr(1), pattern);
    return name[0] == pattern[0] && Fits(name.substr(1), pattern.substr(1));
}

// ---- one event at one place ----

std::string ScriptOf(const Pair& pair)
{
    std::string script = "# " + pair.Name() + "\n";
    const auto add = [&](const Texts& commands) {
        for (const std::string& command : commands)
            script += command + "\n";
    };
    const std::string& child = pair._place->_child;
    add(pair._place->_way);
    add(Split(Replaced(pair._event[2], "{child}", child == "-" ? "MARYAM000001" : child), ';'));
    script += "home " + (pair._event[1].empty() ? child : pair._event[1]) + "\nrecord";
    for (const std::string& done : pair._place->_done)
        script += " \"" + done + "\"";
    // After "forgive", errors in the log don't make the script fail. FaultIn() reads the log later, and ignores the
    // errors that the event explains.
    return script + "\nforgive\n";
}

/// Returns what went wrong, or nothing. `explained`: errors with one of these words are no faults.
std::string FaultIn(const std::string& log, const std::string& script, const Texts& explained, bool hasEnded)
{
    std::ifstream lines(log);
    std::string fault;
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with(script + ":"))
            return line.substr(script.size() + 1);
        const auto explains = [&](const std::string& word) { return line.find(word) != line.npos; };
        if (fault.empty() && line.starts_with("error: ") && std::ranges::none_of(explained, explains))
            fault = line;
    }
    return fault.empty() && !hasEnded ? "the app has crashed, or doesn't go on" : fault;
}

std::string Try(const Pair& pair, const std::string& size)
{
    std::string name = Results + pair.Name();
    std::ranges::replace_if(name, [](char c) { return !isalnum(uint8_t(c)) && c != '/'; }, '_');
    const std::string script = name + ".txt", log = name + ".log";
    std::ofstream(script) << ScriptOf(pair);
    const std::string program = std::filesystem::proximate("/proc/self/exe");
    const int result =
        std::system(fmt::format("timeout -k 5 200 './{}' {} --size {} > {} 2>&1", program, script, size, log).c_str());
    return FaultIn(log, script, Split(pair._event[3], ';'), result == 0);
}

}

bool Events::Run(const school::School& school, const std::string& which, const std::string& size)
{
    const std::vector<Spot> places = Places(school);
    const std::vector<Texts> events = ReadTable("events.txt"), open = ReadTable("open.txt");
    const Share share(which);
    std::filesystem::create_directories(Results);
    int number = 0, tried = 0, faults = 0;
    for (const Spot& place : places)
        for (size_t i = 0; i < events.size(); ++i) {
            const Pair pair{&place, events[i]};
            const bool isOpen = std::ranges::any_of(open, [&](const Texts& row) { return Fits(pair.Name(), row[0]); });
            // A share of all tests, such as "3/8", leaves out repetitions: if a line of places.txt stands for several
            // places, each event is tried at only one of them.
            const bool isDealt = share && i % place._sisters == place._number && share.Has(number++);
            if (share ? !isDealt || isOpen : !Fits(pair.Name(), which))
                continue;
            const std::string fault = Try(pair, size);
            fmt::print("{}{}: {}\n", pair.Name(), isOpen ? " (known fault)" : "",
                       fault.empty() ? "good" : "WRONG, " + fault);
            std::fflush(stdout);
            ++tried;
            faults += !fault.empty();
        }
    if (!tried)
        fmt::print("there is no \"{}\"; write an event and a place, as in \"killed at home\". {} lists them all\n",
                   which, Tables);
    else
        fmt::print("{} of {} are good; {} has their logs\n", tried - faults, tried, Results);
    return tried && !faults;
}
