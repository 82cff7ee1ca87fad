#include "backend/metadata/metadata_files.h"
#include "backend/services/service_factory.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/ocr_book.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/questions_inputs.h"
#include "content/inputs/reading_books_inputs.h"
#include "content/inputs/template_downloadables.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/storage/files.h"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <simdjson.h>

namespace dom = simdjson::dom;
using enum ContentType;

namespace {

struct Known {
    ContentType _type;
    const Kind* _record;
    std::string (*_faultOf)(std::string_view record, std::string& again);
};

/// Reads a record, and returns what is wrong with it, or an empty text. Also writes the record as JSON into `again`, so
/// that the test can compare this text with the file.
template <class T>
std::string FaultOf(std::string_view record, std::string& again)
{
    T input;
    std::string error;
    if (!ReadJson(KindOf<T>, &input, record, &error))
        return error;
    WriteJson(KindOf<T>, &input, {}, again);
    if constexpr (requires { input.Fault(); })
        return input.Fault();
    return {};
}

template <class T>
constexpr Known Reads(ContentType type)
{
    return {type, &KindOf<T>, &FaultOf<T>};
}

const Known Inputs[] = {
    Reads<DabitTemplate>(DabIt),
    Reads<MasFemInput>(MasFem),
    Reads<DashInput>(Dash),
    Reads<SelectPronounInputs>(PronounSelection),
    Reads<FindLetterInputs>(LetterSelection),
    Reads<DabitTemplate>(DabitStartWith),
    Reads<DashInput>(DashShortSound),
    Reads<PhonicBookData>(PhonicBook),
    Reads<MemoryGameInput>(MemoryPun),
    Reads<MemoryGameInput>(MemoryOpposite),
    Reads<LetterShapesInput>(ShapeEndLetter),
    Reads<AdjectiveDabInput>(AdjectiveDab),
    Reads<ComposeTemplateInput>(ComposeWords),
    Reads<AnalyseWordsInput>(AnalyzeWords),
    Reads<PBookWordsInput>(PBookWords),
    Reads<PBookQuestionsInput>(PBookQuestions),
    Reads<EmphasisInput>(Emphasis),
    Reads<DropInBoxInput>(DropInBox),
    Reads<AssessmentInput>(Assessment),
    Reads<BaseTemplate>(Lesson),
    Reads<MCQInput>(MCQ),
    Reads<ComposeWordsGridInput>(CWG),
    Reads<SortingTemplateInput>(Sorting),
    Reads<ComposeWordsDragInput>(CWDRAG),
    Reads<MatchingOptionsInput>(MatchingOptions),
    Reads<ReadingTemplateInput>(Reading),
    Reads<TaskheelTemplateInput>(TaskheelTemplate),
    Reads<ScanPhotoInput>(ScanPhoto),
    Reads<WritingSentenceInput>(WritingSentence),
    Reads<ListeningTemplateInput>(ListeningTemplate),
    Reads<TracingTemplateInput>(TracingTemplate),
    Reads<WordsGameInput>(WordsGames),
    Reads<PictureOrderingInput>(PictureOrdering),
    Reads<InteractiveVideoInput>(InteractiveVideoTemplate),
    Reads<StaticTemplateInput>(StaticTemplate),
    Reads<SpeakingTemplateInput>(SpeakingTemplate),
    Reads<InteractiveEbooksInput>(InteractiveEbooks),
    Reads<StaticToolTemplateInput>(StaticToolTemplate),
    Reads<Interactive3DBooksOCRDataInput>(Interactive3DBooksOCRData),
};

/// Everything that the file says must still be there after it was read and written.
void ExpectKept(const dom::element& file, const dom::element& kept, const std::string& at)
{
    if (file.is_object()) {
        for (const auto [name, value] : dom::object(file)) {
            dom::element same;
            const std::string path = at + "." + std::string(name);
            if (kept[name].get(same))
                ADD_FAILURE() << path << " isn't read";
            else
                ExpectKept(value, same, path);
        }
    } else if (file.is_array()) {
        const dom::array items(file), others(kept);
        ASSERT_EQ(items.size(), others.size()) << at;
        for (size_t i = 0; i < items.size(); ++i)
            ExpectKept(items.at(i).value(), others.at(i).value(), at + "[" + std::to_string(i) + "]");
    } else if (file.is_number()) {
        EXPECT_FLOAT_EQ(double(file), double(kept)) << at;
    } else {
        EXPECT_EQ(simdjson::minify(file), simdjson::minify(kept)) << at;
    }
}

class InputsTest : public testing::Test {
protected:
    InputsTest()
    {
        SetDataFolder(_folder);
        StorageAddresses::BucketUrl = "https://school.test/";
        MetadataFiles::CopyMissing();
    }
    ~InputsTest() override
    {
        ServiceFactory::Reset();
        Files::Delete(_folder);
    }
    const std::string _folder = testing::TempDir() + "inputs";
};

}

TEST_F(InputsTest, EveryFileHoldsWhatItsActivityReads)
{
    ASSERT_EQ(std::size(Inputs), TypesWithTemplateFile().size());
    for (const Known& known : Inputs) {
        const std::string name(NameOfType(known._type));
        SCOPED_TRACE(name);
        const TemplateInputs::Make make = TemplateInputs::MakerOf(known._type);
        ASSERT_TRUE(make);
        EXPECT_EQ(&std::unique_ptr<TemplateInputs>(make())->_record, known._record) << "downloads are checked as this";
        dom::parser fileParser, keptParser;
        const dom::object file = fileParser.parse(MetadataFiles::ReadCopy(name));
        EXPECT_GT(file.size(), 0u);
        for (const auto [id, value] : file) {
            std::string again;
            EXPECT_EQ(known._faultOf(simdjson::minify(value), again), "") << id;
            const dom::element kept = keptParser.parse(again);
            ExpectKept(value, kept, std::string(id));
            EXPECT_EQ(std::string_view(kept["_id"]), id);
        }
    }
}

