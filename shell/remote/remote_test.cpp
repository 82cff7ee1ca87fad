#include "core/single/ui_lock_provider.h"
#include "engine/device/device.h"
#include "engine/device/messages.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/qirel_utility.h"
#include "shell/remote/action_queue_manager.h"
#include "shell/remote/firebase_push_service.h"
#include "shell/remote/notify_data_presenter.h"
#include "shell/screens/ui_manager.h"
#include <gtest/gtest.h>

namespace {

/// Creates the objects that handle push messages. The child is in DeliverablesScene, where most messages have to wait.
class Messages : public testing::Test {
protected:
    Messages()
    {
        Pack("Scenes/DeliverablesScene", R"([{ "UILockProvider": {} }])");
        Pack("Scenes/HomeScene", R"([{ "UILockProvider": {} }])");
        Pack("Scenes/Gallery", "[]");
        _app.push_back(&Copy(*Packed("Prefabs/UIManager"), nullptr));
        _app.push_back(&Make("Queue", nullptr).Add<ActionQueueManager>().Owner());
        _app.push_back(&Make("Calls", nullptr).Add<NotifyDataPresenter>().Owner());
        _app.push_back(&Make("Push", nullptr).Add<FirebasePushService>().Owner());
        Device::Did.Add(UIManager::instance(), [this](std::string_view what) { _did += what; });
        Open("DeliverablesScene");
    }
    ~Messages() override
    {
        for (const Ref<Object>& object : _app)
            object->Destroy();
        World::Frame(0.02);
    }
    static void Open(std::string_view scene)
    {
        Scenes::Load(scene);
        World::Frame(0.02);
        World::Frame(0.02);
    }
    static void Receive(std::string json)
    {
        PushMessages::Data data;
        data["what"] = std::move(json);
        data["more"] = R"({ "$type": "OpenSceneNotif", "_scene": "HomeScene" })";
        PushMessages::Receive(data);
        World::Frame(0.02);
    }
    static void PassGate()
    {
        if (auto gate = UIManager::GetUI<ParentalLockUI>())
            gate->_successAction();
    }
    std::vector<Ref<Object>> _app;
    std::string _did;
};

struct Noted final : ActionQueueItem {
    Noted(std::string& notes, int priority) : ActionQueueItem(priority), _notes(notes) {}
    void ShowAction() override { _notes += std::to_string(_priority), Retire(); }
    std::string& _notes;
};

}

TEST_F(Messages, ScreensWaitUntilTheChildIsAtHome)
{
    Receive(R"({ "$type": "NotifyDisplayScreen, App", "_screenName": "OneButtonPopup", "_methodName": "ShowMessage",
                 "_parameters": "hi" })");
    EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>());
    Open("HomeScene");
    auto popup = UIManager::GetUI<OneButtonPopup>();
    ASSERT_TRUE(popup);
    EXPECT_GT(popup->Get<Canvas>()->GetOrder(), 0) << "in front of the scene";
    popup->OnButtonPress();
    EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>());
}

TEST_F(Messages, OpenOnlyScreensThatCanStandAlone)
{
    Open("HomeScene");
    for (const char* screen :
         {R"("OneButtonPopup")", R"("OneButtonPopup", "_methodName": "ShowMessage")", R"("LoadingUI")",
          R"("LogoutConfirmationPopup", "_methodName": "Logout")", R"("../UI/ForceUpdatePopup")", R"("NoSuch")"}) {
        Receive(std::string(R"({ "$type": "NotifyDisplayScreen", "_screenName": )") + screen + "}");
        EXPECT_FALSE(UIManager::IsShowingUI<ScreenBase>()) << screen;
    }
    for (const char* scene : {"Gallery", "TemplateScene", "DeliverablesScene"}) { // the last needs a signed-in child
        Receive(std::string(R"({ "$type": "OpenSceneNotif", "_scene": ")") + scene + "\"}");
        EXPECT_EQ(Scenes::Current(), "HomeScene") << scene;
    }
}

