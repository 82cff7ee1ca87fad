#include "games/shooting_gallery/sgt_game_controller.h"
#include "core/extensions/collections.h"
#include "engine/device/device.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "games/host/guide/guide.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/game_popups.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <cmath>

namespace shooting_gallery {

COMPONENT(HandleShootingGalleryBehaviour);
COMPONENT(SGTGameController);

static HandleShootingGalleryBehaviour& Host() { return *FirstInScene<HandleShootingGalleryBehaviour>(); }

// ---- the adapter ----

GameResult HandleShootingGalleryBehaviour::Result() const { return {GameStore::GetInt(PLAYER_PREFS_HIGHSCORE)}; }

void HandleShootingGalleryBehaviour::LoadGameplay()
{
    if (_range)
        _range->Destroy();
    MainMenuCanvas->Hide();
    SwitchHud();
    _range = &Copy(*GameplayPrefab, &Owner());
}

void HandleShootingGalleryBehaviour::Restart()
{
    After(0.5f, [this] { LoadGameplay(); });
}

void HandleShootingGalleryBehaviour::SetScore(int score)
{
    if (gamePlayHeader)
        gamePlayHeader->SetScore(score);
}

// ---- a game ----

void SGTGameController::OnStart()
{
    movingTargets = _rows->GetAllBelow<SGTTarget>();
    aimPosition = Screen::Size() / 2;
    ammoLeft = ammo;
    UpdateLevel();
    ChangeScore(0);
    Start(SendWaves());
}

void SGTGameController::OnFrame()
{
    if (startDelay > 0) {
        startDelay -= Time::Frame();
        return;
    }
    for (SGTTarget* target : movingTargets)
        target->Glide(Now().movingSpeed * _unit * Time::Frame(), _rows->Size()._x / 2);
    if (isGameOver) {
        if (auto popup = FirstInScene<GameOverPopup>(); popup && Input::WentDown(Key::Enter))
            popup->OnPressRestartButton();
        return;
    }
    if (Input::WentDown(Key('R')))
        Reload();
    Aim();
    ShowFirstHelp();
    timeLeft -= Time::Frame();
    timeText->SetText(TwoDigits(timeLeft));
    if (timeLeft <= 0)
        End(soundGameOver);
}

Routine SGTGameController::SendWaves()
{
    for (co_await Seconds(startDelay); !isGameOver; co_await Seconds(showDelay))
        ShowTargets(Now().maximumTargets);
}

void SGTGameController::ShowTargets(int count)
{
    for (int tries = 5 * count; tries > 0 && count > 0; --tries)
        if (SGTTarget& target = *GetRandom(movingTargets);
            std::abs(target.Owner().Anchored()._x) < targetShowArea * _unit) {
            target.ShowTarget(hideDelay);
            --count;
        }
    streak = 1;
}

void SGTGameController::Pause()
{
    Time::Scale = 0;
    gameCanvas->Hide();
}

void SGTGameController::Unpause()
{
    Time::Scale = gameSpeed;
    gameCanvas->Show();
}

void SGTGameController::ShowFirstHelp()
{
    const auto up = std::ranges::find_if(movingTargets, &SGTTarget::IsUp);
    _firstHelp->SetShown((HasStoppedAt(score) || score == 0) && up != movingTargets.end());
    if (_firstHelp->IsShown())
        _firstHelp->SetWorldPosition((*up)->Face().WorldPosition());
}

// ---- throwing ----

/// The crosshair comes with the first arrow key. From then on it also follows the mouse.
void SGTGameController::Aim()
{
    const PointerState& pointer = Input::Pointer();
    if (pointer._isDown || pointer._movement != Point{}) {
        usingMouse = true;
        aimPosition = pointer._position;
    }
    if (Device::IsHandheld)
        return;
    if (Input::RawStick() != Point{}) {
        usingMouse = false;
        crosshair->Show();
    }
    aimPosition += Input::Stick() * crosshairSpeed * _unit * Time::Frame();
    aimPosition = {Clamp(aimPosition._x, 0, Screen::Width()), Clamp(aimPosition._y, 0, Screen::Height())};
    crosshair->SetWorldPosition(aimPosition);
    if (!usingMouse && Input::WentDown(Key::Space))
        Shoot();
}

void SGTGameController::Shoot()
{
    if (startDelay > 0 || ammoLeft <= 0 || Time::Frame() == 0 || isGameOver)
        return;
    if (Input::Pointer()._wentDown)
        aimPosition = Input::Pointer()._position;
    Copy(*shotObject, &Owner()).SetWorldPosition(aimPosition);
    for (SGTTarget* target : movingTargets)
        if (!isGameOver && target->HitTarget(aimPosition))
            HitBonus();
}

void SGTGameController::HitBonus()
{
    Announce(*bonusEffect, "+" + std::to_string(hitTargetBonus * streak), aimPosition)
        .SetAngle(float(Random::Whole(-10, 10)));
    ChangeScore(hitTargetBonus * ++streak);
}

Object& SGTGameController::Announce(const Object& effect, std::string_view text, Point screen)
{
    Object& made = Copy(effect, &Owner());
    made.SetWorldPosition(screen);
    made.Find<Text>("Rising/Text")->SetText(text);
    return made;
}

void SGTGameController::Reload()
{
    ammoLeft = ammo;
    UpdateAmmo();
    GameAudio().PlaySecondarySFXSound(soundReload);
}

void SGTGameController::UpdateAmmo()
{
    if (!ammoBar)
        return;
    ammoBar->SetSize({float(ammoLeft) * ammoBarWidth, ammoBar->Size()._y});
    ammoBar->Find("Empty")->SetSize({float(ammo) * ammoBarWidth, ammoBar->Size()._y});
}

// ---- levels and the end ----

void SGTGameController::ChangeScore(int change)
{
    Host().SetScore(score += change);
    BaseGameBehaviour::KeepResult(score);
    if (score >= Now().scoreToNextLevel && currentLevel + 1 < int(levels.size())) {
        ++currentLevel;
        UpdateLevel();
        Announce(*_timeEffect, "+" + std::to_string(int(Now().timeBonus)),
                 timeText->Owner().WorldPosition().Flat() - Point{0, 2 * _unit});
        GameAudio().PlaySecondarySFXSound(soundLevelUp);
    } else if (score >= Now().scoreToNextLevel && !isEndless)
        End(soundVictory, true);
    const int before = currentLevel > 0 ? levels.at(size_t(currentLevel - 1)).scoreToNextLevel : 0;
    progressCanvas->Set(float(score - before) / float(Now().scoreToNextLevel - before));
}

void SGTGameController::UpdateLevel()
{
    _levelText->SetNumber(currentLevel + 1);
    timeLeft += Now().timeBonus;
    timeText->SetText(TwoDigits(timeLeft));
    ammo = Now().ammo;
    UpdateAmmo();
}

void SGTGameController::End(Clip sound, bool isWon)
{
    if (std::exchange(isGameOver, true))
        return;
    gameCanvas->Hide();
    GameStore::Raise(PLAYER_PREFS_HIGHSCORE, score);
    Host().ShowGameOver(score, {._again = [] { Host().Restart(); }});
    if (const auto popup = FirstInScene<GameOverPopup>(); popup && isWon)
        popup->Praise();
    GameAudio().PlayPrimarySFXSound(std::move(sound));
}

bool SGTGameController::HearBack()
{
    auto popup = FirstInScene<GameOverPopup>();
    if (popup)
        popup->OnPressCloseButton();
    return popup;
}

}
