#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace BilliardGolf {

class LevelManager;

/// Lets an author build a course. A button adds a piece, a drag moves it, and other buttons change the piece touched
/// last.
class LevelEditorScreen final : public Component {
public:
    // bound to the buttons
    void Add(Ref<Object> original);
    void TurnPiece(float degrees);
    void Stretch(Point3 by);
    void RemovePiece();
    void Leaf(int levels); // moves on by this many levels in the file, or back
    void Overwrite();
    void SaveAsNew();

private:
    void OnStart() override;
    void OnFrame() override;
    Object* PieceAt(Point screen) const;
    void ShowNumber();
    void Report(bool isSaved);

    Needed<LevelManager> _levels;
    Needed<Text> _number;
    Needed<Object> _marker, _saved, _refused;

    int _levelNumber = 1;
    Ref<Object> _chosen;
    Point3 _grip; // from the finger to the piece

    DESCRIBE(LevelEditorScreen, Component, _levels, _number, _marker, _saved, _refused, Add, TurnPiece, Stretch,
             RemovePiece, Leaf, Overwrite, SaveAsNew)
};

}
