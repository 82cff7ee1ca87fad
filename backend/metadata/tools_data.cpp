#include "backend/metadata/tools_data.h"
#include "core/vocabulary/storage_addresses.h"

static std::string Address(std::string_view folder, const std::string& name)
{
    return name.empty() ? name : StorageAddresses::OfFile(std::string(folder) + name);
}

std::string TextElementData::AudioUrl() const { return Address("Qirelora-VO/WORDS-MP3/", audioName); }
std::string ImageElementData::AudioUrl() const { return Address("Qirelora-VO/WORDS-MP3/", audioName); }
std::string ImageElementData::ImageUrl() const { return Address("ImagesLibrary/", imageName); }

StaticPageData::Element StaticPageData::CreateElementData(StaticElementType type)
{
    switch (type) {
    case StaticElementType::TEXT: return TextElementData();
    case StaticElementType::IMAGE: return ImageElementData();
    case StaticElementType::TABLE: return TableElementData();
    default: return PopupElementData();
    }
}

StaticPageData::Element StaticPageData::RemoveElement(const BaseElementData* element)
{
    const auto found = std::ranges::find(pageElements, element, &Element::Get);
    if (found == pageElements.end())
        return {};
    Element removed = std::move(*found);
    pageElements.erase(found);
    return removed;
}
