#pragma once
#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace FingerSoccer {

enum class Side { First, Second }; // the first one plays towards the right

/// Base of the discs that children and the computer play with.
class Disc : public Component, public HearsCollision {
public:
    Point Place() const { return Owner().Position().Flat(); }
    Side GetSide() const { return Owner()._name == "playerUnit-c#" ? Side::First : Side::Second; }
    void Dress(Picture picture) { flag->SetPicture(picture); }
    void GlideTo(Point place, float speed); // passes through everything in its way; takes 1 / speed seconds
    bool IsGliding() const { return !Get<Collider>()->IsOn(); }
    void Kick(Point impulse); // shoots this disc; a side has one shot in each turn

    void HearCollision(const Contact& contact) override;

protected:
    void OnFrame() override;
    bool IsOnTurn() const;

private:
    Routine Glide(Point place, float speed);

    Needed<Sprite> flag;
    Needed<Object> selectionCircle;
    Clip unitsBallHit, kickSfx;
    Ref<Job> _glide;

    DESCRIBE(Disc, Component, flag, selectionCircle, unitsBallHit, kickSfx)
};

class OpponentUnitController final : public Disc {
    DESCRIBE(OpponentUnitController, Disc)
};

/// One side of a match. Its discs are the child objects below this object.
class Team final : public Component {
public:
    std::vector<Disc*> Discs() const { return Owner().GetAllBelow<Disc>(); }
    void Dress(int team) const;
    void changeFormation(int formation, float speed) const;
    void goToPosition(Point place, float speed) const { Discs().front()->GlideTo(place, speed); }

private:
    DESCRIBE(Team, Component)
};

}
