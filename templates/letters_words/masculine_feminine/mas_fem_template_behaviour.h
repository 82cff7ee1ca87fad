#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"
#include "templates/letters_words/masculine_feminine/cards.h"

namespace masculine_feminine {

/// One of the two panels to which the child throws cards.
class MasFemView final : public Component {
public:
    void ShowHeading(std::string_view heading);
    void AddConveyorIcon();
    void Receive(Object& picture, float towardsX); // shows the picture for a moment, then moves it off the screen
    void ShowProgress();                           // highlights one icon for each picture received

private:
    Needed<Text> _cardHeading;
    Needed<Object> _imageContainer;
    Needed<Object> _conveyorParent, _conveyorChild;
    std::vector<Ref<Graphic>> _conveyorBeltIcons;
    Ref<Object> _shown;
    size_t _received = 0;

    DESCRIBE(MasFemView, Component, _cardHeading, _imageContainer, _conveyorParent, _conveyorChild)
};

/// Shows one page with a stack of cards. The child throws each card to the side where it belongs, left or right.
class MasFemTemplateBehaviour final : public AbstractTemplateBehaviour<MasFemInput> {
public:
    int LeftPanelID() const { return ActivityInput()._leftPanel._id; }
    int RightPanelID() const { return ActivityInput()._rightPanel._id; }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    void InitializeUI();
    void CreateCard(const std::string& key, int panelId);
    void OnThemeApplied();
    void MasFemOnDropStatus(MasFemDrag& card, DropDirection direction);

    Needed<Object> _parent; // holds the stack
    Needed<Object> _centerCardPrefab;
    Needed<MasFemView> _leftView, _rightView;

    std::vector<std::string> _listOfKeys; // the top card first
    Nudge _nudge;

    DESCRIBE(MasFemTemplateBehaviour, AbstractTemplateBehaviour<MasFemInput>, _parent, _centerCardPrefab, _leftView,
             _rightView)
};

}
