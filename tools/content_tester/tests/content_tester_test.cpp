#include "backend/metadata/template_config.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/lists/drop_down.h"
#include "school/server/school.h"
#include "shell/boot/app_launcher.h"
#include "tests/real_names.h"
#include "tools/synchronising/media_validation.h"
#include "tools/synchronising/s3_buckets_utility.h"
#include "tools/synchronising/sync_report.h"
#include "tools/synchronising/template_sync.h"
#include "tools/tests/at_desk.h"
#include <filesystem>
#include <fmt/format.h>

using namespace CustomMenuItems;

namespace {

constexpr const char* VersionFile = "JSONs/TemplatesConfigV2.txt";

class Tester : public AtDesk {
protected:
    Tester()
    {
        SeedFolder = DataFolder() + "Seeds"; // or publishing would change the project's own files
        OpenRecords();
        Do("tap Bar/Close\ntap Start/ContentTester\nuntil ChooseFiles showing");
        News();
    }

    /// The report's lines since the last call, each followed by "|".
    std::string News()
    {
        std::string lines;
        for (; _told < SyncReport::Lines().size(); ++_told)
            lines += SyncReport::Lines()[_told] + "|";
        return lines;
    }
    static size_t Count(const std::string& text, std::string_view part)
    {
        size_t count = 0;
        for (size_t at = 0; (at = text.find(part, at)) != text.npos; at += part.size())
            ++count;
        return count;
    }
    static std::string Read(std::string_view path)
    {
        std::string text;
        return Files::Read(path, text) ? text : "";
    }
    static TemplateConfig Versions(const std::string& text)
    {
        TemplateConfig config;
        EXPECT_TRUE(FromJson(text, config));
        return config;
    }
    static void Magic(std::vector<std::string> names)
    {
        Do("tap ChooseFiles");
        if (!IsSeen("Files/Rest"))
            Do("tap Files/More");
        Do("wait 0.1\ntap Files/Rest/All/Box\ntap Files/Rest/All/Box");
        for (const std::string& name : names)
            Do(fmt::format("tap {}/Box", name));
        PublishChosen();
    }

    size_t _told = 0;
};

}

TEST_F(Tester, MagicPublishesTheChosenFilesInTheTablesOrder)
{
    const TemplateConfig before = Versions(Read(VersionFile));
    Files::Write(SeedPath("MCQ"), "{}");
    Files::Write(SeedPath("TemplatesConfigV2"), ToJson(before));
    ASSERT_TRUE(School().ChangeTemplates("MCQ", R"({"_id": "MCQ_NEW"})"));
    Magic({"MCQ", "DabIt"});
    EXPECT_EQ(News(), "Downloading templates|DabIt is downloaded .............|Upload complete for DabIt.txt|"
                      "Upload complete for DabIt.json|MCQ is downloaded .............|Upload complete for MCQ.txt|"
                      "Upload complete for MCQ.json|Upload complete for TemplatesConfigV2.txt|"
                      "Upload complete for TemplatesConfigV2.json|Config File Updated!|Upload Magic complete!|");
    for (const std::string& copy : {Read("JSONs/MCQ.txt"), Read(SeedPath("MCQ")), School().Published("MCQ")})
        EXPECT_EQ(Count(copy, "MCQ_NEW"), 2u);
    EXPECT_FALSE(Files::Exists(SeedPath("DabIt")));
    const TemplateConfig published = Versions(School().Published("TemplatesConfigV2"));
    EXPECT_EQ(before.GetUpgradeableContentTypes(published), (FileNames{"DabIt", "MCQ"}));
    EXPECT_TRUE(before.GetUpgradeableStandaloneFiles(published).empty());
    const TemplateConfig packed = Versions(Read(SeedPath("TemplatesConfigV2")));
    EXPECT_EQ(packed.GetUpgradeableContentTypes(published), FileNames{"DabIt"}) << "a new app has the newest MCQ";
    Files::Delete(SeedFolder);
}

/// A child's app doesn't start if the list of versions names a newer file that the storage doesn't have.
TEST_F(Tester, ANewStorageNamesNoVersionOfWhatItDoesNotHold)
{
    TemplateConfig own = Versions(Read(VersionFile));
    const TemplateConfig children = own;
    own._templatesJsonVersionMap["Sorting"] += 5;
    Files::Write(VersionFile, ToJson(own));
    Do("spoil JSONs/TemplatesConfigV2 Missing 1\nspoil upload-files Page 1\nspoil api/templates/CWG Missing 1");
    Magic({"DabIt", "MCQ", "CWG"});
    const TemplateConfig published = Versions(School().Published("TemplatesConfigV2"));
    EXPECT_EQ(children.GetUpgradeableContentTypes(published), FileNames{"MCQ"});
    EXPECT_TRUE(children.GetUpgradeableStandaloneFiles(published).empty());
}

