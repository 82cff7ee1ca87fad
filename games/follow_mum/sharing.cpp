#include "games/follow_mum/sharing.h"
#include "core/extensions/strings.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"

namespace follow_mum {

COMPONENT(ScreenshotSharer);
COMPONENT(ShareUIController);

Routine ScreenshotSharer::Capture()
{
    co_await EndOfFrame();
    CapturedScreenshot = Camera::Main()->Picture(int(Screen::Pixels()._x), int(Screen::Pixels()._y));
}

std::string ScreenshotSharer::ShareText(int score) const
{
    std::string tag = "#" + _appName, text = _shareMessage;
    std::erase(tag, ' ');
    const std::pair<std::string_view, std::string> blanks[] = {
        {"[score]", std::to_string(score)}, {"[AppName]", _appName}, {"[#AppName]", tag}};
    for (const auto& [blank, words] : blanks)
        text = Replaced(std::move(text), blank, words);
    return text;
}

void ShareUIController::OnEnable()
{
    _staticImage->SetTexture(ImgTex);
    _staticImage->SetShown(bool(ImgTex));
    _noImageMsg->SetShown(!ImgTex);
}

void ShareUIController::SharePNG() const
{
    Log(ImgTex ? "Sharing is not available." : "SharePNG failed: no captured screenshot.");
}

}
