#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/host/store/game_constants.h"

namespace follow_mum {

/// Takes a picture of the game and writes a message for it, but sends neither.
class ScreenshotSharer final : public Component {
public:
    Routine Capture();
    std::string ShareText(int score) const;

    bool disableSharing = false;
    Texture CapturedScreenshot;

private:
    std::string _shareMessage = "Awesome! I've just scored [score] in [AppName]! [#AppName]";
    std::string _appName;

    DESCRIBE(ScreenshotSharer, Component, disableSharing, _shareMessage, _appName)
};

/// Shows the picture that a ScreenshotSharer has taken. It doesn't send the picture to anybody, because children play
/// this game.
class ShareUIController final : public Component {
public:
    void SharePNG() const;

    Texture ImgTex;

private:
    void OnEnable() override;

    Needed<Image> _staticImage;
    Needed<Object> _noImageMsg;

    DESCRIBE(ShareUIController, Component, _staticImage, _noImageMsg, SharePNG)
};

}
