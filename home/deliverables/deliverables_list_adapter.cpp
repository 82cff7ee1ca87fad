#include "home/deliverables/deliverables_list_adapter.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "content/progress/vain_tries.h"
#include "core/extensions/collections.h"
#include "engine/device/device.h"
#include "engine/text/text.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/deliverables/bundle_download_overlay_animation.h"
#include "home/deliverables/deliverable_card.h"
#include "home/deliverables/picture_pool.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

COMPONENT(DeliverablesListAdapter);

using BackendResponse::DeliverableStatus;
using enum BackendResponse::DeliverableScreenViewType;

void DeliverablesListAdapter::OnCreate()
{
    VainTries::_changed.Add(this, [this] { FillAgain(); }); // after failed tries, other work may be marked as next
}

// ---- rows ----

std::vector<BackendResponse::DeliverableDTO>
DeliverablesListAdapter::PrepareData(const std::vector<DeliverableDTO>& work, int cellsInRow)
{
    std::vector<DeliverableDTO> cells;
    const auto finishRow = [&] {
        while (cells.size() % size_t(cellsInRow))
            cells.emplace_back()._viewType = EMPTY;
    };
    for (const DeliverableDTO& one : work) {
        const bool isHeading = one._viewType == HEADER_TITLE;
        if (isHeading)
            finishRow();
        cells.push_back(one);
        if (isHeading)
            finishRow();
    }
    return cells;
}

void DeliverablesListAdapter::ShowWork(const std::vector<DeliverableDTO>& work, std::string source)
{
    if (Count() && source == _contentplaySource)
        RememberPlace();
    else if (Count())
        *_top = {};
    _work = work;
    _cells = PrepareData(work, CellsInRow());
    _contentplaySource = std::move(source);
    SetCellCount(int(_cells.size()));
    ScrollTo(_top->_row, 0, 0, _top->_part);
}

void DeliverablesListAdapter::ShowAgain() { ShowWork(std::vector(_work), _contentplaySource); }

void DeliverablesListAdapter::ScrollToWork(const DeliverableDTO& work)
{
    const auto found = std::ranges::find_if(_cells, [&](const DeliverableDTO& each) { return each.IsSameWork(work); });
    if (found == _cells.end())
        return;
    const int row = int(found - _cells.begin()) / CellsInRow();
    const bool isBelowHeading = row > 0 && _cells[size_t((row - 1) * CellsInRow())]._viewType == HEADER_TITLE;
    ScrollTo(row - isBelowHeading, 0, 0, 0);
}

int DeliverablesListAdapter::NextCell() const
{
    int cell = 0;
    while (cell < CellCount() && !IsNext(cell))
        ++cell;
    return cell;
}

bool DeliverablesListAdapter::HasNext() const { return NextCell() < CellCount(); }

void DeliverablesListAdapter::ScrollToNext()
{
    if (HasNext())
        ScrollToWork(_cells[size_t(NextCell())]);
}

void DeliverablesListAdapter::RowMade(Object& row)
{
    RecycledGrid::RowMade(row);
    for (const char* part : {"Heading", "Cells"}) {
        Object& object = *row.Find(part);
        object.SetSize({Scroll()._content->Size()._x, object.Size()._y});
    }
}

/// Cards grow until they fill their row.
void DeliverablesListAdapter::CellMade(Object& cell, Object&)
{
    const float width = (Scroll()._content->Size()._x + _cellSpacing) / float(CellsInRow()) - _cellSpacing;
    cell.SetSize({width, cell.Size()._y});
    cell.GetBelow<DeliverableCard>(Hidden::Too)->_thumbnailLongClickListener->longClickListener = this;
}

void DeliverablesListAdapter::FillRow(Object& row, int index)
{
    RecycledGrid::FillRow(row, index);
    const DeliverableDTO& first = _cells[size_t(index * CellsInRow())];
    const bool isHeading = first._viewType == HEADER_TITLE;
    Object &heading = *row.Find("Heading"), &cells = *row.Find("Cells");
    heading.SetShown(isHeading);
    cells.SetShown(!isHeading);
    if (isHeading)
        heading.GetBelow<Text>()->SetText(first._sectionTitle);
    row.SetSize({row.Size()._x, (isHeading ? heading : cells).Size()._y});
}

