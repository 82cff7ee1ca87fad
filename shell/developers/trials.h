#pragma once
#include "backend/records/login.h"
#include "engine/core.h"

namespace engine {
class LivePicture;
}

// For the developers' test scenes. With each of these components, you can try out one thing by hand.

/// Shares a text with other apps, alone or with a picture of the screen.
class ShareTest final : public Component {
public:
    void ShareText();
    void ShareTextAndImage();
    static std::string TakeScreenshot(); // returns the path of the file

    DESCRIBE(ShareTest, Component, ShareText, ShareTextAndImage)
};

/// Plays a film from an address.
class StreamVideo final : public Component {
public:
    void PlayVideo(std::string_view url);
    void DestroyOldVideo();

private:
    Routine Play(std::string url);
    Ref<LivePicture> image;

    DESCRIBE(StreamVideo, Component, image, PlayVideo, DestroyOldVideo)
};

/// Uploads the picture "testImageToupload.png" of the data folder as soon as the app is ready.
class UploadTest final : public Component {
    void OnStart() override;
    void OnPlayerReady();

    DESCRIBE(UploadTest, Component)
};

/// Shows who is signed in, and asks the school for that child's notifications.
class SimulateLogin final : public Component {
public:
    void TestGetNotifications();
    void TestLogin() {}

private:
    void OnStart() override;
    Profile LoggedInStudentData;

    DESCRIBE(SimulateLogin, Component, LoggedInStudentData, TestGetNotifications, TestLogin)
};

/// Does nothing yet.
class testspeech final : public Component {
public:
    static testspeech* instance() { return _instance.Get(); }
    void nextImage() {}

private:
    void OnStart() override { _instance = this; }
    static inline Ref<testspeech> _instance;

    DESCRIBE(testspeech, Component, nextImage)
};

struct AudioTools {
    /// Multiplies each sample, and returns the same list.
    static std::vector<float>& IncreaseVolume(std::vector<float>& samples, float volumeMultiplier);
};
