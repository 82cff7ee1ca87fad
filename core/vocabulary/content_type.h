#pragma once
#include "engine/scene/describe.h"

/// Every kind of content, with its number in the school's answers. Most kinds are templates. Each template has two
/// files with its name: its packed object, and the list of what teachers have entered for it.
enum class ContentType : int32_t {
    Qirelora = 1,
    Video = 2,
    Ebook = 3,
    Common_Game_Template = 4,
    Practise_Letter = 5,
    Practise_Word = 6,
    Daily = 7,
    Common_Practise = 8,
    Qirelora_Practise = 9,
    Worksheet = 10,
    Ebook_Video = 11,
    Ebook_Interactive = 12,
    Video_Interactive = 13,
    DabIt = 14,
    MasFem = 15,
    Dash = 16,
    PronounSelection = 18,
    LetterSelection = 19,
    DabitStartWith = 20,
    DashShortSound = 21,
    PhonicBook = 22,
    MemoryPun = 23,
    MemoryOpposite = 24,
    ShapeEndLetter = 25,
    AdjectiveDab = 26,
    ComposeWords = 27,
    AnalyzeWords = 28,
    PBookWords = 29,
    PBookQuestions = 30,
    Emphasis = 31,
    DropInBox = 32,
    Assessment = 33,
    Lesson = 34,
    MCQ = 35,
    CWG = 36,
    Sorting = 37,
    CWDRAG = 38,
    MatchingOptions = 39,
    Reading = 40,
    TaskheelTemplate = 41,
    ScanPhoto = 42,
    WritingSentence = 43,
    ListeningTemplate = 44,
    TracingTemplate = 45,
    WordsGames = 46,
    PictureOrdering = 47,
    InteractiveVideoTemplate = 48,
    StaticTemplate = 49,
    SpeakingTemplate = 50,
    EnE = 51,
    InteractiveEbooks = 52,
    StaticToolTemplate = 53,
    GRBook = 54,
    MiniGames = 55,
    Interactive3DBooksOCRData = 57
};
DESCRIBE_ENUM(ContentType, Qirelora, Video, Ebook, Common_Game_Template, Practise_Letter, Practise_Word, Daily,
              Common_Practise, Qirelora_Practise, Worksheet, Ebook_Video, Ebook_Interactive, Video_Interactive, DabIt,
              MasFem, Dash, PronounSelection, LetterSelection, DabitStartWith, DashShortSound, PhonicBook, MemoryPun,
              MemoryOpposite, ShapeEndLetter, AdjectiveDab, ComposeWords, AnalyzeWords, PBookWords, PBookQuestions,
              Emphasis, DropInBox, Assessment, Lesson, MCQ, CWG, Sorting, CWDRAG, MatchingOptions, Reading,
              TaskheelTemplate, ScanPhoto, WritingSentence, ListeningTemplate, TracingTemplate, WordsGames,
              PictureOrdering, InteractiveVideoTemplate, StaticTemplate, SpeakingTemplate, EnE, InteractiveEbooks,
              StaticToolTemplate, GRBook, MiniGames, Interactive3DBooksOCRData)

/// Returns a name such as "TracingTemplate", or an empty one for an unknown number.
std::string_view NameOfType(ContentType type);

/// All types for which HasTemplateFile is true, in the order of their numbers.
const std::vector<ContentType>& TypesWithTemplateFile();

bool HasTemplateFile(ContentType type);      // true if a file holds what teachers have entered for this type
bool PlaysInTemplateScene(ContentType type); // true for the same types, and also for EnE and GRBook
bool NeedsBundle(ContentType type);          // a resource bundle is downloaded before it can be played
bool IsVideo(ContentType type);
bool IsLesson(ContentType type);
bool IsGuidedReading(ContentType type);
bool IsWorksheet(ContentType type);

/// These choose the look of a card in the home lists. At most one of them is true.
bool isContentTypeVideo(ContentType type);
bool isContentTypeBook(ContentType type);
bool isContentTypePractice(ContentType type);
bool isContentTypeLesson(ContentType type);
