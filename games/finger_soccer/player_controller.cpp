#include "player_controller.h"
#include "engine/draw/camera.h"
#include "engine/ui/input.h"
#include "global_game_manager.h"
#include <algorithm>
#include <cmath>

namespace FingerSoccer {

COMPONENT(playerController);

constexpr float ShortestPull = 0.75f, PowerOfAUnit = 9;

Point FingerOnField() { return Camera::Main()->ToWorld(Input::Pointer()._position).Flat(); }

static float Capped(Point pull) { return std::min(Length(pull), Match().maxDistance); }

bool playerController::IsJustTouched() const
{
    if (!Input::Pointer()._wentDown || Input::IsOverUi())
        return false;
    const auto fromFinger = [](const Disc* disc) { return Distance(disc->Place(), FingerOnField()); };
    return fromFinger(this) <= reach && std::ranges::min(Owner().GetAbove<Team>()->Discs(), {}, fromFinger) == this;
}

void playerController::OnFrame()
{
    Disc::OnFrame();
    const bool canShoot = IsOnTurn() && Match().IsWaitingForShot() && !IsGliding() && Time::Scale > 0;
    _isHeld = canShoot && (_isHeld || IsJustTouched());

    const Point pull = _isHeld ? FingerOnField() - Place() : Point{};
    const bool isPulled = Length(pull) >= ShortestPull;
    _isHeld = _isHeld && Input::Pointer()._isDown;
    aimDisplay->SetShown(isPulled && _isHeld);
    if (isPulled)
        _isHeld ? ShowAim(pull) : Shoot(pull);
}

void playerController::ShowAim(Point pull) const
{
    const float size = std::log2(Capped(pull) * 0.5f + 1) * 2.2f * 3 + 1;
    aimDisplay->SetAngle(DegreesOf(-pull));
    arrowPlane->SetScale(size);
    shootCircle->SetScale(size);
    aimArrow->SetScale(float(Match().SettingsOf(GetSide())._aim) / 2.5f + 1.5f);
    helperBegin->SetWorldPosition(Place() + pull);
    helperEnd->SetWorldPosition(Place() - pull);
}

void playerController::Shoot(Point pull)
{
    const float power = Capped(pull) * PowerOfAUnit * Match().SettingsOf(GetSide()).PowerFactor();
    Kick(Direction(-pull) * (power >= 40 ? power * 0.85f : power));
}

}
