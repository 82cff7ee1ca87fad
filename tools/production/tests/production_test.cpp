#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "core/arabic/rtl_text.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/draw/texture.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "school/server/files.h"
#include "school/server/school.h"
#include "shell/screens/ui_manager.h"
#include "tests/real_names.h"
#include "tools/production/pt_dashboard.h"
#include "tools/production/tools_store.h"
#include "tools/production/unsaved_work.h"
#include "tools/synchronising/sync_report.h"
#include "tools/synchronising/template_sync.h"
#include "tools/tests/at_desk.h"
#include <algorithm>
#include <array>
#include <filesystem>
#include <fmt/format.h>
#include <regex>

namespace {
constexpr const char* Store = "JSONs/ProductionToolsData.txt";
constexpr const char* Unsaved = "JSONs/ProductionToolsData.unsaved-1.txt";
const std::string Tale = RealNames::TwoWords, Number = RealNames::ArabicDigit, Numbered = RealNames::InBrackets,
                  Sum = RealNames::Plus, Things = RealNames::Ampersand, Riddle = RealNames::Question;

std::string Contents(std::string_view path)
{
    std::string text;
    return Files::Read(path, text) ? text : "";
}

bool Has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

class Production : public AtDesk {
protected:
    void SetUp() override
    {
        OpenRecords();
        _seed = Contents(Store);
    }
    void TearDown() override
    {
        Files::Write(Store, _seed);
        Files::Delete("JSONs/ProductionToolsData.unposted.txt");
        // Another test may create a record with the same id.
        std::filesystem::remove_all(School().UploadFolder() + "/../templates");
        Metadata().RefreshToolsData();
        AtDesk::TearDown();
    }

    static void Save() { Do("tap Back\nwait 0.4\ntap ToolsQuitPopup/Popup/Panel/First\nwait 0.6"); }
    static std::string Outcome() { return TextOf("OneButtonPopup/Popup/Panel/Title"); }
    static std::string Question() { return TextOf("ToolsQuitPopup/Popup/Panel/Message"); }
    static void Answer(std::string_view button)
    {
        Do(fmt::format("tap ToolsQuitPopup/Popup/Panel/{}\nwait 0.7", button));
    }
    static void SomebodyElseSaves(std::string_view id)
    {
        ASSERT_TRUE(School().ChangeTemplates(
            "ProductionToolsData",
            fmt::format(
                R"({{"$type": "ProductionTools.MetaData.StaticPageData", "id": "{}", "pageLengthInInches": 7}})", id)));
    }
    static void Publish()
    {
        CustomMenuItems::SeedFolder = DataFolder() + "Seeds";
        Do("scene ContentTester\nuntil ChooseFiles showing\ntap ChooseFiles\ntap ProductionToolsData/Box");
        PublishChosen();
    }
    static std::string AtSchool() { return School().Templates("ProductionToolsData"); }

    std::string _seed;
};
}

TEST_F(Production, ListsTheIdsOfOneToolAtATime)
{
    OpenRecords(0);
    EXPECT_TRUE(IsSeen("Buttons/PAGE40"));
    EXPECT_FALSE(IsSeen("Buttons/BOOK3"));
    Picture("records");
    Do("tap ToolType\nwait 0.3\ntap Item#2\nwait 0.3");
    EXPECT_TRUE(IsSeen("Buttons/BOOK3"));
    EXPECT_FALSE(IsSeen("Buttons/PAGE40"));
    Do("tap Close\nexpect ContentTester showing");
    Picture("start");
}

TEST_F(Production, TheDashboardLeadsFromScreenToScreen)
{
    OpenRecords();
    Do("scene PTDashboard\ntap AddEditBook\ntap PDF\nexpect Portrait showing");
    UIManager::LoadUI<PTAddPopup>();
    Do("wait 0.1\nexpect Words showing");
}

/// Children only see a document if an exercise's instruction names it. So the message after saving a document differs
/// from the message after saving a page.
TEST_F(Production, TheNewestRecordStandsFirstAndOnlyAPageIsPromisedToTheChildren)
{
    for (const auto& [type, promise] : {std::pair{0, "Children get it"}, {2, "whose instruction names it"}}) {
        NewRecord(type, type ? "STATIC_NEW" : "PAGE_NEW");
        Do("tap AddImage");
        Save();
        EXPECT_TRUE(Has(TextOf("OneButtonPopup/Popup/Panel/Message"), promise));
        Picture(type ? "document-saved" : "page-saved");
        Do("tap OneButtonPopup/Popup/Panel/Ok\nwait 0.6");
        EXPECT_EQ(Seen("Items/Buttons").Child(0).NameText(), type ? "STATIC_NEW" : "PAGE_NEW");
    }
}

TEST_F(Production, ANewRecordIsStoredAndPostedWithoutAQuestion)
{
    NewRecord(0, "  fresh ");
    Do("tap AddImage");
    Save();
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_TRUE(IsSeen("Buttons/FRESH"));
    EXPECT_TRUE(Has(AtSchool(), "\"FRESH\""));
    const std::string stored = Contents(Store);
    EXPECT_TRUE(Has(stored, R"("FRESH":{"$type":"ProductionTools.MetaData.StaticPageData, App","id":"FRESH")"));
    EXPECT_TRUE(Has(stored, R"("_id":"FRESH")"));
    EXPECT_TRUE(Has(stored, R"(ImagesLibrary/)"));
    EXPECT_TRUE(Has(stored, "ProductionTools.MetaData.IEbookPaper, App"));
    EXPECT_FALSE(Has(stored, "\n"));
    EXPECT_TRUE(ToolsStore::IsReadable());
}

TEST_F(Production, APageOfAnyNameReachesTheSchoolAndIsCorrectedTheNextDay)
{
    for (const char* name : RealNames::All) {
        NewRecord(0, name);
        Do("tap AddTable");
        Save();
        EXPECT_EQ(Outcome(), "Success") << name;
        OpenRecord(0, name);
        Do("tap AddImage");
        Save();
        Answer("First");
        EXPECT_EQ(Outcome(), "Success") << name;
    }
    EXPECT_EQ(ToolsStore::UnpostedIds(), std::vector<std::string>());
}

