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

/// Shows one choice; a tap opens the list of all.
class DropDown final : public Control, public HearsClick, public HearsBack {
public:
    void Set(int chosen);         // raises the event if it changed
    void SetSilently(int chosen); // no event
    void SetChoices(std::vector<Choice> choices);
    void AddChoice(std::string_view text);
    void ClearChoices();
    void Open();
    void Close();
    bool IsOpen() const { return bool(_list); }

    std::vector<Choice> _choices;
    int _chosen = 0;
    Ref<Text> _caption;
    Ref<Image> _captionPicture;
    Ref<Object> _template; // hidden; its "Item" is copied for each choice
    Event<int> _changed;

    void HearClick(const PointerEvent& event) override;
    bool HearBack() override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void ShowChosen();
    Ref<Object> _list;

    DESCRIBE(DropDown, Control, _choices, _chosen, _caption, _captionPicture, _template, _changed, Set, SetSilently,
             AddChoice, ClearChoices, Open, Close)
};

}