TEST_F(Tester, VersionsCountOnFromWhatOthersHavePublishedMeanwhile)
{
    const TemplateConfig atStart = Versions(Read(VersionFile));
    TemplateConfig others = atStart;
    others._templatesJsonVersionMap["MCQ"] += 5;
    others._templatesJsonVersionMap["Dash"] += 5;
    ASSERT_TRUE(School().Publish("TemplatesConfigV2", ToJson(others)));

    Do("spoil JSONs/TemplatesConfigV2 Cut 1");
    Magic({"MCQ"});
    EXPECT_TRUE(News().ends_with("children get nothing new: try again|Upload Magic complete!|"));

    Do("spoil upload-files Page 4"); // MCQ.txt and .json, and the list of versions as .txt and .json
    Magic({"MCQ"});
    EXPECT_TRUE(News().ends_with("can't be uploaded, so children get nothing new: try again|Upload Magic complete!|"));

    Do("spoil api/templates/MCQ Page 1");
    Magic({"MCQ"});
    EXPECT_EQ(Versions(Read(VersionFile)).GetUpgradeableContentTypes(others).size(), 2u) << "the tool has old ones";

    Magic({"MCQ"});
    const TemplateConfig published = Versions(School().Published("TemplatesConfigV2"));
    EXPECT_EQ(others.GetUpgradeableContentTypes(published), FileNames{"MCQ"}) << "for an app that was up to date";
    EXPECT_EQ(Versions(Read(VersionFile)).GetUpgradeableContentTypes(published), FileNames{"Dash"}) << "for the tool";
}

TEST_F(Tester, NamesTheMistakesInWhatHasBeenPlayed)
{
    Pack("Broken", R"({ "Nothing": {} })");
    OpenRecords();
    Do("forgive\ntap Bar/Close\ntap Start/ContentTester\nuntil ChooseFiles showing");
    EXPECT_EQ(News(), "Broken: Broken: there is no component \"Nothing\"|");
}

TEST_F(Tester, AllFortyFilesOfTheSchoolPassTheCheck)
{
    Do("tap ChooseFiles\ntap Files/More\nwait 0.1\ntap Files/Rest/All/Box\ntap Files/Top/Go\ntap ChooseFiles\nwait "
       "0.1");
    Picture("tester-files");
    Do("tap Files/Top/Go");
    TypeInto("Bar/Id", "MCQ_1");
    Do("tap Bar/Play");
    for (int n = 0; n < 600 && SyncReport::Lines().back() != "Upload Magic complete!"; ++n)
        Do("wait 0.1");
    const std::string report = News();
    EXPECT_EQ(Count(report, "is downloaded"), 40u);
    EXPECT_EQ(Count(report, "Upload complete for"), 82u) << report;
    EXPECT_EQ(Count(report, "Magic in progress!"), 1u);
    EXPECT_EQ(Count(report, "Upload Magic complete!"), 1u);
}

TEST_F(Tester, NoFailureStopsARunOrSpoilsAFile)
{
    const std::string sound = Read("JSONs/Dash.txt");
    ASSERT_TRUE(School().ChangeTemplates("Dash", R"({"A": null, "B": {"_id": "B", "_learningType": [1]}, "C": {}})"));
    Do("spoil api/templates/CWG Nonsense 1\nspoil api/templates/Sorting Page 1\nspoil upload-files Page 1");
    Magic({"Dash", "CWG", "Sorting", "Reading"});
    std::string report = News();
    EXPECT_EQ(Count(report, "File  Dash contains some invalid data"), 2u) << report;
    EXPECT_EQ(Count(report, "File  CWG contains some invalid data"), 1u);
    EXPECT_EQ(Count(report, "|downloaded "), 1u);
    EXPECT_EQ(Count(report, "Upload failed for Reading.txt|Upload complete for Reading.json|"), 1u);
    EXPECT_EQ(Read("JSONs/Dash.txt"), sound);
    EXPECT_EQ(School().Published("Dash"), "");

    Files::Move(VersionFile, "aside");
    Magic({"Reading"});
    report = News();
    EXPECT_TRUE(report.ends_with("TemplatesConfigV2.txt|Upload Magic complete!|")) << report;
    Files::Move("aside", VersionFile);
}

