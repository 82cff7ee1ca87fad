#include "backend/metadata/metadata_files.h"
#include "backend/metadata/metadata_service_impl.h"
#include "backend/metadata/s3_template_downloader.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/template_types.h"
#include "backend/tests/at_school.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/ui_manager.h"

namespace {

struct DashInput final : BaseTemplate {
    std::string _word;
    DESCRIBE_RECORD(DashInput, _word)
};
struct OtherInput final : BaseTemplate {
    int32_t _word = 0;
    DESCRIBE_RECORD(OtherInput, _word)
};

/// An app that starts, and a school whose storage holds what the test puts there.
class MetadataTest : public AtSchool {
protected:
    MetadataTest() : _ui(&Copy(*Packed("Prefabs/UIManager"), nullptr))
    {
        DeclareInputs<DashInput>(ContentType::Dash);
        Begin();
    }
    ~MetadataTest() override
    {
        RunUntilAnswered();
        _ui->DestroyNow();
    }

    /// Does what a new start of the app does. The files on the device stay.
    void Begin()
    {
        ServiceFactory::Reset();
        ServiceFactory::instance().EnvironmentService()._client = _client;
        QirelPromiseResolver::ClearData();
        _service = std::make_shared<MetadataServiceImpl>();
        _isReady = 0;
        _steps.clear();
        _service->_initializationEvent.Add(nullptr, [this] { ++_isReady; });
        _service->_onDownloadableCountUpdate.Add(nullptr, [this](int count) { _steps += std::to_string(count) + " "; });
        _service->_onDownloadedCountUpdate.Add(nullptr,
                                               [this](int count) { _steps += "+" + std::to_string(count) + " "; });
    }
    void Start()
    {
        _service->Initialize(*_client);
        RunUntil([this] { return _isReady > 0; });
        RunUntilAnswered();
        EXPECT_EQ(_isReady, 1);
    }
    void Publish(std::string_view name, std::string_view text) const
    {
        Files::Write(
            _school.UploadFolder() + "/bucket/" + MetadataFiles::REMOTE_FOLDER_PATH + std::string(name) + ".txt", text);
    }
    static void PutHere(std::string_view name, std::string_view text) { MetadataFiles::Write(name, text); }
    static std::string Here(std::string_view name) { return MetadataFiles::ReadCopy(name); }

    template <class Popup>
    void Press(void (Popup::*button)())
    {
        RunUntil([] { return UIManager::IsShowingUI<Popup>(); });
        if (auto popup = UIManager::GetUI<Popup>())
            (popup->*button)();
    }

    /// The school's list of versions. Only Audibles, Feedbacks and Dash are newer than the files in the app.
    static constexpr const char* Versions =
        R"({"_standaloneJsonVersionMap": {"Audibles": 2000001003, "Feedbacks": 2000001002},
        "_templatesJsonVersionMap": {"Dash": 2000001005, "MCQ": 1, "Sorting": 0, "Unheard": 9},
        "_bundlesVersion": {"1": "old", "default": "7"}})";

    std::shared_ptr<MetadataServiceImpl> _service;
    int _isReady = 0;
    std::string _steps; // what the splash screen hears

private:
    Ref<Object> _ui;
};

}

TEST_F(MetadataTest, TheFirstStartGetsWhatIsNewerAndNothingElse)
{
    Publish("TemplatesConfigV2", Versions);
    Publish("Audibles", R"({"A": {"_letters": "new"}})");
    Publish("Feedbacks", R"({"F": {"_text": "A", "feedbackObjType": 1}, "G": {"_text": "well done"}})");
    Publish("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "fig"}})");
    Publish("MCQ", R"({"MCQ_1": {"_id": "changed without a new version"}})");
    Start();
    EXPECT_EQ(_steps, "0 2 3 +1 +2 +3 ");
    EXPECT_EQ(QirelClient::TemplatesBundleVersion, "7");
    EXPECT_NE(Here("PinCollection"), "");
    EXPECT_EQ(Here("MCQ").find("changed"), std::string::npos);
    EXPECT_EQ(Here("ContentMetadata").find("{bucket}"), std::string::npos);

    // From now on, the service can be asked for everything.
    EXPECT_GT(_service->_allContentList().size(), 100u);
    EXPECT_EQ(_service->_avatars().at(0), StorageAddresses::BucketUrl + "avatars/1.png");
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_1")->_word, "fig");
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_2"), nullptr);
    EXPECT_EQ(_service->GetTemplateMetadata<OtherInput>("Dash_1"), nullptr);
    EXPECT_EQ(_service->GetContentMetadata(std::vector<std::string>{"MCQ_1", "none", "MCQ_1"}).size(), 2u);
    _service->GetContentMetadata("MCQ_1")->_contentName = "renamed";
    EXPECT_EQ(_service->GetContentMetadata([](const auto& item) { return item._contentName == "renamed"; }).size(), 1u);
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(_service->GetFeedback("F")->_text, "new"); // "A" is a word's key, looked up only once
        EXPECT_EQ(_service->GetFeedback("G")->_text, "well done");
    }
    EXPECT_EQ(_service->GetAudible("missing")._letters, "missing");
    EXPECT_EQ(_service->GetAudible("LTRS99999")._letters, "") << "nothing for a child to read";
    EXPECT_EQ(_service->GetAudible("missing")._imageUrl, AudibleTextInfo::MISSING_IMG_URL);
    EXPECT_EQ(_service->GetTheme(""), nullptr);

    Begin();
    Start();
    EXPECT_EQ(_steps, "0 0 0 ");
}