TEST_F(Production, APageIsCalledWhatEverybodyReads)
{
    OpenRecords();
    TypeInto("Id", "page40");
    Do(fmt::format("tap Duplicate\nwait 0.1\ntype \"{}\"\ntap Apply\nwait 0.1", RealNames::Pasted));
    EXPECT_EQ(TextOf("RecordId"), RealNames::TwoWords);
    NewRecord(0, RealNames::Pasted);
    EXPECT_EQ(TextOf("RecordId"), RealNames::TwoWords);
}

/// Older tools left invisible characters in an id that was pasted.
TEST_F(Production, AnOlderPageIsCorrectedByTheNameThatEverybodyReads)
{
    StaticPageData older;
    older.id = RealNames::Pasted;
    ASSERT_TRUE(ToolsStore::Put(older));
    NewRecord(0, RealNames::TwoWords);
    Do("expect OneButtonPopup showing\nexpect Menu gone");
    OpenRecord(0, RealNames::TwoWords);
    EXPECT_EQ(TextOf("RecordId"), RealNames::Pasted);
}

/// Ids are escaped on their way to the school, so one page's escaped id can be another page's name.
TEST_F(Production, APageIsTakenThoughAnotherOneHasItsNameEscaped)
{
    for (const char* name : {"A%20B", "A B", "C D", "C%20D"}) {
        NewRecord(0, name);
        Do("tap AddTable");
        Save();
        EXPECT_EQ(Outcome(), "Success") << name;
    }
    EXPECT_EQ(ToolsStore::UnpostedIds(), std::vector<std::string>());
}

TEST_F(Production, NothingIsWrittenBeforeTheAuthorAgreesToOverwrite)
{
    const std::string posted = AtSchool();
    for (const bool agrees : {false, true}) {
        OpenRecord(0, "page41 ");
        Do("tap AddTable");
        Save();
        EXPECT_EQ(Question(), "PAGE41: ID already exists! Overwrite it?");
        Picture("overwrite");
        EXPECT_TRUE(Contents(Store) == _seed);
        Answer(agrees ? "First" : "Second");
        EXPECT_EQ(Contents(Store) != _seed, agrees);
        EXPECT_EQ(AtSchool() != posted, agrees);
        EXPECT_EQ(IsSeen("Sheet/Page/Elements/Table"), !agrees) << "an author who doesn't agree is back at work";
    }
}

/// The id is also the name on the child's shelf.
TEST_F(Production, AnArabicIdIsReadable)
{
    for (const auto& [type, id, title] : {std::tuple{0, "صفحة", "RecordId"}, {1, "حكاية", "Bar/Title"}}) {
        NewRecord(type, id);
        EXPECT_TRUE(Seen(title).Get<RtlText>());
        Do(type ? "tap AddPage" : "tap AddText");
        Save();
        EXPECT_TRUE(Seen(fmt::format("Buttons/{}/Label", id)).Get<RtlText>());
        EXPECT_TRUE(Seen("Id/View/Text").Get<RtlText>());
    }
}

TEST_F(Production, ADuplicateKeepsItsIdAsTypedAndLeavesItsSourceAlone)
{
    const std::string twin = RealNames::Apostrophe;
    for (const bool saves : {false, true}) {
        TypeInto("Id", "page40");
        Do(fmt::format("tap Duplicate\nwait 0.1\ntype \"{0}\"\ntap Apply\nexpect RecordId text \"{0}\"", twin));
        if (saves)
            Save();
        else
            Do("tap Back\nwait 0.4\ntap Second\nwait 0.4");
        EXPECT_EQ(IsSeen("Buttons/" + twin), saves);
        EXPECT_EQ(TextOf("Buttons/PAGE40"), "PAGE40");
    }
    OpenRecord(0, " " + twin);
    Do("expect Elements/Text showing");
}

TEST_F(Production, UnknownAndEmptyIdsOpenNothing)
{
    TypeInto("Id", "  ");
    Do("tap New\ntap Open\ntap Duplicate");
    TypeInto("Id", "NOBODY");
    Do("tap Open\ntap Duplicate\nexpect Menu gone\nexpect InputFieldPopup gone");
    TypeInto("Id", "page41");
    Do("key Enter\nwait 0.1\nexpect RecordId text PAGE41");
}

TEST_F(Production, WithoutNetworkAndStoreTheWorkIsStillSaved)
{
    NewRecord(2, Riddle);
    Files::Delete(Store);
    Do("tap AddTable\nnetwork off");
    Save();
    EXPECT_EQ(Outcome(), "Error");
    EXPECT_TRUE(IsSeen("Buttons/" + Riddle));
    EXPECT_TRUE(Has(Contents(Store), Riddle));
    EXPECT_FALSE(Has(AtSchool(), Riddle));
}

TEST_F(Production, AnIdThatIsTakenBeginsNothing)
{
    NewRecord(1, "page41");
    EXPECT_EQ(TextOf("OneButtonPopup/Popup/Panel/Message"),
              "PAGE41 is there already, under \"Pages\". Choose another id.");
    for (const char* id : {"BOOK3", "$type"}) {
        OpenRecords();
        TypeInto("Id", "page40");
        Do(fmt::format("tap Duplicate\nwait 0.1\ntype {}\ntap Apply\nexpect OneButtonPopup showing\nexpect Menu gone",
                       id));
    }

    Do("network off");
    NewRecord(0, Things);
    Do("tap AddTable");
    Save();
    NewRecord(0, Things);
    Do("expect OneButtonPopup showing\nexpect Menu gone");
    OpenRecord(0, Things);
    Do("expect Sheet/Page/Elements/Table showing\ntap AddImage");
    Save();
    EXPECT_EQ(Outcome(), "Error") << "only the network's";
}

