#pragma once
#include "engine/ui/control.h"

namespace engine {

class Text;
class Image;

struct Choice {
    std::string _text;
    Picture _picture;
    DESCRIBE_RECORD(Choice, _text, _picture)
};

/// Shows the chosen one of several choices. A tap opens a list of all choices, in front of everything else. To close
/// the list, tap beside it or press the back key. A list that is too long for the screen scrolls.
class DropDown final : public Control, public HearsClick, public HearsBack {
public:
    int Chosen() const { return _chosen; } // -1 if there are no choices
    void Set(int chosen);                  // raises the event if it changed
    void SetSilently(int chosen);          // no event
    const std::vector<Choice>& Choices() const { return _choices; }
    void SetChoices(std::vector<Choice> choices); // raises the event if this changes Chosen()
    void AddChoice(std::string_view text);

    void Open();
    void Close();
    bool IsOpen() const { return bool(_open); }

    Ref<Text> _caption;
    Ref<Image> _captionPicture;
    /// A hidden object. Open() copies it and shows the copy as the list. In the copy, the object named "Item" is
    /// repeated for each choice.
    Ref<Object> _list;
    Event<int> _changed;

    void HearClick(const PointerEvent& event) override;
    bool HearBack() override;

private:
    void OnEnable() override;
    void OnDisable() override;
    bool Change(int chosen);
    Object* FillList(Object& list); // returns the chosen entry
    void ShowChosen();
    std::vector<Choice> _choices;
    int _chosen = 0;
    Ref<Object> _open, _beside;

    DESCRIBE(DropDown, Control, _choices, _chosen, _caption, _captionPicture, _list, _changed, Set, SetSilently,
             AddChoice, Open, Close)
};

}