TEST_F(MetadataTest, TheFilesThatComeWithTheAppAreValid)
{
    MetadataFiles::CopyMissing();
    for (const auto* names : {&StandaloneFileNames(), &TemplateFileNames()})
        for (const std::string& name : *names)
            EXPECT_TRUE(MetadataFiles::IsValid(name, Here(name)));
}

TEST_F(MetadataTest, BrokenFilesNeverReplaceGoodOnes)
{
    Publish("TemplatesConfigV2", Versions);
    Publish("Audibles", R"({"A": {"_letters": "new"}})");
    Publish("Feedbacks", "{}");
    // The file breaks off, has other contents or is empty.
    for (const char* broken : {R"({"Dash_1": {"_id": "Da)", R"({"error": "try again later"})", ""}) {
        Begin();
        Publish("Dash", broken);
        PutHere("TemplatesConfigV2", R"({"_templatesJsonVersionMap": {"Dash": 4}})");
        PutHere("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "good"}})");
        Start();
        EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>()) << "nobody is shut out for one file";
        EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_1")->_word, "good");
    }

    // The good file only comes at the fourth attempt.
    Begin();
    Publish("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "fig"}})");
    _door.Spoil(school::Fault::Page, "Dash", 3);
    Start();
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_1")->_word, "fig");
}

TEST_F(MetadataTest, OneRecordOfAWrongTypeCostsNoExercise)
{
    constexpr const char* Wrong = R"({"Dash_1": {"_id": "Dash_1", "_word": {"not": "a text"}}})";
    Publish("TemplatesConfigV2",
            R"({"_templatesJsonVersionMap": {"Dash": 2000001005}, "_bundlesVersion": {"default": "1"}})");
    Publish("Dash", Wrong);
    PutHere("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "good"}})");
    Start();
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_1")->_word, "good");

    Begin();
    Publish("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "mended"}})"); // even without a new version
    Start();
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_1")->_word, "mended");

    Begin();
    PutHere("Dash", Wrong);
    Start();
    EXPECT_TRUE(_service->GetTemplateMetadata<DashInput>("Dash_1")) << "the one that came with the app";
}

TEST_F(MetadataTest, TheToolsTableOutlivesARefresh)
{
    Start();
    IMetadataService& service = *_service;
    TextMap<ToolsRecord>& table = service.GetProductionToolsData();
    const ToolsBaseData* page = service.GetProductionToolsData("PAGE40");
    table["Unsaved"] = StaticPageData();
    service.RefreshToolsData();
    EXPECT_EQ(&table, &service.GetProductionToolsData());
    EXPECT_FALSE(table.Has("Unsaved"));
    EXPECT_TRUE(table.Has("PAGE40"));
    EXPECT_EQ(page->id, "PAGE40") << "an open editor still holds it";
}

TEST_F(MetadataTest, WithoutAVersionFileTheAppGoesOnWithWhatItHas)
{
    for (const char* versions : {"", "<html>", "[]", "{}"}) {
        Begin();
        Publish("TemplatesConfigV2", versions);
        _service->Initialize(*_client);
        Press(&OneButtonPopup::OnButtonPress);
        RunUntil([this] { return _isReady > 0; });
        EXPECT_EQ(QirelClient::TemplatesBundleVersion, "1");
        UIManager::DestroyAllUIs();
    }

    // If the network fails while the app fetches the list of versions, the app shows no failure.
    Begin();
    _door.Spoil(school::Fault::Silent, "TemplatesConfigV2");
    _service->Initialize(*_client);
    RunUntil([this] { return !_service->_allContentList().empty() && Http::UnderWay() == 1; });
    Http::PretendOffline = true;
    RunUntil([this] { return _isReady > 0; });
    EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>() || UIManager::IsShowingUI<NoInternetPopup>());
}

TEST_F(MetadataTest, EveryFailureCanBeTriedAgain)
{
    Http::PretendOffline = true;
    _service->Initialize(*_client);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Http::PretendOffline = false;
    _door.Say("avatar", R"({"_status": 1, "_statusCode": 305, "_message": "not now"})");
    Press(&NoInternetPopup::OnRetryPopup);
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    _door.Say("contentmetadata", R"({"_status": 1, "_statusCode": 200})"); // without a list
    Press(&OneButtonPopup::OnButtonPress);
    RunUntilAnswered();
    EXPECT_EQ(_isReady, 0);
    Press(&OneButtonPopup::OnButtonPress);
    RunUntil([this] { return _isReady > 0; });
    EXPECT_GT(_service->_allContentList().size(), 100u);
}