TEST_F(Production, ARecordWhosePostWasCutOutlivesTheSchoolsFileUntilItIsPosted)
{
    NewRecord(0, Tale);
    Do("tap AddTable\nspoil uploadId Cut");
    Save();
    EXPECT_EQ(Outcome(), "Error");

    ASSERT_TRUE(School().ChangeTemplates("ProductionToolsData",
                                         R"({"$type": "ProductionTools.MetaData.StaticPageData", "id": "COLLEAGUE"})"));
    Publish();
    EXPECT_TRUE(Has(SyncReport::Lines().front(), Tale + " is not posted"));
    EXPECT_FALSE(Has(School().Published("ProductionToolsData"), "\"" + Tale + "\""));
    OpenRecords();
    EXPECT_TRUE(IsSeen("Buttons/COLLEAGUE"));
    EXPECT_EQ(TextOf("Buttons/" + Tale), Tale + " (not posted)");
    Picture("not-posted");

    // Replace the file, as the app does at its start if the school has a newer version.
    Files::Write(Store, _seed);
    OpenRecords();
    Do("tap \"Buttons/" + Tale + "\"\nexpect Sheet/Page/Elements/Table showing");
    Save();
    EXPECT_EQ(TextOf("Buttons/" + Tale), Tale);
    EXPECT_TRUE(Has(AtSchool(), "\"" + Tale + "\""));
}

TEST_F(Production, AnAnswerForAnEarlierEditLeavesTheLaterOneWaiting)
{
    StaticPageData earlier, later;
    earlier.id = later.id = "TWICE";
    later.pageLengthInInches = 5;
    ASSERT_TRUE(ToolsStore::Put(earlier) && ToolsStore::Put(later));
    ToolsStore::MarkPosted(earlier);
    EXPECT_EQ(ToolsStore::UnpostedIds().size(), 1u);
    ToolsStore::MarkPosted(later);
    EXPECT_TRUE(ToolsStore::UnpostedIds().empty());
}

TEST_F(Production, WorkOutlivesACrashUntilItIsSavedOrGivenUp)
{
    for (const auto& [type, id] : {std::pair{1, "BOOK3"}, {0, "PAGE41"}}) {
        OpenRecord(type, id);
        Do("wait 11");
        EXPECT_FALSE(Files::Exists(Unsaved)) << "nothing has changed";
    }
    const char* Crash = "tap AddTable\nwait 11\nscene ProductionApp\nuntil ToolsQuitPopup showing\nwait 0.4";
    Do(Crash);
    Picture("unsaved");
    Do("tap Second\nwait 0.6");
    EXPECT_FALSE(Files::Exists(Unsaved));

    OpenRecord(0, "PAGE41");
    Do(Crash);
    Do("key Escape\nwait 0.6\ntap First\nwait 0.6\nexpect Sheet/Page/Elements/Table showing\ntap AddImage");
    Save();
    EXPECT_TRUE(Has(Contents(Unsaved), "ImageElementData")) << "until the question is answered";
    Answer("First");
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_FALSE(Files::Exists(Unsaved));
}

TEST_F(Production, AnAuthorWhoSavesWithTheKeyboardGoesOnAndIsAskedOnce)
{
    OpenRecord(0, "PAGE45");
    Do("tap AddText\nwait 0.3\ntap Edit\ntype بطة\nkey Ctrl+S\nwait 0.7"); // the words in the dialog are saved, too
    EXPECT_EQ(Question(), "PAGE45: ID already exists! Overwrite it?");
    Answer("First");
    EXPECT_TRUE(Has(AtSchool(), "\"بطة\""));
    Do("expect SavingSign/Saving/Text text Saved\nexpect OneButtonPopup gone\nexpect Menu showing");
    Picture("saved");

    Fill("Size/Control", "99");
    Do("key Ctrl+S\nwait 0.7\nexpect ToolsQuitPopup gone\nexpect OneButtonPopup gone");
    EXPECT_TRUE(Has(AtSchool(), "\"fontSize\": 99"));
    Do("tap Back\nwait 0.4\nexpect Menu gone\nexpect ToolsQuitPopup gone"); // nothing has changed since

    OpenRecord(0, "PAGE45");
    Do("tap AddTable\nkey Ctrl+S\nwait 0.7");
    Answer("Second");
    Do("tap Back\nwait 0.4\nexpect ToolsQuitPopup showing"); // it wasn't saved
    Answer("Second");
}

/// On another account or computer the key has to be copied by hand.
TEST_F(Production, AnAuthorWithoutTheSchoolsKeyIsToldWhereItBelongs)
{
    const std::string key = Contents("school.key");
    Files::Delete("school.key");
    NewRecord(0, "COLLEAGUE_1");
    Do("tap AddTable\nkey Ctrl+S\nwait 0.7");
    EXPECT_TRUE(Has(TextOf("OneButtonPopup/Popup/Panel/Message"), DataFolder() + "school.key"));
    Picture("no-key");
    Do("tap Ok\nwait 0.7");
    CustomMenuItems::SeedFolder = DataFolder() + "Seeds";
    Files::Write("school.key", key, Files::Readers::Owner);
    Do("key Ctrl+S\nwait 0.7\nexpect OneButtonPopup gone");
    EXPECT_TRUE(Has(AtSchool(), "\"COLLEAGUE_1\""));
    Do("tap Back\nwait 0.4");

    Files::Delete("school.key");
    Publish();
    EXPECT_TRUE(Has(SyncReport::Lines().back(), "school.key") ||
                Has(SyncReport::Lines().at(SyncReport::Lines().size() - 2), "school.key"));
    Files::Write("school.key", key, Files::Readers::Owner);
}

TEST_F(Production, TheSameKeyPostsWhatTheSchoolHadNotTaken)
{
    NewRecord(0, Sum);
    Do("tap AddTable\nspoil uploadId Cut\nkey Ctrl+S\nwait 0.7");
    EXPECT_EQ(Outcome(), "Error");
    EXPECT_FALSE(Has(AtSchool(), "\"" + Sum + "\""));
    Do("key Enter\nwait 0.6\nkey Ctrl+S\nwait 0.7\nexpect OneButtonPopup gone");
    EXPECT_TRUE(Has(AtSchool(), "\"" + Sum + "\""));
    Do("tap Back\nwait 0.4\nexpect Menu gone\nexpect ToolsQuitPopup gone");
}

