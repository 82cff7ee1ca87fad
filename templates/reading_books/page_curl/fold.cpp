#include "templates/reading_books/page_curl/fold.h"

namespace EbookCurl {

static Point Within(float radius, Point centre, Point point) { return Towards(centre, point, radius); }

Point Fold::FreeCorner(Point bookSize, FLIP_MODE mode)
{
    return {mode == FLIP_MODE::RightToLeft ? bookSize._x / 2 : -bookSize._x / 2, -bookSize._y / 2};
}

Fold::Fold(Point bookSize, FLIP_MODE mode, Point pulledTo)
{
    const Point free = FreeCorner(bookSize, mode);
    const Point spineBottom{0, free._y}, spineTop{0, -free._y};
    _corner = Within(Distance(spineBottom, free), spineBottom, pulledTo);
    _corner = Within(Distance(spineTop, free), spineTop, _corner);
    _crease = (_corner + free) / 2;
    _inwards = Direction(Distance(_corner, free) > 0.01f ? _corner - free : spineBottom - free);
    _middle = {free._x / 2, 0};
    _turned = Clamp(Distance(_corner, free) / bookSize._x, 0, 1);
}

Point Fold::FoldedOver(Point onPage) const { return onPage - _inwards * (2 * Dot(onPage - _crease, _inwards)); }

}
