#include "home/archives/horizontal_list_view.h"

namespace student::archives {

COMPONENT(HorizontalListView);

std::string HorizontalListView::PlayTypeOf(const LongClickableItem& item) const
{
    return NeedsBundle(item.contentMetadata._contentType) ? "Lesson Activity" : "Freeplay";
}

}