TEST_F(Production, TextInAnOpenDialogOutlivesACrashToo)
{
    NewRecord(0, Number);
    Do("tap AddText\nwait 0.3\ntap Edit\ntype بطة\nwait 11\nscene ProductionApp\nuntil ToolsQuitPopup showing\nwait "
       "0.4");
    Answer("First");
    Do("tap \"Text 1\"\nwait 0.3\ntap Edit\nexpect TextInputPopup/Panel/Form/Words/View/Text text بطة");
}

TEST_F(Production, AnAuthorWhoCancelsADialogIsAskedNothingAtTheNextStart)
{
    OpenRecord(0, "PAGEBA");
    Do("tap \"Text 1\"\nwait 0.3\ntap Edit\ntype بطة\nwait 11\ntap Cancel\nwait 11\nscene ProductionApp\nuntil "
       "ContentEditor showing\nwait 1\nexpect ToolsQuitPopup gone");
}

TEST_F(Production, SavingAndPublishingTellWhatNoChildCouldOpen)
{
    NewRecord(0, Numbered);
    Do("tap AddPopup\nwait 0.3");
    Fill("ContentId/Control", "GP0044");
    Do("tap AddImage\nwait 0.3\ntap Edit\ntype rabit.png\nkey Enter\nuntil OneButtonPopup showing\nwait 0.5\n"
       "tap Ok\nwait 0.7");
    Save();
    EXPECT_EQ(Outcome(), "Success");
    Do("tap Ok\nwait 0.7\nuntil OneButtonPopup showing\nwait 0.5");
    EXPECT_EQ(TextOf("OneButtonPopup/Popup/Panel/Message"),
              Numbered + ": the school has no file rabit.png. Is it spelt right? An icon of " + Numbered +
                  " opens nothing: GP0044 is no activity. Correct or clear the name, and save again.");
    Publish();
    Do("wait 4");
    const auto isTold = [](std::string_view line) {
        return Has(line, Numbered + ": the school has no file rabit.png");
    };
    EXPECT_EQ(std::ranges::count_if(SyncReport::Lines(), isTold), 1);
}

/// Browsers save many pictures as WebP, whatever they call them, and phones record M4A.
TEST_F(Production, AFileThatTabletsCantReadIsToldAndChildrenDoWithoutIt)
{
    const std::string webp("RIFF\x24\0\0\0WEBPVP8 ", 16), m4a("\0\0\0\x1C"
                                                              "ftypM4A ",
                                                              12);
    const std::string red = Texture::FromPixels(1, 1, std::vector<uint8_t>{255, 0, 0, 255}.data()).Png();
    const auto give = [](const std::string& file, const std::string& bytes) {
        school::WriteFile(School().UploadFolder() + "/bucket/" + file, bytes);
    };
    give("ImagesLibrary/our-fox.png", webp);
    give("ImagesLibrary/cut.png", red.substr(0, red.size() - 20));
    give("Qirelora-VO/WORDS-MP3/our-fox.mp3", m4a);
    NewRecord(0, Tale);
    for (const char* name : {"our-fox.png", "cut.png"}) {
        Do(fmt::format("tap AddImage\nwait 0.3\ntap Edit\ntype {}\nkey Enter\nuntil OneButtonPopup showing\nwait 0.5",
                       name));
        EXPECT_TRUE(Has(TextOf("OneButtonPopup/Popup/Panel/Message"), std::string("can't show ") + name));
        Picture(name);
        Do("tap Ok\nwait 0.7");
    }
    Do("tap AddTable"); // else the page is empty, and a child is told so
    Save();
    Do("tap Ok\nwait 0.7\nuntil OneButtonPopup showing\nwait 0.5");
    EXPECT_TRUE(Has(TextOf("OneButtonPopup/Popup/Panel/Message"), "can't show cut.png, our-fox.png"));
    Picture("holes");
    Publish();
    Do("wait 4");
    const auto isTold = [](std::string_view line) {
        return Has(line, Tale + ": children's tablets can't show our-fox.png");
    };
    EXPECT_EQ(std::ranges::count_if(SyncReport::Lines(), isTold), 1);
    const auto textOf = [](ptrdiff_t line) {
        return Seen(fmt::format("Report/List/View/Items/Line{}", line)).GetBelow<Text>();
    };
    const auto line = textOf(std::ranges::find_if(SyncReport::Lines(), isTold) - SyncReport::Lines().begin());
    EXPECT_TRUE(line->GetText().starts_with("[ERROR] ")) << "drawn from the left, whatever the page is called";
    EXPECT_EQ(line->FittedSize(), textOf(0)->FittedSize()) << "in as many rows as it needs";
    Picture("report");
    TypeInto("Bar/Id", Tale);
    Do("tap Bar/Play\nuntil Sheet showing\nwait 2\nforgive\nexpect OneButtonPopup gone\nexpect Back showing");
    Picture("holes-child");
    Do("tap Back\nuntil ChooseFiles showing");
}

TEST_F(Production, PicturesAndVoicesAreFoundUnderAnyName)
{
    const std::string given = School().UploadFolder() + "/bucket/", made = School().BucketFolder() + "/",
                      picture = "ImagesLibrary/", voice = "Qirelora-VO/WORDS-MP3/";
    NewRecord(0, Tale);
    for (const std::string name : RealNames::All) {
        school::WriteFile(given + picture + name + ".png", school::ReadFile(made + picture + "rabbit.png"));
        school::WriteFile(given + voice + name + ".mp3", school::ReadFile(made + voice + "LTRS3211.mp3"));
        Do(fmt::format("tap AddImage\nwait 0.3\ntap Edit\ntype \"{0}.png\"\nkey Tab\ntype \"{0}.mp3\"\nkey Enter\n"
                       "wait 1\nexpect OneButtonPopup gone",
                       name));
    }
}

