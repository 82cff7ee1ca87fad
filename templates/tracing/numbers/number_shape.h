#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"
#include "templates/tracing/numbers/path.h"

namespace tracing {

/// One numeral that the child writes. The object's name begins with the numeral's title and a hyphen. Its animator
/// moves the child object "TracingHand" along each stroke, to show how it is written.
class NumberShape final : public Component {
public:
    void Spell();
    std::string GetTitle() const;
    int GetCurrentPathIndex() const; // returns the first path that isn't completed, or -1
    bool IsCurrentPath(const Path* path) const;
    void ShowPathNumbers(int index);

    void EnableTracingHand();
    void EnableTracingHandIn(float seconds);
    void DisableTracingHand(); // also cancels EnableTracingHandIn
    void ShowTracingHand(bool isShown) const;

    std::vector<Needed<Path>> paths;
    int threeStarsTimePeriod = 0, twoStarsTimePeriod = 0; // seconds
    std::string WorksheetUrl;
    bool completed = false;

private:
    void OnStart() override;

    Clip clip;

    DESCRIBE(NumberShape, Component, paths, clip, threeStarsTimePeriod, twoStarsTimePeriod, WorksheetUrl)
};

/// All numerals, in the order in which the album shows them. The numeral with the ID n is entry n - 1 of `shapes`.
class ShapesManager final : public PersistentSingleton<ShapesManager>, public ChecksItself {
public:
    int Count() const { return int(shapes.size()); }

    std::vector<Needed<Object>> shapes;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(ShapesManager, PersistentSingleton<ShapesManager>, shapes)
};

class AudioSources final : public PersistentSingleton<AudioSources> {
public:
    static Speaker* Effects(); // returns the Speaker for sound effects (the second in audioSources), or null
    static void PlayEffect(Clip clip);
    void PlayBubbleSFX() { PlayEffect(bubbleSFX); }

private:
    std::vector<Ref<Speaker>> audioSources;
    Clip bubbleSFX;

    DESCRIBE(AudioSources, PersistentSingleton<AudioSources>, audioSources, bubbleSFX, PlayBubbleSFX)
};

/// Saves and loads what the signed-in child has reached with each numeral. `id` is the numeral's ID.
struct DataManager {
    static int GetShapeStars(int id); // 0 to 3
    static void SaveShapeStars(int id, int stars);
    static bool IsShapeLocked(int) { return false; }
    static void SaveShapeLockedStatus(int id, bool isLocked);
    static bool HasShapePathColor(int id, const Path& path);
    static Colour GetShapePathColor(int id, const Path& path); // returns white if no colour is saved
    static void SaveShapePathColor(int id, const Path& path, Colour colour);
    static void ResetGame();
};

}
