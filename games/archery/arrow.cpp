#include "games/archery/arrow.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "games/archery/bow.h"
#include "games/archery/scores.h"
#include "games/archery/target.h"
#include "games/kit/named.h"

namespace archery {

COMPONENT(Arrow);
COMPONENT(ArrowDirection);
COMPONENT(ArrowHead);

static float Between(float value, float a, float b) { return Clamp(value, std::min(a, b), std::max(a, b)); }

void Arrow::PullTo(Point place, Point rest, Point farthest)
{
    place = {Between(place._x, rest._x, farthest._x), Between(place._y, rest._y, farthest._y)};
    Owner().SetWorldPosition(place);
    _power = Distance(place, rest) * _powerFactor;
}

Point Arrow::Force() const { return (Owner().WorldRotation() * Point3{0, 1, 0}).Flat() * _power; }

void Arrow::Launch(Point force)
{
    Find("ArrowCatchPoint/trail")->Show();
    Body& body = *Get<Body>();
    body.SetKind(BodyKind::Dynamic);
    body.SetVelocity({});
    body.AddForce(force);
}

void Arrow::DestroyArrow()
{
    if (Target* target = Target::instance()) {
        Burst("Puff", target->Owner(), 2);
        target->SetRandomPosition();
        Tween::Punch(*target->Find("Board"), 0.2f);
        AudioClips::instance()->PlayBubblePopSFX();
    }
    BowController::instance()->CreateArrow();
    Destroy();
}

void ArrowDirection::OnFrame()
{
    const Body& body = *Get<Body>();
    if (!body.IsDynamic() || body.Velocity() == Point{})
        return;
    Owner().SetAngle(DegreesOf(body.Velocity()) - 90);

    const Point least = Camera::Main()->FromPart({0, 0, 0}).Flat() - _offset;
    const Point size = Camera::Main()->FromPart({1, 1, 0}).Flat() + _offset - least;
    if (Contains({least._x, least._y, size._x, size._y}, Owner().WorldPosition().Flat()))
        return;
    BowController::instance()->CreateArrow();
    Destroy();
    GameManager::instance()->CheckArrowsNumber();
}

void ArrowHead::HearCollision(const Contact& contact)
{
    // An arrow that lands between two rings touches both. Only the first one counts.
    if (!IsShown() || !contact._object || !GameKit::IsNamed(contact, "Collider"))
        return;
    Object& arrow = *Owner().Parent();
    Hide();
    arrow.Get<Body>()->SetKind(BodyKind::Moved);
    arrow.Get<Body>()->SwitchOn(false);
    arrow.SetWorldPosition(contact._point.Flat());
    arrow.SetParent(contact._object.Get(), Keep::World);

    Score(contact._name.Text());
    FindObject("PlusScoreEffect")->Get<Animator>()->SetTrigger("Show");
    AudioController::Current().PlayPowerUp();
    AudioClips::instance()->PlayArrowImpactSFX();
    Burst("Sparkle", arrow);
    arrow.Get<Animator>()->SetTrigger("Hide");
    GameManager::instance()->CheckArrowsNumber();
}

void ArrowHead::Score(std::string_view ring) const
{
    DataManager& data = *DataManager::instance();
    for (int points = 10; points <= 50; points += 10) {
        if (ring != std::to_string(points) + "Point-Collider")
            continue;
        data.SetCurrentScore(data.CurrentScore() + points);
        FindObject("PlusScoreEffect")->Get<Sprite>()->SetPicture(_plusScore.at(size_t(points / 10 - 1)));
        if (points == 50) {
            data.SetNumberOfArrows(data.NumberOfArrows() + 2);
            Burst("Confetti", Target::instance()->Owner(), 1.2f);
            FindObject("PlusArrowEffect")->Get<Animator>()->SetTrigger("Show");
        }
    }
}

}
