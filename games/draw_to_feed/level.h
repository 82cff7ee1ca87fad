#pragma once
#include "engine/draw/line.h"
#include "engine/physics/body.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/strokes/stroke_shapes.h"

namespace draw_to_feed {

enum class ObstacleShape { None, Square, Circle, Polygon, Custom };
DESCRIBE_ENUM(ObstacleShape, None, Square, Circle, Polygon, Custom)
// A Green obstacle stays in place. A Yellow obstacle starts to fall when the child has drawn the first stroke.
enum class ObstacleType { Green, Yellow };
DESCRIBE_ENUM(ObstacleType, Green, Yellow)

/// An obstacle. It creates its own picture and collider.
class Obstacle final : public Component {
public:
    void SetShape(ObstacleShape shape);
    void Release(); // lets the obstacle fall if it is yellow

private:
    void OnCreate() override { SetShape(_shape); }
    strokes::Points Outline() const;
    Colour getColor() const;
    void AddLooks(Object& form) const;

    ObstacleShape _shape = ObstacleShape::None;
    ObstacleType _obstacleType = ObstacleType::Green;
    Colour _obstacleTypeColor{1, 0.79f, 0.24f, 1}; // the colour of yellow obstacles
    Point _size{1, 1};
    strokes::Points _points{{0, 0.8660254f}, {-1, -0.8660254f}, {1, -0.8660254f}}; // the corners of a Polygon
    Picture _customObstacleImg;
    Ref<Object> _form;

    DESCRIBE(Obstacle, Component, _shape, _obstacleType, _obstacleTypeColor, _size, _points, _customObstacleImg,
             SetShape)
};

enum class TutorialType { Auto, Manual };
DESCRIBE_ENUM(TutorialType, Auto, Manual)

/// A level's hint: dashed lines that show the child what to draw, and a pen that can trace them. The more dashes there
/// are, the more ink the child gets for the level. In data files, each dash is one point of its line.
class TutorialSetting final : public Component {
public:
    void ShowDashes(bool shown);
    void StartTutorial();  // the pen traces all lines once
    void RepeatTutorial(); // traces them again and again until a finger comes down; only works after StartTutorial
    void StopCurrentTutorial();
    int InkOfDashes() const;
    std::vector<Point3> PathOf(size_t line) const; // the places in the world that the pen passes, in this order

    TutorialType _tutorialType = TutorialType::Manual;

private:
    void OnFrame() override;
    Routine Trace();

    std::vector<Ref<Line>> _allDashed;
    /// One number for each line. In spite of the name, 0 means that the pen goes backwards, from the last dash to the
    /// first.
    std::vector<int> _isRevert;
    float _intervalTime = 0.4f, _clipTime = 2;
    Needed<Object> _pen;
    Ref<Job> _tracing;
    bool _hasTraced = false, _repeats = false;

    DESCRIBE(TutorialSetting, Component, _tutorialType, _allDashed, _isRevert, _intervalTime, _clipTime, _pen,
             StopCurrentTutorial)
};

/// The hungry animal.
class Character final : public Component {
    DESCRIBE(Character, Component)
};

/// Reports through _met that the character has touched this object. The food and the border of the field have this
/// component.
class CharacterTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;
    Event<> _met;

    DESCRIBE(CharacterTrigger, Component, _met)
};

/// One level. In data files, two markers show where the character and the food belong. When the level is created, the
/// character and the food take the places of these markers.
class Level final : public Component {
public:
    void Release(); // the character and the yellow obstacles begin to fall

    Ref<Object> _character, _target;
    Needed<TutorialSetting> _tutorialSetting;

private:
    void OnCreate() override;
    Object& Replace(Object& marker, const Object& original, Name name, float scale);

    Needed<Object> _characterPosition, _targetPosition, _characterPrefab, _targetPrefab;
    DESCRIBE(Level, Component, _tutorialSetting, _characterPosition, _targetPosition, _characterPrefab, _targetPrefab)
};

}
