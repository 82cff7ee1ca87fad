#include "backend/services/environment_service.h"
#include "backend/services/localization_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/settings/app_version.h"
#include "core/vocabulary/theme_data.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include <gtest/gtest.h>

namespace {

std::string steps;

struct Texts final : ILocalizationService {
    void Initialize() override { steps += "texts ", _initializationComplete.Raise(); }
    void LoadLocale(Language) override {}
    std::string GetLocalizedString(std::string_view key) override { return std::string(key); }
};
struct Environment final : IEnvironmentService {
    void Initialize() override { steps += UIManager::IsShowingUI<SplashUI>() ? "school " : "(no splash) "; }
};

/// A metadata service without any content, which is ready at once.
class NoContent final : public IMetadataService {
public:
    void Initialize(Component&) override { _initializationEvent.Raise(); }
    void LearnAbout(const std::vector<std::string>&, Action) override {}
    std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)>) override
    {
        return {};
    }
    std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>&) override { return {}; }
    ContentMetadata* GetContentMetadata(std::string_view) override { return nullptr; }
    const std::vector<ContentMetadata>& _allContentList() override { return _none; }
    void GetTemplateMetadata(const BackendResponse::Assessment*,
                             Function<void(const AssessmentInput*)> listener) override
    {
        listener(nullptr);
    }
    const std::vector<std::string>& _avatars() override { return _noAvatars; }
    AudibleTextInfo GetAudible(std::string_view) override { return {}; }
    AudibleTextInfo GetPBAudible(std::string_view) override { return {}; }
    const ActivityInstruction* GetActivityInstruction(std::string_view) override { return nullptr; }
    const ActivityFeedback* GetFeedback(std::string_view) override { return nullptr; }
    AssessmentQuestion GetAssessmentQuestion(std::string_view) override { return {}; }
    const ThemeData* GetTheme(std::string_view) override { return nullptr; }
    const ToolsBaseData* GetProductionToolsData(std::string_view) override { return nullptr; }
    TextMap<ToolsRecord>& GetProductionToolsData() override { throw std::logic_error("no tool is open"); }
    void RefreshToolsData() override {}

protected:
    TemplateInputs* Inputs(ContentType, TemplateInputs* (*)()) override { return nullptr; }

private:
    std::vector<ContentMetadata> _none;
    std::vector<std::string> _noAvatars;
};

/// The app's first scene without the components that need a network.
class Launch : public testing::Test {
protected:
    Launch()
    {
        steps.clear();
        ServiceFactory::Reset();
        ServiceMaker<ILocalizationService>::_make = []() -> std::shared_ptr<ILocalizationService> {
            return std::make_shared<Texts>();
        };
        ServiceMaker<IEnvironmentService>::_make = []() -> std::shared_ptr<IEnvironmentService> {
            return std::make_shared<Environment>();
        };
        ServiceMaker<IMetadataService>::_make = []() -> std::shared_ptr<IMetadataService> {
            return std::make_shared<NoContent>();
        };
        _app = {&Make("AppVersion", nullptr).Add<AppVersion>().Owner(), &Copy(*Packed("Prefabs/UIManager"), nullptr),
                &Make("AppLauncher", nullptr).Add<AppLauncher>().Owner()};
    }
    ~Launch() override
    {
        for (const Ref<Object>& object : _app)
            object->Destroy();
        Run(0.1f);
        ServiceFactory::Reset();
    }
    static void Run(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 0.05f)
            World::Frame(0.05);
    }
    static IEnvironmentService& School() { return ServiceFactory::instance().EnvironmentService(); }
    std::vector<Ref<Object>> _app;
};

}

TEST_F(Launch, GoesStepByStepAndEndsOnce)
{
    AppLauncher& launcher = *AppLauncher::instance();
    launcher._onDataReady.Add(nullptr, [] { steps += "ready "; });
    Run(1);
    EXPECT_EQ(steps, "texts school ");
    for (int i = 0; i < 2; ++i)
        School()._initializationFinish.Raise();
    EXPECT_EQ(steps, "texts school ready ");

    // The first scene loads again: nothing starts a second time, and WhenDataReady runs its action at once.
    Ref<Object> second = &Make("AppLauncher", nullptr).Add<AppLauncher>().Owner();
    Run(0.1f);
    EXPECT_FALSE(second);
    AppLauncher::instance()->WhenDataReady(nullptr, [] { steps += "sign in"; });
    EXPECT_EQ(steps, "texts school ready sign in");
}

TEST_F(Launch, TheSplashMovesByItselfAndNeverBack)
{
    Run(0.1f);
    SplashUI& splash = *UIManager::GetUI<SplashUI>();
    const auto bar = splash.Find<Slider>("Downloading/Progress");
    const auto version = splash.Find<Text>("Version");
    EXPECT_EQ(version->GetText(),
              AppVersion::instance()->_version + " (" + AppVersion::instance()->_bundleVersionCode + ")");

    splash.ShowEnvironment(); // before the school is known
    EXPECT_TRUE(version->GetText().ends_with(")  "));
    EXPECT_TRUE(AppLauncher::instance()->ProceedIfHaveEnoughSpace());

    Run(1.3f); // the bar moves once a second: from here on, the test always looks between two of its steps
    EXPECT_NEAR(bar->Value(), 0.5f, 0.001f);
    IMetadataService& metadata = Metadata();
    metadata._onDownloadedCountUpdate.Raise(10);
    Run(1);
    EXPECT_NEAR(bar->Value(), 0.61f, 0.001f);
    metadata._onDownloadableCountUpdate.Raise(60);
    Run(1);
    EXPECT_NEAR(bar->Value(), 0.61f, 0.001f);

    metadata._onDownloadableCountUpdate.Raise(10);
    Run(14);
    EXPECT_FALSE(splash.Find("Downloading")->IsShown());
    EXPECT_TRUE(splash.Find("Verifying")->IsShown());
}
