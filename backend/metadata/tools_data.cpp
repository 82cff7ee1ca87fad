#include "backend/metadata/tools_data.h"
#include "core/vocabulary/storage_addresses.h"

static std::string Address(std::string_view folder, const std::string& name)
{
    return name.empty() ? name : StorageAddresses::OfFile(std::string(folder) + name);
}

std::string TextElementData::AudioUrl() const { return Address("Qirelora-VO/WORDS-MP3/", audioName); }
std::string ImageElementData::AudioUrl() const { return Address("Qirelora-VO/WORDS-MP3/", audioName); }
std::string ImageElementData::ImageUrl() const { return Address("ImagesLibrary/", imageName); }