/// An author's file replaces the library's file of the same name. With the author's "rabbit.png", all exercises with a
/// rabbit would show the author's picture.
TEST_F(Production, AnAuthorWhoseFileReplacesOneOfTheLibraryIsToldOnceWhenNamingItAndOnceWhenSaving)
{
    const std::string own = Texture::FromPixels(1, 1, std::array<uint8_t, 4>{255, 0, 0, 255}.data()).Png();
    for (const char* name : {"rabbit.png", "our-rabbit.png"})
        school::WriteFile(School().UploadFolder() + "/bucket/ImagesLibrary/" + name, own);
    NewRecord(0, Tale);
    for (const char* harmless : {"our-rabbit.png", "lion.png"})
        Do(fmt::format("tap AddImage\nwait 0.3\ntap Edit\ntype {}\nkey Enter\nwait 1\nexpect OneButtonPopup gone",
                       harmless));
    const auto expectTold = [] {
        Do("until OneButtonPopup showing\nwait 0.5");
        EXPECT_TRUE(std::regex_search(TextOf("OneButtonPopup/Popup/Panel/Message"),
                                      std::regex("^rabbit\\.png: the library has .* place in \\d+ exercises")));
        Picture("same-name");
        Do("tap Ok\nwait 0.7");
    };
    Do("tap AddImage\nwait 0.3\ntap Edit\ntype rabbit.png\nkey Enter");
    expectTold();
    Do("tap Edit\nkey Tab\ntype LTRS3211.mp3\nkey Enter\nwait 1\nexpect OneButtonPopup gone");
    Do("key Ctrl+S");
    expectTold();
    Do("tap AddTable\nkey Ctrl+S\nwait 2\nexpect OneButtonPopup gone");
    std::filesystem::remove(School().UploadFolder() + "/bucket/ImagesLibrary/rabbit.png");
}

static const BaseElementData& Ball()
{
    return *dynamic_cast<const StaticPageData&>(*Metadata().GetProductionToolsData(Things)).pageElements.at(0);
}

/// An author replaces a file by another file of the same name. The tools show the new file at once. Tablets keep the
/// files of known addresses, so the new file is published under a new address.
TEST_F(Production, AFileThatItsAuthorReplacesReachesEveryoneWhoHasTheFormerOne)
{
    const std::string picture = "ImagesLibrary/\u0643\u0631\u0629 #1.png", voice = "Qirelora-VO/WORDS-MP3/1+1.mp3";
    const auto give = [&](uint8_t red, std::string_view word) {
        const std::string folder = School().UploadFolder() + "/bucket/", made = School().BucketFolder() + "/";
        school::WriteFile(folder + picture,
                          Texture::FromPixels(1, 1, std::array<uint8_t, 4>{red, 0, 0, 255}.data()).Png());
        school::WriteFile(folder + voice, school::ReadFile(fmt::format("{}Qirelora-VO/WORDS-MP3/{}", made, word)));
    };
    /// Expects the cached copies of the page's files to be what the school has now.
    const auto expectPresent = [&](std::string_view who) {
        for (const auto& [kept, given] : {std::pair{"ImgCache/" + NoCrap(Ball().AssociatedImageUrl()), picture},
                                          {"AudioCache/" + NoCrap(Ball().AssociatedAudioUrl()), voice}})
            EXPECT_TRUE(Contents(kept) == school::ReadFile(School().UploadFolder() + "/bucket/" + given))
                << who << " " << given;
    };
    const auto play = [] {
        TypeInto("Bar/Id", Things);
        Do("tap Bar/Play\nuntil Sheet showing\nwait 2\ntap Back\nuntil ChooseFiles showing");
    };
    give(10, "LTRS3211.mp3");
    NewRecord(0, Things);
    Do("tap AddImage\nwait 0.3\ntap Edit\ntype \"\u0643\u0631\u0629 #1.png\"\nkey Tab\ntype 1+1.mp3\nkey Enter\nwait "
       "0.5\n"
       "expect OneButtonPopup gone");
    Save();
    Publish();
    play();
    expectPresent("an author");
    give(200, "LTRS0263.mp3");
    play();
    expectPresent("an author who has replaced them");

    const auto published = [&] {
        Publish();
        Metadata().RefreshToolsData();
        return std::pair(Ball().AssociatedImageUrl(), Ball().AssociatedAudioUrl());
    };
    const auto former = published();
    EXPECT_EQ(published(), former) << "a tablet would fetch them again for nothing";
    give(90, "LTRS3211.mp3");
    const auto now = published();
    EXPECT_TRUE(now.first != former.first && now.second != former.second) << now.first << " " << now.second;
}

TEST_F(Production, AnotherAuthorsWorkIsReplacedOnlyByAnAuthorWhoKnowsOfIt)
{
    OpenRecord(0, "PAGE42");
    Do("tap AddTable");
    SomebodyElseSaves("PAGE42");
    Save();
    const std::string warning = "PAGE42: somebody else has changed it since you opened it. Overwrite their work?";
    EXPECT_EQ(Question(), warning);
    Picture("changed");
    Answer("Second");
    Answer("Second"); // doesn't want to look at the other version, either
    EXPECT_TRUE(Has(AtSchool(), "\"pageLengthInInches\": 7"));

    // The author is also asked after a crash, and after a save that couldn't reach the school.
    Do("wait 11\nscene ProductionApp\nuntil ToolsQuitPopup showing\nwait 0.4");
    Answer("First");
    Do("expect Sheet/Page/Elements/Table showing\nnetwork off");
    Save();
    EXPECT_EQ(Outcome(), "Error");
    OpenRecord(0, "PAGE42");
    Do("network on\ntap AddImage");
    Save();
    EXPECT_EQ(Question(), warning);
    Answer("First");
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_FALSE(Has(AtSchool(), "\"pageLengthInInches\": 7"));

    SomebodyElseSaves("PAGE42");
    OpenRecord(0, "PAGE42");
    Do("tap AddImage\nspoil api/templates/ProductionToolsData Cut 1");
    Save();
    EXPECT_EQ(Outcome(), "Error") << "it isn't known what the school has";
    EXPECT_TRUE(Has(AtSchool(), "\"pageLengthInInches\": 7"));
    OpenRecord(0, "PAGE42");
    Save();
    EXPECT_EQ(Question(), warning);
    Answer("First");

    OpenRecord(0, "PAGE42");
    Do("tap AddImage");
    Save();
    EXPECT_EQ(Question(), "PAGE42: ID already exists! Overwrite it?") << "that was his own";
    Answer("First");
}

