#pragma once
#include "content/activity/tests/playing_activity.h"
#include "content/hints/way_on.h"
#include "engine/capture/device_camera.h"
#include "engine/capture/microphone.h"
#include "engine/device/permissions.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/net/http.h"
#include "engine/scene/app.h"
#include "engine/storage/files.h"
#include "engine/ui/devices/hand.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include <cmath>

/// Base of tests in which a signed-in child has a camera, and a microphone that hears a tone.
class PlayingRecording : public PlayingActivity {
protected:
    static constexpr int64_t Maryam = 1001;

    PlayingRecording()
    {
        SignInAs(Maryam);
        Samples tone{8000, 1, std::vector<int16_t>(8000 * 30)};
        for (size_t i = 0; i < tone._values.size(); ++i)
            tone._values[i] = int16_t(9000 * std::sin(double(i) / 3));
        Files::Write("tone.wav", ToWav(tone));
        Microphone::UseFile(Files::SystemPath("tone.wav"));
        ShowToCamera(200);
    }
    ~PlayingRecording() override
    {
        Http::PretendOffline = false;
        Microphone::UseFile("");
        DeviceCamera::UseFiles({});
        for (const Permission permission : {Permission::Camera, Permission::Microphone})
            Permissions::SetAnswer(permission, PermissionAnswer::Granted);
    }

    /// Chooses what the camera sees when it is started the next time: a picture with a red upper half and a black lower
    /// half. `red` is the brightness of the red, from 0 to 255. In a picture's data, the lowest row comes first.
    static void ShowToCamera(uint8_t red)
    {
        constexpr int Width = 64, Height = 48;
        std::vector<uint8_t> rgba;
        for (int i = 0; i < Width * Height; ++i)
            rgba.insert(rgba.end(), {uint8_t(i < Width * Height / 2 ? 0 : red), 0, 0, 255});
        Files::Write("seen.png", WritePng(Width, Height, rgba.data()));
        DeviceCamera::UseFiles({Files::SystemPath("seen.png")});
    }

    void Open(std::string_view id)
    {
        Play(Content(id));
        RunUntilReady();
        Run(0.1f);
    }
    bool CanPress(std::string_view name) const
    {
        const Object* seen = Seen(name);
        return seen && seen->Get<Control>()->IsUsable() && Hand::CanReach(*seen);
    }
    void Press(std::string_view name) const
    {
        RunUntil([&] { return CanPress(name); });
        ASSERT_TRUE(CanPress(name)) << name;
        Touch(*Seen(name));
    }
    /// Checks that hints would lead an idle child to this button. Then presses the button.
    void PressAsLed(std::string_view name) const
    {
        RunUntil([&] { return CanPress(name); });
        const Ref<WayOn> way = WayOn::Open();
        EXPECT_TRUE(way && &way->Owner() == Seen(name)) << name;
        Press(name);
    }
    std::string Clock() const { return std::string(Seen("Clock")->GetBelow<Text>()->Written()); }
    static void LoseFocus()
    {
        App::SetFocus(false);
        App::SetPaused(true);
        App::SetPaused(false);
        App::SetFocus(true);
        Run(0.1f);
    }

    void Confirm(std::string_view messageKey) const
    {
        RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
        EXPECT_EQ(Says("Message"), Localized(messageKey));
        Run(0.5f);
        Tap("Ok");
        Run(0.5f);
    }
    void BringNetworkBack() const
    {
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        Http::PretendOffline = false;
        Run(0.5f);
        Tap("Retry");
    }
    void ExpectCompletion() const
    {
        RunUntil([this] { return _reports > 0; });
        EXPECT_EQ(_outcome, GameplayProgress::Complete);
    }

    /// Returns the paths of the files that the school has received for the content `id`. The test fails if a file isn't
    /// of the given kind, such as "AUDIO".
    std::vector<std::string> AtTheSchool(std::string_view id, std::string_view kind) const
    {
        std::vector<std::string> paths;
        const school::Kept kept = _school.KeptOf(Maryam);
        if (const auto sent = kept._assets.Find(id))
            for (const auto& asset : sent->_assets) {
                EXPECT_EQ(asset._type, kind);
                paths.push_back(_school.UploadFolder() + asset._url.substr(asset._url.rfind('/')));
            }
        return paths;
    }
    static size_t FilesOnDevice(std::string_view folder, std::string_view beginning = "")
    {
        return size_t(
            std::ranges::count_if(Files::List(folder), [&](auto& name) { return name.starts_with(beginning); }));
    }
};