TEST_F(MetadataTest, AnAppThatHasAListGoesOnWithItIfTheSchoolFails)
{
    Start();
    for (const char* list : {"avatar", "contentmetadata"}) {
        Begin();
        _door.Spoil(school::Fault::Page, list, 1000);
        _service->Initialize(*_client);
        Press(&OneButtonPopup::OnButtonPress);
        Run(0.5f);
        Press(&OneButtonPopup::Leave);
        RunUntil([this] { return _isReady > 0; });
        EXPECT_GT(_service->_allContentList().size(), 100u);
        UIManager::DestroyAllUIs();
        _door.Spoil(school::Fault::None);
    }
}

/// The school may publish new content while the app is open. LearnAbout() then fetches what the app needs to play it.
TEST_F(MetadataTest, LearnsAboutWhatItDoesNotKnow)
{
    Publish("TemplatesConfigV2", Versions);
    Publish("Dash", R"({"Dash_1": {"_id": "Dash_1", "_word": "fig"}})");
    Publish("Audibles", "{}");
    Publish("Feedbacks", "{}");
    Start();
    const DashInput* former = _service->GetTemplateMetadata<DashInput>("Dash_1");

    std::string versions = Versions;
    versions.replace(versions.find("2000001005"), 10, "2000001006");
    Publish("TemplatesConfigV2", versions);
    Publish("Dash",
            R"({"Dash_1": {"_id": "Dash_1", "_word": "date"}, "Dash_New": {"_id": "Dash_New", "_word": "new"}})");
    const auto say = [this] {
        _door.Say("contentmetadata",
                  R"({"_statusCode": 200, "_entity": [{"_id": "Dash_New", "_contentType": "Dash"}]})");
    };
    std::string learned;
    const auto ask = [&](const std::string& id) {
        say();
        _service->LearnAbout({"Dash_1", id}, [&learned, id] { learned += id + " "; });
        Run(0.1f);
        RunUntilAnswered();
        Run(0.1f);
    };
    ask("Dash_1");
    EXPECT_EQ(learned, "") << "all is known";
    ask("Dash_New");
    EXPECT_EQ(_service->GetTemplateMetadata<DashInput>("Dash_New")->_word, "new");
    EXPECT_EQ(former->_word, "fig") << "what plays keeps its input";
    ask("Unheard_Of");
    ask("Unheard_Of");
    EXPECT_EQ(learned, "Dash_New Unheard_Of ");
}

TEST_F(MetadataTest, AnAppThatCanStartAloneDoesntAskToTryAgain)
{
    MetadataServiceImpl::CanStartAlone = true;
    const auto startsAlone = [this] {
        Begin();
        Start();
        EXPECT_GT(_service->_allContentList().size(), 100u);
        EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>() || UIManager::IsShowingUI<NoInternetPopup>());
        return MetadataServiceImpl::IsAlone;
    };
    Http::PretendOffline = true;
    EXPECT_TRUE(startsAlone());
    Http::PretendOffline = false;
    Publish("TemplatesConfigV2", R"({"_bundlesVersion": {"default": "1"}})");
    for (const char* list : {"avatar", "contentmetadata"}) {
        _door.Say(list, R"({"_status": 1, "_statusCode": 305, "_message": "not now"})");
        EXPECT_TRUE(startsAlone()) << list;
    }
    MetadataServiceImpl::CanStartAlone = false;
}

TEST_F(MetadataTest, ABrokenFileOnTheDeviceIsReplacedAndRenewed)
{
    Publish("TemplatesConfigV2", R"({"_standaloneJsonVersionMap": {"Audibles": 1},
        "_templatesJsonVersionMap": {"Dash": 1}, "_bundlesVersion": {"default": "1"}})");
    Publish("Audibles", R"({"A": {"_letters": "newest"}})");
    Start();
    PutHere("Audibles", "{\"A\": {\"_let");
    PutHere("ProductionToolsData", R"({"X": {"$type": "Some.Other.Thing, App"}})");
    EXPECT_EQ(_service->GetAudible("LTRS0101")._audioUrl, "Qirelora-VO/WORDS-MP3/LTRS0101.mp3"); // came with the app
    const auto* page = dynamic_cast<const StaticPageData*>(_service->GetProductionToolsData("PAGE40"));
    ASSERT_TRUE(page);
    EXPECT_EQ(page->pageElements.at(0)->AssociatedImageUrl(),
              StorageAddresses::BucketUrl + "ImagesLibrary/Books/cloud_and_rose/1.png");

    Begin();
    Start();
    EXPECT_EQ(_service->GetAudible("A")._letters, "newest");
}

TEST_F(MetadataTest, APackedTextServesUntilTheSchoolsOwnHasCome)
{
    std::string seen;
    const auto refresh = [&] {
        S3TemplateDownloader(*_client, "packed", MetadataFiles::GetLocalPath("Poem"),
                             StorageAddresses::BucketUrl + MetadataFiles::REMOTE_FOLDER_PATH + "Poem.txt",
                             [&] { seen += Here("Poem") + " "; });
        RunUntilAnswered();
    };
    refresh(); // the school has no such file yet
    Publish("Poem", "new");
    refresh();
    refresh();
    EXPECT_EQ(seen, "packed packed new ");
}