TEST_F(Production, ASchoolThatIsSlowToListAChangeCostsNobodyTheirWork)
{
    NewRecord(0, "UNLISTED_1");
    Do("tap AddTable\nnetwork late 1\nkey Ctrl+S\nwait 0.5");
    SomebodyElseSaves("UNLISTED_1");
    Do("wait 1\nanswer ProductionToolsData {}\nuntil OneButtonPopup showing\nnetwork on\nwait 0.7");
    EXPECT_EQ(Outcome(), "Error");
    EXPECT_TRUE(Has(AtSchool(), R"("id": "UNLISTED_1", "pageLengthInInches": 7)"));
}

/// Both authors' lists ended with the same page, so both gave the next one the same id.
TEST_F(Production, TwoNewRecordsOfOneIdAreBothKept)
{
    for (const auto& [type, id, next] :
         {std::tuple{0, Number, "الدرس ٤"}, {1, Numbered, "قصة (٢)"}, {2, std::string("STATIC_9"), "STATIC_10"}}) {
        NewRecord(type, id);
        Do(type == 1 ? "tap AddPage\nwait 0.3" : "tap AddTable");
        SomebodyElseSaves(id);
        Do("key Ctrl+S\nwait 0.7");
        EXPECT_EQ(TextOf("OneButtonPopup/Popup/Panel/Message"),
                  fmt::format("{}: somebody else has made a new one, too.\n{}: that is yours now.", id, next));
        Picture("renamed");
        Do("tap Ok\nwait 0.7\nexpect OneButtonPopup gone");
        EXPECT_EQ(TextOf(type == 1 ? "Bar/Title" : "RecordId"), next);
        Do("tap Back\nwait 0.4\nexpect ToolsQuitPopup gone");
        EXPECT_TRUE(Has(AtSchool(), fmt::format("\"{}\"", next)));
        const std::string theirs = fmt::format(R"("id": "{}", "pageLengthInInches": 7)", id);
        EXPECT_TRUE(Has(AtSchool(), theirs)) << AtSchool();
        EXPECT_EQ(Contents(Unsaved), "");
    }
}

TEST_F(Production, ANewRecordThatHadToChangeItsIdStaysOneRecord)
{
    NewRecord(0, "LEAF_1");
    SomebodyElseSaves("LEAF_1");
    SomebodyElseSaves("LEAF_2");
    Do("tap AddTable\nspoil api/templates/ProductionToolsData Slow\nkey Ctrl+S\ntap AddImage\nkey Ctrl+S");
    Do("until OneButtonPopup showing\nwait 0.7\ntap Ok\nwait 3\nexpect OneButtonPopup gone");
    EXPECT_EQ(TextOf("RecordId"), "LEAF_3");
    Do("tap AddText\nwait 11\nscene ProductionApp\nuntil ToolsQuitPopup showing\nwait 0.4"); // a crash
    EXPECT_EQ(Question(), "LEAF_3 isn't saved yet. Open it?");
    Answer("First");
    SomebodyElseSaves("LEAF_3");
    Save();
    EXPECT_EQ(Question(), "LEAF_3: somebody else has changed it since you opened it. Overwrite their work?");
    Answer("First");
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_FALSE(Has(AtSchool(), "\"LEAF_4\""));
}

/// The author has saved a new record without a network. Meanwhile somebody else has made a record with the same id. The
/// next save with a network gives the author's record another id.
TEST_F(Production, ANewRecordThatHadToWaitGivesWayToo)
{
    NewRecord(0, Tale);
    Do("tap AddTable\nnetwork off");
    for (const char* change : {"wait 0.1", "tap AddImage"}) { // saved twice
        Do(change);
        Save();
        Do("tap Ok\nwait 0.7");
        OpenRecord(0, Tale);
    }
    SomebodyElseSaves(Tale);
    Do("network on");
    Save();
    Do("tap Ok\nwait 0.7");
    EXPECT_EQ(Outcome(), "Success");
    Do("tap Ok\nwait 0.7");
    EXPECT_EQ(TextOf("Buttons/" + Tale), Tale);
    EXPECT_EQ(TextOf("Buttons/" + Tale + "2"), Tale + "2");
    EXPECT_TRUE(Has(AtSchool(), fmt::format(R"("id": "{}", "pageLengthInInches": 7)", Tale)));
    OpenRecord(0, Tale + "2");
    Do("expect Sheet/Page/Elements/Table showing");
}

TEST_F(Production, OfTwoNewRecordsThatArriveAtOnceTheEarlierOneGivesWay)
{
    NewRecord(0, "TWINS_1");
    Do("tap AddTable\nnetwork late 1\nkey Ctrl+S\nwait 1.5");
    ASSERT_TRUE(Has(AtSchool(), "\"TWINS_1\""));
    // The other author's tools looked for this id before our record arrived, so they save their record as a new one.
    SomebodyElseSaves("TWINS_1");
    Do("until OneButtonPopup showing\nnetwork on\nwait 0.7\ntap Ok\nwait 2\nexpect OneButtonPopup gone");
    EXPECT_EQ(TextOf("RecordId"), "TWINS_2");
    Do("tap Back\nwait 0.7\nexpect ToolsQuitPopup gone");
    EXPECT_EQ(TextOf("Buttons/TWINS_1"), "TWINS_1") << "as the school has it";
    EXPECT_EQ(TextOf("Buttons/TWINS_2"), "TWINS_2");
    EXPECT_TRUE(Has(AtSchool(), R"("id": "TWINS_1", "pageLengthInInches": 7)"));
    EXPECT_TRUE(Has(AtSchool(), "\"TWINS_2\""));
    EXPECT_FALSE(Has(AtSchool(), "\"TWINS_3\""));
}

