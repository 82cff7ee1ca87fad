#include "templates/reading_books/reading/reading_view.h"
#include "core/dates/timer_utility.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include <algorithm>

namespace reading {

COMPONENT(ReadingView);

float ReadingView::ScaleOf(const std::vector<std::string>& lines)
{
    const Point room = _paragraphContainer->Size();
    float scale = std::min(1.f, room._y / (_linePrefab->Owner().Size()._y * float(std::max<size_t>(lines.size(), 1))));
    for (const std::string& words : lines) {
        _linePrefab->SetText(words);
        scale = std::min(scale, room._x / std::max(_linePrefab->NaturalSize()._x, 1.f));
    }
    return scale;
}

void ReadingView::BuildLines(const std::vector<std::string>& lines)
{
    for (const Ref<Text>& line : _linesTxtComponents)
        line->Destroy();
    _linesTxtComponents.clear();

    _lines = lines;
    _room = _paragraphContainer->Size();
    const float scale = ScaleOf(lines);
    const Point room = _room, usual = _linePrefab->Owner().Size();
    for (const std::string& words : lines) {
        Text& line = *Copy(_linePrefab->Owner(), _paragraphContainer.Get()).Get<Text>();
        line.Show();
        line.SetText(words);
        line.SetSize(_linePrefab->Size() * scale);
        line.Owner().SetSize({room._x, std::min(usual._y, room._y / float(lines.size()))});
        _linesTxtComponents.push_back(&line);
    }
}

/// Builds the lines again when the window has changed its shape.
void ReadingView::OnFrame()
{
    if (!_lines.empty() && !(_paragraphContainer->Size() == _room))
        BuildLines(std::vector(_lines));
}

void ReadingView::ShowAnnotatedParagraph(const std::vector<std::string>& lines)
{
    _lines = lines;
    for (size_t i = 0; i < lines.size(); ++i)
        _linesTxtComponents[i]->SetText(lines[i]);
}

void ReadingView::ShowTime(int seconds) { _timerTxt->SetText(TimerUtility::ConvertSecondsToHHSSFormat(seconds)); }

}
