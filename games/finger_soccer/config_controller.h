#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/kit/tap_menu.h"

namespace FingerSoccer {

/// One half of the setup screen, for one of the two sides.
struct SideSetup {
    Needed<Object> _panel;
    Needed<Image> _flag;
    Needed<Object> _powerBar, _timeBar, _aimBar;
    Needed<Text> _formationLabel;
    std::vector<Ref<Object>> _formationDots;
    int _team = 0, _formation = 0;
    DESCRIBE_RECORD(SideSetup, _panel, _flag, _powerBar, _timeBar, _aimBar, _formationLabel, _formationDots, _team,
                    _formation)
};

/// The screen before a match, on which the child chooses the teams, their formations, the length of the match and the
/// field.
class ConfigController final : public TapMenu {
    void OnEnable() override;
    Routine Answer(Name button) override;
    void Turn(std::string_view arrow);
    void ShowChoices();
    void ShowSide(const SideSetup& side) const;
    void Store() const;

    SideSetup p1, p2;
    Needed<Object> timeSel;
    // These objects mark where the first side's panel belongs: p1Alone in a tournament, p1Beside in all other matches.
    Ref<Object> p1Alone, p1Beside;
    std::vector<std::string> availableTimes;
    Needed<Text> gameTimeLabel;
    Needed<Image> fieldIcon;
    int timeCounter = 0, selectedFieldIndex = 0;
    float barScaleDivider = 10;
    Point sketchScale{1, 1}; // scale of the sketches that show formations: screen units for each unit of the field

    DESCRIBE(ConfigController, TapMenu, p1, p2, timeSel, p1Alone, p1Beside, availableTimes, gameTimeLabel, fieldIcon,
             timeCounter, barScaleDivider, sketchScale)
};

/// Sketches a formation with five dots, one for each disc of a team. The middle of the sketch stands for the middle of
/// the team's half of the field.
void SketchFormation(const std::vector<Ref<Object>>& dots, int formation, Point scale);

}
