#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace FingerSoccer {

/// Pauses a match, and asks whether the child wants to leave it. After a match, buttons call Restart, GoToMenu and
/// ContinueTournament.
class PauseManager final : public Component {
public:
    void TogglePause();
    void Restart();
    void GoToMenu();
    void ContinueTournament();

private:
    void OnFrame() override;
    void Pause();
    void Resume();

    Needed<Object> pausePlane; // stops time and sound while it shows
    Ref<Object> formationPlane;

    DESCRIBE(PauseManager, Component, pausePlane, formationPlane, TogglePause, Restart, GoToMenu, ContinueTournament)
};

/// Lets a player choose another formation while the match goes on. The team changes to it after the next goal.
class IngameFormation final : public Component {
public:
    void Open(int player); // 1 or 2
    void Choose(int formation);

private:
    void OnFrame() override;
    std::string_view StoredAs() const;

    std::vector<Ref<Object>> availableFormationButtons;
    Needed<Object> tickGo;
    Needed<Text> requestByLabel;
    Point sketchScale{1, 1};
    int formationChangeRequestID = 1;

    DESCRIBE(IngameFormation, Component, availableFormationButtons, tickGo, requestByLabel, sketchScale, Open, Choose)
};

/// The column for one side in the panel that is shown after a match.
struct SideSummary {
    Needed<Image> _flag;
    Needed<Text> _goals, _passes, _shoots, _shootsToGate;
    DESCRIBE_RECORD(SideSummary, _flag, _goals, _passes, _shoots, _shootsToGate)
};

class GameSummaryManager final : public Component {
    void OnStart() override;

    std::vector<SideSummary> sides;

    DESCRIBE(GameSummaryManager, Component, sides)
};

}