TEST_F(Tester, RecordsThatTheSchoolHasLostStayUntilTheAuthorAgrees)
{
    constexpr const char* Copy = "JSONs/Sorting.txt";
    const std::string whole = Read(Copy);
    AppLauncher::instance()->Start(SaveJson("Sorting", "{}"));
    Do("wait 0.5");
    EXPECT_EQ(Read(Copy), whole);
    EXPECT_EQ(News(), "[ERROR] Sorting came without any record, and stays as it is|");

    TextMap<OpaqueJson> more;
    ASSERT_TRUE(FromJson(whole, more));
    more.Remove("$type");
    const size_t count = more.Count();
    for (size_t n = 0; n < count; ++n) {
        const OpaqueJson record = (more.begin() + ptrdiff_t(n))->_value;
        more["MORE" + std::to_string(n)] = record;
    }
    for (const bool agrees : {false, true}) {
        Files::Write(Copy, ToJson(more));
        Magic({"Sorting"});
        EXPECT_EQ(TextOf("ToolsQuitPopup/Popup/Panel/Message"),
                  fmt::format("Sorting: {} of {} records are gone from the school. Take them from the children, too?",
                              count, 2 * count));
        Picture("gone");
        Do(fmt::format("tap ToolsQuitPopup/Popup/Panel/{}\nwait 1.5", agrees ? "First" : "Second"));
        EXPECT_EQ(Count(Read(Copy), "\"MORE0\"") == 0, agrees);
        EXPECT_EQ(Count(News(), "Upload complete for Sorting"), agrees ? 2u : 0u);
    }
}

TEST_F(Tester, PlaysWhatIsListedOrTypedAndComesBack)
{
    TypeInto("Bar/Id", "nothing");
    Do("tap Bar/Play\nwait 1");
    EXPECT_EQ(News(), "unknown id nothing|");
    TypeInto("Bar/Id", "page41");
    Do("tap Bar/Play\nwait 1");
    EXPECT_EQ(Count(News(), "page41 is no content yet"), 1u);

    DropDown& types = *Seen("Bar/Type").Get<DropDown>();
    types.Set(int(std::ranges::find(types.Choices(), "MCQ", &Choice::_text) - types.Choices().begin()));
    Do("wait 0.1");
    Picture("tester");
    Do("tap Buttons/MCQ_1\nuntil ContentTesterUI gone\nuntil Back showing\nwait 3\ntap Back\nuntil ChooseFiles "
       "showing");
    Do("tap ClearCache\ntap Cache/Top/Go");
    EXPECT_EQ(Seen("Report/List/View/Items").ChildCount(), SyncReport::Lines().size());
    Do("tap Bar/Back\nuntil ContentEditor showing\nexpect ContentTesterUI gone");
}

/// A new page can only be played once its template's file names the page. The school changes this file when the tool
/// publishes the page, and the tool must then download the file again.
TEST_F(Tester, EachNewPageOfASessionPlaysAtTheFirstPress)
{
    for (const std::string id : {RealNames::TwoWords, RealNames::Plus, RealNames::Percent}) {
        ASSERT_TRUE(School().ChangeTemplates(
            "ProductionToolsData",
            fmt::format(R"({{"$type": "ProductionTools.MetaData.StaticPageData, App", "id": "{}"}})", id)));
        Magic({"ProductionToolsData"});
        Do("tap Report/Close");
        TypeInto("Bar/Id", "\u2068" + id + "\u2069"); // chat programs put these marks around what is copied from them
        Do("tap Bar/Play\nuntil ContentTesterUI gone\nuntil Back showing\nwait 2\ntap Back\nuntil ChooseFiles showing");
    }
    News();
    TypeInto("Bar/Id", "nothing");
    Do("tap Bar/Play\nwait 1");
    EXPECT_EQ(News(), "unknown id nothing|");
}

TEST_F(Tester, AScannedBookThatIsListedAsAStoryBookOpensInItsOwnReader)
{
    const std::string model = "Interactive3DBooksOCRData_1", file = "JSONs/Interactive3DBooksOCRData.txt";
    for (const std::string folder : {"/OCRToolData/books_pages/", "/OCRToolData/books_audios/"})
        for (const auto& page : std::filesystem::directory_iterator(School().BucketFolder() + folder))
            if (const std::string name = page.path().filename(); name.starts_with(model))
                Files::Write(School().UploadFolder() + "/bucket" + folder + "IB001" + name.substr(model.size()),
                             school::ReadFile(page.path()));
    std::string books = Read(file);
    for (size_t at; (at = books.find(model)) != books.npos;)
        books.replace(at, model.size(), "IB001");
    Files::Write(file, books);
    IMetadataService& metadata = Metadata();
    ContentMetadata& entry = *metadata.GetContentMetadata("InteractiveEbooks_8");
    entry._id = "IB001";

    TypeInto("Bar/Id", " ib001 ");
    Do("tap Bar/Play\nuntil Interactive3DBooksOCRData showing\nuntil Back showing\nwait 3");
    Do("tap Back\nuntil ChooseFiles showing");
    EXPECT_EQ(entry._contentType, ContentType::InteractiveEbooks);
}