TEST_F(Production, AnAuthorWhoReopensANewRecordGoesOnWithItWhenItsIdChanges)
{
    NewRecord(0, "REOPENED_1");
    Do("tap AddTable\nnetwork late 1");
    Save();
    Do("wait 0.5"); // it is stored, and on its way
    TypeInto("Id", "REOPENED_1");
    Do("tap Open\nwait 0.1");
    ASSERT_TRUE(Has(AtSchool(), "\"REOPENED_1\""));
    SomebodyElseSaves("REOPENED_1");
    for (const char* title : {"Another id", "Success"}) {
        Do("until OneButtonPopup showing\nwait 0.7");
        EXPECT_EQ(Outcome(), title);
        Do("tap Ok\nwait 0.7");
    }
    EXPECT_EQ(TextOf("RecordId"), "REOPENED_2");
    Do("network on\ntap AddImage\nkey Ctrl+S\nwait 1\nexpect OneButtonPopup gone\nexpect ToolsQuitPopup gone");
    EXPECT_TRUE(Has(AtSchool(), "\"REOPENED_2\""));
    EXPECT_FALSE(Has(AtSchool(), "\"REOPENED_3\""));
}

TEST_F(Production, ANewRecordGivesWayToTheAuthorsNextOneToo)
{
    NewRecord(0, "ROW_1");
    Do("tap AddTable\nnetwork late 2");
    SomebodyElseSaves("ROW_1");
    Save();
    TypeInto("Id", "ROW_2");
    Do("tap New\nwait 0.1\ntap AddImage");
    Do("until OneButtonPopup showing\nwait 0.7");
    EXPECT_TRUE(Has(TextOf("OneButtonPopup/Popup/Panel/Message"), "ROW_3: that is yours now"));
    Do("tap Ok\nwait 0.7\nuntil OneButtonPopup showing\nwait 0.7\ntap Ok\nwait 0.7\nnetwork on\nkey Ctrl+S\nwait 1\n"
       "expect OneButtonPopup gone\nexpect RecordId text ROW_2");
    for (const char* id : {"\"ROW_2\"", "\"ROW_3\""})
        EXPECT_TRUE(Has(AtSchool(), id));
}

TEST_F(Production, ASchoolThatRoundsNumbersDoesNotSendANewRecordAway)
{
    NewRecord(0, "ROUNDED_1");
    Do("tap AddTable\nnetwork late 1\nkey Ctrl+S\nwait 1.5");
    TextMap<OpaqueJson> records;
    ASSERT_TRUE(FromJson(AtSchool(), records) && records.Has("ROUNDED_1"));
    std::string& text = records["ROUNDED_1"]._text;
    const std::string rounded = std::regex_replace(text, std::regex(R"((\d\.\d)\d+)"), "$1");
    ASSERT_NE(rounded, text);
    ASSERT_TRUE(School().ChangeTemplates("ProductionToolsData", rounded));
    Do("wait 4\nnetwork on\nexpect OneButtonPopup gone\nexpect RecordId text ROUNDED_1");
    EXPECT_FALSE(Has(AtSchool(), "\"ROUNDED_2\""));
}

/// The first save is stored on this computer, but the school refuses it, for example because the key is missing.
TEST_F(Production, ANewRecordThatTheSchoolRefusedGivesWayInTheSameEditorToo)
{
    NewRecord(0, "REFUSED_1");
    Do("tap AddTable\nspoil uploadId Cut\nkey Ctrl+S\nwait 0.7\ntap Ok\nwait 0.7");
    SomebodyElseSaves("REFUSED_1");
    Do("tap AddImage\nkey Ctrl+S\nwait 0.7\ntap Ok\nwait 0.7\nexpect RecordId text REFUSED_2");
    EXPECT_TRUE(Has(AtSchool(), R"("id": "REFUSED_1", "pageLengthInInches": 7)"));
    EXPECT_TRUE(Has(AtSchool(), "\"REFUSED_2\""));
}

TEST_F(Production, AnAuthorWhoDoesNotOverwriteCanSeeTheOthersWork)
{
    OpenRecord(0, "PAGE42");
    Do("tap AddTable");
    SomebodyElseSaves("PAGE42");
    Do("network off");
    Save();
    Do("tap Ok\nwait 0.7\nnetwork on");
    OpenRecord(0, "PAGE42");
    Do("tap AddImage\nkey Ctrl+S\nwait 0.7");
    Answer("Second");
    EXPECT_EQ(Question(), "PAGE42: look at theirs? Yours is kept, and offered again when you leave it.");
    Picture("theirs");
    Answer("First");
    Do("expect RecordId text PAGE42\nexpect Sheet/Page/Elements/Table gone\ntap Back\nwait 0.7");
    EXPECT_EQ(TextOf("Buttons/PAGE42"), "PAGE42") << "as the school has it";
    EXPECT_EQ(Question(), "PAGE42 isn't saved yet. Open it?");
    Answer("First");
    Do("expect Sheet/Page/Elements/Table showing\nexpect Sheet/Page/Elements/Image showing");
    Save();
    EXPECT_EQ(Question(), "PAGE42: somebody else has changed it since you opened it. Overwrite their work?");
    Answer("First");
    EXPECT_EQ(Outcome(), "Success");
}

TEST_F(Production, IfTwoAuthorsReplaceAPageAtOnceTheLaterOneIsTold)
{
    OpenRecord(0, "PAGE46");
    Do("tap AddTable");
    Save();
    EXPECT_EQ(Question(), "PAGE46: ID already exists! Overwrite it?");
    Do("network late 1");
    Answer("First");
    SomebodyElseSaves("PAGE46"); // their tools have found the same page, and asked the same question
    const char *warning = "PAGE46: somebody else has changed it since you opened it. Overwrite their work?",
               *theirs = R"("id": "PAGE46", "pageLengthInInches": 7)";
    Do("until ToolsQuitPopup showing\nnetwork on\nwait 0.6");
    EXPECT_EQ(Question(), warning);
    EXPECT_TRUE(Has(AtSchool(), theirs));
    Answer("Second");
    EXPECT_EQ(Question(), "PAGE46: look at theirs? Yours is kept, and offered again when you leave it.");
    Answer("First");
    Do("expect Sheet/Page/Elements/Table gone\ntap Back\nwait 0.7");
    Answer("First");
    Do("expect Sheet/Page/Elements/Table showing");
    Save();
    EXPECT_EQ(Question(), warning);
    Answer("First");
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_FALSE(Has(AtSchool(), theirs));
}

