#include "tools/ebook_editor/time_line_object.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "tools/ebook_editor/ib_editor_records.h"

namespace ebook_editor {

COMPONENT(TimeLineObject);

void TimeLineObject::Populate(float seconds, Action onPress)
{
    _timer = seconds;
    _timerText->SetText(IBEditorUtils::InTenths(seconds));
    Get<Button>()->_click.Add(this, std::move(onPress));
}

void TimeLineObject::SetEnabled(bool canBePressed) { Get<Button>()->SetUsable(canBePressed); }
void TimeLineObject::SetSelected(bool isSelected) { _frame->SetShown(isSelected); }

}
