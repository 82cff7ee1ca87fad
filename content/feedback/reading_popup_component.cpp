#include "content/feedback/reading_popup_component.h"
#include "backend/metadata/tools_data.h"
#include "backend/services/metadata_service.h"
#include "content/activity/text_layout/transform_extensions.h"
#include "content/feedback/reading_popup.h"
#include <algorithm>
#include <cctype>

COMPONENT(ReadingPopupComponent);

namespace {
bool IsStatic(std::string_view readingId)
{
    constexpr std::string_view word = "static";
    const auto same = [](unsigned char letter, char wanted) { return std::tolower(letter) == wanted; };
    return std::search(readingId.begin(), readingId.end(), word.begin(), word.end(), same) != readingId.end();
}
}

void ReadingPopupComponent::ShowReading(std::string_view readingId, Object& container)
{
    if (readingId.empty())
        return;
    if (!_readingPopup)
        _readingPopup = TransformExtensions::LoadChildFromTemplatesCommonOfType<ReadingPopup>(container);
    const bool isSame = readingId == _readingId;
    if (!isSame && !Fill(readingId))
        return;
    _readingPopup->Show();
    if (isSame)
        _staticReading ? _readingPopup->ResetStaticDocument() : _readingPopup->ResetTextReading();
}

/// The popup must be shown while it is filled, or its routines wouldn't run.
bool ReadingPopupComponent::Fill(std::string_view readingId)
{
    IMetadataService& school = Metadata();
    const auto* page =
        IsStatic(readingId) ? dynamic_cast<const StaticPageData*>(school.GetProductionToolsData(readingId)) : nullptr;
    const auto* instruction = IsStatic(readingId) ? nullptr : school.GetActivityInstruction(readingId);
    if (!page && !instruction)
        return false;
    _readingPopup->Show();
    if (page)
        _readingPopup->Populate(*page);
    else
        _readingPopup->Populate(*instruction);
    _staticReading = page;
    _readingId = readingId;
    return true;
}
