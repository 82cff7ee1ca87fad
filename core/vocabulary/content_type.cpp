#include "core/vocabulary/new_types.h"
#include <initializer_list>
#include <map>

using enum ContentType;

static bool IsOneOf(ContentType type, std::initializer_list<ContentType> types)
{
    for (ContentType each : types)
        if (each == type)
            return true;
    return false;
}

static std::map<ContentType, std::string_view>& Added()
{
    static std::map<ContentType, std::string_view> names;
    return names;
}

void AddType(ContentType type, std::string_view name) { Added()[type] = name; }

std::string_view NameOfType(ContentType type)
{
    std::string_view names = KindOf<ContentType>._name;
    for (const int64_t* value = KindOf<ContentType>._values; !names.empty(); ++value) {
        const size_t end = names.find(',');
        if (*value == int64_t(type))
            return names.substr(0, end);
        names.remove_prefix(end == names.npos ? names.size() : end + 2);
    }
    const auto added = Added().find(type);
    return added == Added().end() ? std::string_view() : added->second;
}

constexpr int FirstTemplate = 14, LastTemplate = 99;

bool PlaysInTemplateScene(ContentType type)
{
    return int(type) >= FirstTemplate && int(type) <= LastTemplate && type != MiniGames;
}

bool HasTemplateFile(ContentType type)
{
    return PlaysInTemplateScene(type) && !NameOfType(type).empty() && type != EnE && type != GRBook;
}

const std::vector<ContentType>& TypesWithTemplateFile()
{
    static const std::vector<ContentType> types = [] {
        std::vector<ContentType> found;
        for (int number = FirstTemplate; number <= LastTemplate; ++number)
            if (HasTemplateFile(ContentType(number)))
                found.push_back(ContentType(number));
        return found;
    }();
    return types;
}

bool IsVideo(ContentType type)
{
    return IsOneOf(type, {Video, Ebook_Video, Video_Interactive, InteractiveVideoTemplate});
}

bool NeedsBundle(ContentType type) { return !PlaysInTemplateScene(type) && !IsVideo(type) && type != Lesson; }

bool IsLesson(ContentType type) { return type == Lesson; }

bool IsGuidedReading(ContentType type) { return type == GRBook; }

bool IsWorksheet(ContentType type) { return type == Worksheet; }

bool isContentTypeVideo(ContentType type) { return IsOneOf(type, {Video, Ebook_Video, Video_Interactive}); }

bool isContentTypeBook(ContentType type) { return IsOneOf(type, {Ebook, PhonicBook, Ebook_Interactive}); }

bool isContentTypePractice(ContentType type)
{
    return IsOneOf(type, {Qirelora,
                          Common_Game_Template,
                          Practise_Letter,
                          Practise_Word,
                          Common_Practise,
                          Qirelora_Practise,
                          DabIt,
                          MasFem,
                          Dash,
                          PronounSelection,
                          LetterSelection,
                          DabitStartWith,
                          DashShortSound,
                          MemoryPun,
                          MemoryOpposite,
                          ShapeEndLetter,
                          AdjectiveDab,
                          ComposeWords,
                          AnalyzeWords,
                          Emphasis,
                          DropInBox,
                          CWG,
                          Sorting,
                          CWDRAG,
                          MatchingOptions,
                          TaskheelTemplate,
                          ScanPhoto,
                          WritingSentence,
                          ListeningTemplate,
                          TracingTemplate,
                          StaticTemplate,
                          SpeakingTemplate,
                          InteractiveEbooks});
}

bool isContentTypeLesson(ContentType type) { return type == Lesson; }