TEST_F(Tester, ClearsTheCacheOfChosenFolders)
{
    Do("tap ClearCache\ntap Cache/Top/All/Box");
    EXPECT_EQ(S3BucketsUtility::SelectedCachePaths().size(), S3BucketsUtility::_s3Directories.size());
    Do("tap Cache/Top/All/Box\ntap Cache/Top/Go");
    EXPECT_EQ(News(), "[ERROR] no directory selected ...|");
    Do("tap Report/SaveToFile\nuntil OneButtonPopup showing\nwait 0.5\ntap Ok\nwait 0.5\ntap Report/Close\nexpect "
       "Report gone");
    Do("tap \"Bundles Android/Box\"\ntap Data/Box\ntap Environment\ntap Item#3\ntap Cache/Top/Go\nwait 0.5");
    EXPECT_EQ(News(), "Clearing cache on small-school ...... |/templates/JSONs/*|/bundles/Android/*|"
                      "[ClearCache] done successfully :::: |");
    Do("network off\ntap Cache/Top/Go\nwait 0.5");
    EXPECT_EQ(Count(News(), "[ClearCache] call failed due to the error :::"), 1u);
    Picture("tester-cache");

    const auto bare = [](std::string text) { return std::erase_if(text, ::isspace), text; };
    const HttpRequest clear = S3BucketsUtility::GetClearCacheRequest(),
                      copy = S3BucketsUtility::GetMigrateDataRequest();
    EXPECT_EQ(bare(clear._body), R"({"_destinationBucketName":"small-school","_paths":["/templates/JSONs/*",)"
                                 R"("/bundles/Android/*"],"_onlyClearCache":true,"_dryRun":false})");
    EXPECT_EQ(bare(copy._body),
              R"({"_sourceBucketName":"small-school","_destinationBucketName":"small-school-staging",)"
              R"("_paths":["templates/JSONs","bundles/Android"],"_clearCache":true,"_delete":false,"_dryRun":false})");
    EXPECT_EQ(clear._headers.size(), 1u);
    EXPECT_EQ(copy._headers.back()._name, "Authorization");
}

TEST_F(Tester, DevelopersFindMissingMediaAndRenewTheLists)
{
    Files::Write(SeedPath("Audibles"),
                 R"({"A": {"_audioUrl": "Qirelora-VO/WORDS-MP3/BLANK.mp3", "_imageUrl": "a/lost.png"},
                                           "B": {"_audioUrl": "b/lost.mp3"}})");
    Files::Write(SeedPath("AssessmentQuestion"), R"({"Q": {"_audioUrl": "q/asked.mp3"}})");
    Files::Write(SeedPath("Instructions"), R"({"I": {"fileName": "Qirelora-VO/WORDS-MP3/BLANK.mp3"}})");
    const int errors = ErrorCount();
    AppLauncher::instance()->Start(ValidateAll());
    Do("wait 1\nforgive");
    EXPECT_EQ(News(), "Missing image : lost.png|Missing audio : lost.mp3| ---- End of report ---- |");
    EXPECT_EQ(ErrorCount() - errors, 6) << "three files, and the three lists that name them";
    ValidateAudibles();
    ValidateAssessmentQuestions();
    ValidateInstructions();
    Do("wait 1\nforgive");
    EXPECT_EQ(News(), "Missing image : lost.png|Missing audio : lost.mp3|");
    EXPECT_EQ(ErrorCount() - errors, 12);

    Files::Write(SeedPath("TemplatesConfigV2"), Read(VersionFile));
    ResetTemplatesConfig();
    UpdateContentMetaData();
    Do("wait 1");
    EXPECT_EQ(Versions(Read(VersionFile))._templatesJsonVersionMap["MCQ"], 1);
    EXPECT_EQ(Count(News(), "Upload complete for TemplatesConfigV2"), 2u);
    EXPECT_EQ(Count(Read(School().UploadFolder() + "/bucket/templates/JSONs/ContentMetadata.json"), "\"MCQ_1\""), 1u);
}
