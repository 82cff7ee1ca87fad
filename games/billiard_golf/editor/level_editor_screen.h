#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace BilliardGolf {

class LevelManager;

/// Lets an author build a course. There is a button to add each kind of piece. The author drags a piece to move it. The
/// other buttons change the piece that was touched last.
class LevelEditorScreen final : public Component {
public:
    // The screen's buttons call these functions.
    void Add(Ref<Object> original);
    void TurnPiece(float degrees);
    void Stretch(Point3 by);
    void RemovePiece();
    void Leaf(int levels); // 1 opens the next level in the file, -1 the previous one, and so on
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
    Point3 _grip; // the vector from the finger to the piece

    DESCRIBE(LevelEditorScreen, Component, _levels, _number, _marker, _saved, _refused, Add, TurnPiece, Stretch,
             RemovePiece, Leaf, Overwrite, SaveAsNew)
};

}