/// Cards beside and above each other get different colours.
Colour DeliverablesListAdapter::ColourOf(int cell) const { return InTurn(_colours, cell + cell / CellsInRow()); }

/// Whether this is the first work still to be done. Work that was tried in vain counts only if there is no other.
/// Worksheets never count: only grown-ups can open them.
bool DeliverablesListAdapter::IsNext(int cell) const
{
    const auto isToDo = [](const DeliverableDTO& one) {
        if (one._viewType != CONTENT_CARD || one._deliverableStatus >= DeliverableStatus::FINISHED)
            return false;
        const ContentMetadata* content = one._contentMetadata();
        return content && !IsWorksheet(content->_contentType);
    };
    auto next = std::ranges::find_if(
        _cells, [&](const DeliverableDTO& one) { return isToDo(one) && !VainTries(one._id).AreEnough(); });
    if (next == _cells.end())
        next = std::ranges::find_if(_cells, isToDo);
    return next == _cells.begin() + cell;
}

void DeliverablesListAdapter::FillCell(Object& cell, int index)
{
    const DeliverableDTO& one = _cells[size_t(index)];
    auto card = cell.GetBelow<DeliverableCard>(Hidden::Too);
    card->SetShown(one._viewType == CONTENT_CARD);
    if (one._viewType != CONTENT_CARD)
        return;
    card->Populate(one, ColourOf(index), *Get<PicturePool>());
    card->MarkAsNext(IsNext(index));
}

// ---- how far the list is scrolled ----

void DeliverablesListAdapter::RememberPlace()
{
    const ScrollView& scroll = Scroll();
    const float top = scroll._view->LocalRect()._y + scroll._view->LocalRect()._height;
    for (int i = 0; i < Count(); ++i) {
        const Object* row = ShownRow(i);
        if (!row)
            continue;
        const Rectangle area = row->LocalRect();
        const float below = scroll._view->ToLocal(row->ToWorld({0, area._y, 0}))._y;
        if (below < top) {
            *_top = {i, 1 - (top - below) / area._height};
            return;
        }
    }
}

void DeliverablesListAdapter::OnDisable() { RememberPlace(); }

// ---- taps ----

void DeliverablesListAdapter::OnItemLongClicked(LongClickableItem& item)
{
    if (IsDragged())
        return;
    if (auto header = UIManager::GetUI<AppHeaderNew>())
        header->DisableMoreDropDown();
    const Ref<DeliverableCard> card = item.Owner().GetAbove<DeliverableCard>();
    QirelUtility::IfConnected(*this, [this, card] {
        if (card)
            Open(*card);
    });
}

void DeliverablesListAdapter::Open(DeliverableCard& card)
{
    const DeliverableDTO& work = card.Deliverable();
    const ContentMetadata* content = work._contentMetadata();
    if (!content)
        return;
    SceneManager& scenes = SceneManager::_instance();
    if (IsGuidedReading(content->_contentType)) {
        Statistics().ReportEventVisitedGuidedReadingBookContents(work._contentId);
        scenes.PushScene(GRDeliverableContentsScene(work, {_contentplaySource, "Guided Reading Activity", ""}));
    } else if (IsWorksheet(content->_contentType)) {
        OpenWorksheet(work);
    } else if (card._bundleDownloadOverlayAnimation->IsDownloadNeeded()) {
        card._bundleDownloadOverlayAnimation->DownloadBundle();
    } else if (IsLesson(content->_contentType)) {
        Statistics().ReportEventVisitedLessonContents(work._contentId);
        scenes.PushScene(NormalDeliverableContentsScene(work, {_contentplaySource, "Lesson", ""}));
    } else {
        const ContentPlayInfo info{_contentplaySource, "Freeplay Activity", content->_id};
        ContentPlayProgressHandler::GetHandler(work, info).Play();
    }
}

void DeliverablesListAdapter::OpenWorksheet(const DeliverableDTO& worksheet)
{
    const ContentMetadata* content = worksheet._contentMetadata();
    Device::OpenAddress(content ? std::string_view(content->_url) : std::string_view(), [worksheet] {
        Statistics().ReportEventVWorksheetDownload();
        if (worksheet._deliverableStatus != DeliverableStatus::PRACTICAL)
            School().PutWorksheetDeliverableStatus(DeliverableStatus::FINISHED, worksheet._payload);
    });
}
