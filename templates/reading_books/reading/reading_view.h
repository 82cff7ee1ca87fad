#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Text;
class Toggle;
}

namespace reading {

/// Shows the lines of the text, and the buttons for listening to it.
class ReadingView final : public Component {
public:
    float ScaleOf(const std::vector<std::string>& lines); // the largest scale at which all lines fit, at most 1
    void BuildLines(const std::vector<std::string>& lines);
    void ShowAnnotatedParagraph(const std::vector<std::string>& lines);
    void ShowTime(int seconds);

    Needed<Text> _timerTxt;
    Needed<Toggle> _playToggle;
    Needed<Button> _nextButton;
    Needed<Button> _prevButton;

private:
    void OnFrame() override;

    Needed<Text> _linePrefab;
    Needed<Object> _paragraphContainer;
    std::vector<Ref<Text>> _linesTxtComponents;
    std::vector<std::string> _lines; // the shown lines, including the marks that colour a sentence
    Point _room;                     // the container's size when the lines were built

    DESCRIBE(ReadingView, Component, _timerTxt, _linePrefab, _paragraphContainer, _playToggle, _nextButton, _prevButton)
};

}
