#include "games/airplane_runner/screens.h"
#include "engine/motion/looks.h"
#include "engine/ui/input.h"
#include "games/airplane_runner/qs_game_manager.h"
#include "games/host/screens/game_headers.h"
#include "shell/screens/ui_manager.h"

namespace airplane_runner {

COMPONENT(AirPlaneGameSplash);
COMPONENT(AirPlaneGameTutorial);
COMPONENT(BtnJump);

void AirPlaneGameSplash::OnStart()
{
    UIManager::LoadUI<SplashHeader>(true).Populate(GameConstants::PLAYER_NAME, {},
                                                   std::to_string(BaseGameBehaviour::InputParameters()._coinsCollected),
                                                   While(this, [this] { _behaviour->OnClickQuit(); }));
    GameAudio().Say(_gameNameSfx);
    After(2, [this] { _aircraftAnimator->SwitchOn(false); });
}

void AirPlaneGameSplash::OnPressStart()
{
    GameAudio().PlayPrimarySFXSound(_clickSfx);
    UIManager::DestroyUI<SplashHeader>();
}

void AirPlaneGameTutorial::Show(Action finish)
{
    Owner().Show();
    Sounds().UseArrowsSFX();
    _finish = std::move(finish);
}

void AirPlaneGameTutorial::OnPressTutorialTap()
{
    _animator->Play("TutorialPlayerJump");
    Sounds().JumpSfx();
    Start(CheckTutorialOver());
}

Routine AirPlaneGameTutorial::CheckTutorialOver()
{
    co_await Seconds(1.5f);
    if (++_tapCount == 2 && _finish)
        _finish();
}

void BtnJump::OnFrame()
{
    if (Input::Pointer()._wentDown && !Input::IsOverUi()) {
        Sounds().ClickSfx1();
        Flight()._busyGame = false;
        Looks::SetPicture(Owner(), _sprites.at(1));
    }
    if (Input::Pointer()._wentUp)
        Looks::SetPicture(Owner(), _sprites.at(0));
}

void BtnCommon::ChangeSpriteClick()
{
    Looks::SetPicture(Owner(), _spriteClick);
    ChangeSpriteClick(_spriteOriginal);
}

void BtnCommon::ChangeSpriteClick(Picture later)
{
    After(0.15f, [this, later] { Looks::SetPicture(Owner(), later); });
}

}
