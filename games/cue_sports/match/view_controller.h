#pragma once
#include "dependencies_container.h"
#include "engine/scene/needed.h"

namespace engine {
class Camera;
}

namespace CueSports {

/// Two views of the table: from above, and from behind the cue ball.
class ViewController final : public MatchPart {
public:
    bool ShowingTopDown() const { return showingTopDown; }
    void ShowTopDown(bool topDown);
    void ToggleView() { ShowTopDown(!showingTopDown); } // called by the button
    Point OnScreen(Point3 place) const;
    /// Returns the place on the table that is seen at this point of the screen. The place is as high as a ball's
    /// middle.
    Point3 OnTable(Point screen) const;

    Event<bool> OnCameraViewChange; // raised with true if the view is from above now

private:
    void OnLateFrame() override;
    void FitTable() const;
    const Camera& GetActiveCamera() const;
    Needed<Camera> cameraTopDown, cameraBehindShot;
    std::vector<Ref<Object>> tableRooms; // parts of the screen that the controls leave free
    Point tableSize;
    bool showingTopDown = true;
    DESCRIBE(ViewController, MatchPart, cameraTopDown, cameraBehindShot, tableRooms, tableSize, ToggleView)
};

}
