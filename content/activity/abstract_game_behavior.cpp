#include "content/activity/abstract_game_behavior.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "content/assets/remote_assets_resolver.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/ui/looks/live_picture.h"
#include <algorithm>
#include <cctype>

COMPONENT(GameControls);

const ::TemplatesCommonData& GameActivity::TemplatesCommonData()
{
    return *Packed<::TemplatesCommonData>("Scriptable_Objects/GamesCommonData");
}

void GameActivity::OnCorrectAttempt(Action)
{
    ++Progress().TotalAttempts();
    ++Progress().CorrectAttempts();
    if (GameUI && GameUI->_hudScore)
        GameUI->_hudScore->SetScoreWithEffect(std::to_string(Progress().CorrectAttempts()));
}

void GameActivity::OnWrongAttempt(Action) { ++Progress().TotalAttempts(); }

void GameActivity::PrepareDownloadables()
{
    _bundleName = std::string(NameOfType(Content()._contentType)) + "bundle";
    std::ranges::transform(_bundleName, _bundleName.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    AddBundleFromName(_bundleName);
}

void GameActivity::LoadBundle()
{
    const auto make = [this](const Bundle& bundle) {
        const Object* game = bundle ? bundle.FindObject(_bundleName) : nullptr;
        if (!game)
            return OnContentDownloadFailed("KEY_DATA_ISSUE");
        _assetBundle = bundle;
        _game = &Copy(*game, nullptr);
        ConfigParams().canvases ? HideBackgrounds() : ShowWorldInWindow();
    };
    ABDownloadManager::instance()->GetDownloadedBundle(::RemoteAssetsResolver::GetABRequest(_bundleName),
                                                       While(this, make));
}

/// Hides the game's background layer, which would cover the game's world. If the game is inside another activity, hides
/// that activity's background layer, too.
void GameActivity::HideBackgrounds()
{
    for (const Object* around = &Owner(); around; around = around->Parent())
        if (const auto layers = around->Get<TemplateCanvases>(); layers && layers->_backgroundCanvas->IsShown()) {
            layers->_backgroundCanvas->Hide();
            _hiddenBackgrounds.push_back(layers->_backgroundCanvas);
        }
}

/// Lets the camera draw the game's world into a picture. This is for games that an interactive film or book opens in a
/// window: the film or book covers the world itself, so the window shows the picture.
void GameActivity::ShowWorldInWindow()
{
    Camera* camera = Camera::Main();
    if (!camera || !_worldPicture)
        return;
    const Point pixels = Screen::Size() * Screen::PixelsInAUnit();
    const std::vector<uint8_t> empty(size_t(pixels._x) * size_t(pixels._y) * 4);
    const Texture seen = Texture::FromPixels(int(pixels._x), int(pixels._y), empty.data());
    camera->SetTarget(seen);
    _worldPicture->SetTexture(seen);
    _worldPicture->Show();
}

void GameActivity::OnDestroy()
{
    ActivityBase::OnDestroy();
    for (const Ref<Object>& background : _hiddenBackgrounds)
        if (background)
            background->Show();
    if (Camera* camera = Camera::Main(); camera && !ConfigParams().canvases)
        camera->SetTarget({});
    if (_game)
        _game->Destroy();
    _assetBundle = {};
}