TEST(NewIds, CountOnFromTheOneThatIsTaken)
{
    for (const auto& [id, next] : {std::pair{"PAGE66", "PAGE67"},
                                   {"P099", "P100"},
                                   {"Twin", "Twin2"},
                                   {"7", "8"},
                                   {"A999999999999", "A1000000000000"},
                                   {"قصة الأرنب", "قصة الأرنب2"},
                                   {"الدرس ٣", "الدرس ٤"},
                                   {"قصة (٩٩)", "قصة (١٠٠)"},
                                   {"(9)", "(10)"},
                                   {"قصة (الأرنب)", "قصة (الأرنب)2"},
                                   {")", ")2"}})
        EXPECT_EQ(ToolsStore::NextId(id), next);
}

TEST_F(Production, ASchoolThatTakesItsTimeLosesNoSave)
{
    Do("network late 10");
    OpenRecord(0, "PAGE43");
    Do("tap AddTable\ntap Back\nwait 0.4\ntap First\nwait 0.6\nexpect Saving showing");
    Picture("saving");
    TypeInto("Id", "PAGE43");
    Do("tap Open\nwait 0.1\nexpect Sheet/Page/Elements/Table showing\ntap Back\nwait 0.4");
    TypeInto("Id", "PAGE44");
    Do("tap Open\nwait 0.1\ntap AddTable\ntap Back\nwait 0.4\ntap First\nwait 0.6");
    for (const char* id : {"PAGE43", "PAGE44"}) {
        Do("until ToolsQuitPopup showing\nwait 0.5");
        EXPECT_EQ(Question(), std::string(id) + ": ID already exists! Overwrite it?");
        Answer("First");
        Do("until OneButtonPopup showing\nwait 0.5\ntap Ok\nwait 0.5");
    }
    Do("network on");
    for (const char* id : {"PAGE43", "PAGE44"}) {
        OpenRecord(0, id);
        Do("expect Sheet/Page/Elements/Table showing");
    }
}

TEST_F(Production, ABrokenListOfWaitingRecordsStopsNoSave)
{
    const char *Waiting = "JSONs/ProductionToolsData.unposted.txt", *Half = "{ half";
    NewRecord(0, "AFTER");
    Do("tap AddTable");
    Files::Write(Waiting, Half);
    Save();
    Do("tap Ok\nwait 0.7");
    EXPECT_EQ(Outcome(), "Success");
    EXPECT_TRUE(Has(Contents(Store), "\"AFTER\""));
    Files::Write(Waiting, Half);
    Do("tap Ok\nwait 0.7\nscene ProductionApp\nuntil OneButtonPopup showing");
    for (const char* number : {"1", "2"}) {
        const std::string kept = fmt::format("JSONs/ProductionToolsData.broken-{}.txt", number);
        EXPECT_EQ(Contents(kept), Half);
        Files::Delete(kept);
    }
}

TEST_F(Production, WorkThatIsOpenInAnotherCopyOfTheToolsIsNotOffered)
{
    StaticPageData page;
    page.id = "ELSEWHERE";
    auto other = std::make_unique<UnsavedWork>(page, ToolsStore::Versions());
    ASSERT_TRUE(other->Keep(page));
    Do("scene ProductionApp\nuntil ContentEditor showing\nwait 0.6");
    EXPECT_FALSE(IsSeen("ToolsQuitPopup"));
    other = nullptr; // the other program ends as in a crash, which leaves its file behind
    Do("scene ProductionApp\nuntil ToolsQuitPopup showing\nwait 0.4");
    Answer("Second");
    EXPECT_FALSE(Files::Exists(Unsaved));
}

TEST_F(Production, AnUnreadableStoreIsLeftAloneAndTheEditKeptBesideIt)
{
    const std::string page = R"({"A": {"id": "$type", "$type": "ProductionTools.MetaData.StaticPageData, Other")";
    const std::string element = R"(, "pageElements": [{"$type": "ProductionTools.MetaData.TableElementData", )";
    Files::Write(Store, page + "}}");
    EXPECT_TRUE(ToolsStore::IsReadable());

    for (const std::string& broken : {page, std::string(R"({"A": {"$type": "Some.Program, App"}})"),
                                      page + element + R"("position": {"x": 1, "$type": "Some.Program"}}]}})"}) {
        Files::Write(Store, _seed);
        NewRecord(0, "RESCUED");
        Do("tap AddTable");
        Files::Write(Store, broken);
        Save();
        EXPECT_EQ(Outcome(), "Error");
        Picture("unreadable");
        EXPECT_EQ(Contents(Store), broken);
        EXPECT_TRUE(Has(Contents(Unsaved), "RESCUED"));
        Files::Delete(Unsaved);
    }
}

TEST_F(Production, AFullDiskIsNamedAndTheWorkStaysOpen)
{
    NewRecord(0, "NO_ROOM");
    Do("tap AddTable\ndisk full");
    Save();
    EXPECT_EQ(TextOf("OneButtonPopup/Popup/Panel/Message"), "The disk is full.");
    Do("disk free\ntap Ok\nwait 0.7\nexpect Sheet/Page/Elements/Table showing");
    Save();
    EXPECT_EQ(Outcome(), "Success");
}

TEST_F(Production, AStoreThatIsFoundBrokenIsKeptBeforeTheSeedTakesItsPlace)
{
    Files::Write(Store, "{ half");
    Do("scene ProductionApp\nuntil OneButtonPopup showing");
    EXPECT_EQ(Contents("JSONs/ProductionToolsData.broken-1.txt"), "{ half");
}
