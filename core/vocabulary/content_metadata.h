#pragma once
#include "core/vocabulary/content_type.h"
#include "core/vocabulary/enumerations.h"
#include <optional>

/// One content item, as the school lists it.
struct ContentMetadata {
    std::string _id = "?";
    ContentType _contentType{};
    Enumerations::Category _contentCategory{};
    std::string _educationalConcept;
    std::string _contentName;
    std::string _url;       // its bundle or file
    std::string _thumbUrl;  // small picture for the item's card
    std::string _streamUrl; // for videos
    std::optional<std::string> _createdAt;
    std::string _androidHash; // version of its bundle: 32 hexadecimal digits
    std::string _iosHash;
    std::string _adaptiveVideoUrl;

    ContentMetadata() = default;
    ContentMetadata(std::string id, ContentType type, std::string url);

    std::string _hash() const; // the bundle's version; 32 zeros if the school gives none
    std::string getBundleName() const;
    // Despite their names, these return full addresses. Use them instead of _thumbUrl and _streamUrl, which may contain
    // the address of another server.
    const std::string& RelativeThumbUrl() const;
    const std::string& RelativeStreamUrl() const;
    std::string ToString() const;
    bool operator==(const ContentMetadata& other) const; // items without an id equal nothing

    DESCRIBE_RECORD(ContentMetadata, _id, _contentType, _contentCategory, _educationalConcept, _contentName, _url,
                    _thumbUrl, _streamUrl, _createdAt, _androidHash, _iosHash, _adaptiveVideoUrl)

private:
    mutable std::string _relativeThumbUrl;
    mutable std::string _relativeStreamUrl;
};