TEST_F(Messages, OpenScenesAndAddresses)
{
    Receive(R"({ "$type": "NotifyOpenURL", "_url": "https://school.example/news" })");
    Receive(R"({ "$type": "NotifyCustomCall", "_methodName": "Destroy" })");
    Receive("no record");
    Receive(R"({ "$type": "Unheard", "_scene": "HomeScene" })");
    EXPECT_EQ(Scenes::Current(), "DeliverablesScene") << "only the first entry counts";
    EXPECT_EQ(_did.find("school.example"), _did.npos) << "addresses open when the child is at home";
    Receive(R"({ "$type": "OpenSceneNotif", "_scene": "HomeScene" })");
    EXPECT_EQ(Scenes::Current(), "HomeScene");
    World::Frame(0.02); // the waiting actions run only after the scene has started
    EXPECT_EQ(_did.find("school.example"), _did.npos) << "a child stays inside";
    Receive(R"({ "$type": "NotifyOpenURL", "_url": "https://stranger.example" })");
    PassGate();
    EXPECT_NE(_did.find("school.example"), _did.npos) << _did;
    EXPECT_EQ(_did.find("stranger.example"), _did.npos) << "the gate leads to the address for which it was opened";
}

TEST_F(Messages, OpenWebPagesOnly)
{
    Open("HomeScene");
    const auto open = [&](const std::string& address) {
        _did.clear();
        Receive(R"({ "$type": "NotifyOpenURL", "_url": ")" + address + "\" }");
        PassGate();
        return _did.find("opens ") != _did.npos;
    };
    for (const char* address :
         {"ssh://school.example", "smb://school.example/all", "vbscript:x", "blob:https://x.example",
          "whatsapp://send?text=x", "intent:x", "school.example", "https:", ""})
        EXPECT_FALSE(open(address)) << address;
    for (const char* address : {"https://school.example/news", "HTTP://school.example"})
        EXPECT_TRUE(open(address)) << address;
}

TEST_F(Messages, ThatWaitGoWithTheirChild)
{
    Receive(R"({ "$type": "NotifyOpenURL", "_url": "https://school.example/news" })");
    QirelUtility::ForgetStudent();
    Open("HomeScene");
    EXPECT_EQ(_did.find("school.example"), _did.npos);
}

TEST_F(Messages, RunOneAfterAnotherTheMostUrgentFirst)
{
    auto& queue = *ActionQueueManager::instance();
    auto lock = UILockProvider::instance();
    auto& reader = Make("Reader", nullptr).Add<OneButtonPopup>();
    lock->AcquireLock(reader);
    std::string notes;
    for (const int priority : {5, 1, 2, 4})
        queue.MoveToQueue(std::make_unique<Noted>(notes, priority));
    EXPECT_EQ(notes, "") << "somebody else has the screen";
    Open("HomeScene"); // its lock is free
    EXPECT_EQ(notes, "1245");
}

namespace {
struct Lent final : ActionQueueItem {
    Lent() : ActionQueueItem(9) {}
    void ShowAction() override { ADD_FAILURE() << "somebody else does it"; }
    bool _requiresExternalHandler() const override { return true; }
};
}

TEST_F(Messages, SomeAreCarriedOutByOthers)
{
    auto& queue = *ActionQueueManager::instance();
    int lent = 0;
    const uint32_t handler = queue.RegisterExternalHandler([&](ActionQueueItem&) { ++lent; });
    queue.MoveToQueue(std::make_unique<Lent>());
    std::string notes;
    queue.MoveToQueue(std::make_unique<Noted>(notes, 1));
    EXPECT_EQ(lent, 1);
    EXPECT_EQ(notes, "") << "the screen is taken until it is done";
    queue.CurrentIndexItemExpired();
    EXPECT_EQ(notes, "1");
    queue.UnregisterExternalHandler(handler);
    EXPECT_TRUE(UILockProvider::instance()->_isLockFree());
}
