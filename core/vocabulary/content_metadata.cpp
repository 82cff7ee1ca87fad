#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/storage_addresses.h"

ContentMetadata::ContentMetadata(std::string id, ContentType type, std::string url)
    : _id(std::move(id)), _contentType(type), _url(std::move(url))
{}

std::string ContentMetadata::_hash() const { return _androidHash.empty() ? std::string(32, '0') : _androidHash; }

std::string ContentMetadata::getBundleName() const
{
    const std::string& source = HasTemplateFile(_contentType) && !_thumbUrl.empty() ? _thumbUrl : _url;
    return source.substr(source.rfind('/') + 1); // npos + 1 is the beginning
}

static const std::string& Moved(std::string& kept, const std::string& url)
{
    if (kept.empty())
        kept = StorageAddresses::TransformUrlToActiveBucket(url);
    return kept;
}

const std::string& ContentMetadata::RelativeThumbUrl() const { return Moved(_relativeThumbUrl, _thumbUrl); }

const std::string& ContentMetadata::RelativeStreamUrl() const { return Moved(_relativeStreamUrl, _streamUrl); }

std::string ContentMetadata::ToString() const
{
    return "[ContentMetadata: _id=" + _id + ", _url=" + _url + ", _streamUrl=" + _streamUrl + "]";
}

bool ContentMetadata::operator==(const ContentMetadata& other) const { return !other._id.empty() && _id == other._id; }
