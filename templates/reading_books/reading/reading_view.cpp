#include "templates/reading_books/reading/reading_view.h"
#include "core/dates/timer_utility.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include <algorithm>

namespace reading {

COMPONENT(ReadingView);

void ReadingView::BuildLines(const std::vector<std::string>& lines)
{
    for (const Ref<Text>& line : _linesTxtComponents)
        line->Destroy();
    _linesTxtComponents.clear();

    const Point room = _paragraphContainer->Size();
    const float lineHeight = _linePrefab->Owner().Size()._y;
    float scale = std::min(1.f, room._y / (lineHeight * float(std::max<size_t>(lines.size(), 1))));
    for (const std::string& words : lines) {
        Text& line = *Copy(_linePrefab->Owner(), _paragraphContainer.Get()).Get<Text>();
        line.Show();
        line.SetText(words);
        scale = std::min(scale, room._x / std::max(line.NaturalSize()._x, 1.f));
        _linesTxtComponents.push_back(&line);
    }
    for (const Ref<Text>& line : _linesTxtComponents) {
        line->SetSize(_linePrefab->Size() * scale);
        line->Owner().SetSize({room._x, std::min(lineHeight, room._y / float(lines.size()))});
    }
}

void ReadingView::ShowAnnotatedParagraph(const std::vector<std::string>& lines)
{
    for (size_t i = 0; i < lines.size(); ++i)
        _linesTxtComponents[i]->SetText(lines[i]);
}

void ReadingView::ShowTime(int seconds) { _timerTxt->SetText(TimerUtility::ConvertSecondsToHHSSFormat(seconds)); }

}