TEST_F(InputsTest, LetterShapesTellWhatTheyNeed)
{
    std::vector<std::string> audios, pictures;
    GetTemplateDownloadbles("Dash_1", Dash, audios, pictures);
    EXPECT_TRUE(audios.empty());
    GetTemplateDownloadbles("ShapeEndLetter_1", ShapeEndLetter, audios, pictures);
    EXPECT_FALSE(pictures.empty());
    EXPECT_GT(audios.size(), pictures.size()) << "the letters are spoken, too";
}

/// Writes a file that contains only this record, and returns what PlayableInput() makes of it. ServiceFactory::Reset()
/// makes the app forget the previous file.
template <class T>
static const T* InputFrom(ContentType type, const std::string& record)
{
    ServiceFactory::Reset();
    MetadataFiles::Write(NameOfType(type), R"({"one": )" + record + "}");
    return PlayableInput<T>(ContentMetadata("one", type, ""));
}

TEST_F(InputsTest, AnInputThatNoChildCouldPlayIsNotGivenOut)
{
    const std::string rabbit = "LTRS0401"; // any word will do
    const auto dash = [&](int from, int to) {
        return fmt::format(
            R"({{"_inputs": [{{"_questionText": "{}", "_wrong": ["x", "y", "z"], "_index": {{"_val0": {}, "_val1": {}}}}}]}})",
            rabbit, from, to);
    };
    EXPECT_TRUE(InputFrom<DashInput>(Dash, dash(0, 0)));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, dash(0, 99)));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, dash(-1, 0)));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, dash(1, 0)));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, R"({"_inputs": []})"));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, R"({"_inputs": [{"_questionText": "ab", "_wrong": ["", ""]}]})"));
    EXPECT_FALSE(InputFrom<DashInput>(Dash, R"({"_inputs": [{"_index": "first"}]})"));

    EXPECT_FALSE(InputFrom<SelectPronounInputs>(
        PronounSelection, R"({"option1Key": "a", "option2Key": "b", "_inputs": [{"_correctOption": "c"}]})"));
    EXPECT_FALSE(InputFrom<MatchingOptionsInput>(MatchingOptions, R"({"_matchingInputs": [{"a": 0}]})"));
    EXPECT_FALSE(InputFrom<InteractiveVideoInput>(
        InteractiveVideoTemplate,
        R"({"_iconText": ["0"], "_contentIds": ["MCQ_1"], "_positions": [1], "_triggerTime": []})"));

    const auto marks = [&](std::string_view tile) {
        return fmt::format(R"({{"_taskheelPages": [{{"_questionStatement": "{}", "_options": ["{}"],
            "_placeHolderForTaskheel": ["fatha"], "_positionForTaskheel": [0]}}]}})",
                           rabbit, tile);
    };
    EXPECT_TRUE(InputFrom<TaskheelTemplateInput>(TaskheelTemplate, marks("fatha")));
    EXPECT_FALSE(InputFrom<TaskheelTemplateInput>(TaskheelTemplate, marks("damma")));

    // There is nothing to play.
    EXPECT_FALSE(InputFrom<MCQInput>(MCQ, "{}"));
    EXPECT_FALSE(InputFrom<PictureOrderingInput>(PictureOrdering, "{}"));
    EXPECT_FALSE(InputFrom<SortingTemplateInput>(Sorting, R"({"_sortingInputItems": [{}]})"));
    EXPECT_FALSE(InputFrom<MatchingOptionsInput>(MatchingOptions, "{}"));
    EXPECT_FALSE(InputFrom<ListeningTemplateInput>(ListeningTemplate, "{}"));

    // Tracing ends at once without pages, and skips a stroke without points.
    EXPECT_TRUE(InputFrom<TracingTemplateInput>(TracingTemplate, "{}"));
    EXPECT_TRUE(InputFrom<TracingTemplateInput>(TracingTemplate, R"({"_tracingPages": [{"_groupOfPaths": [[]]}]})"));
}

TEST_F(InputsTest, ValuesThatFilesLeaveOutHaveDefaults)
{
    const auto* book = InputFrom<Interactive3DBooksOCRDataInput>(Interactive3DBooksOCRData, R"({"pages": [{}]})");
    ASSERT_TRUE(book);
    EXPECT_EQ(book->_ebookMinimumTime, 45);
    EXPECT_TRUE(book->_bookPagesPath.ends_with("/OCRToolData/books_pages")) << book->_bookPagesPath;

    const auto* phonic = InputFrom<PhonicBookData>(
        PhonicBook, R"({"_phonicBookPages": [{"_phonicBookTexts": [{"_textPosition": {"_anchorType": 12}}]}]})");
    ASSERT_TRUE(phonic);
    const PhonicBookPage& page = phonic->_phonicBookPages[0];
    EXPECT_EQ(page.ImageUrl(), "https://school.test/Content_Thumbnails/Books/Ebook_01.jpg");
    EXPECT_EQ(page._phonicBookTexts[0]._textPosition.Anchors(), (Point{0.5f, 0.5f}));

    const auto* matching =
        InputFrom<MatchingOptionsInput>(MatchingOptions, R"({"_matchingInputs": [{"b": 0, "a": 1}]})");
    ASSERT_TRUE(matching);
    EXPECT_EQ(matching->_matchingInputs[0].begin()->_key, "b"); // the order of the file is kept
}
