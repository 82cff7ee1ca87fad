#pragma once
#include <string>

struct ContentMetadata;

/// A resource bundle to download.
struct ABDownloadRequest {
    std::string _id;   // its name, also in the cache
    std::string _url;  // full address
    std::string _hash; // version: 32 hexadecimal digits

    bool operator==(const ABDownloadRequest& other) const { return _id == other._id && _url == other._url; }
    std::string ToString() const { return "_id = " + _id + "\t_url = " + _url + "\t_hash = " + _hash; }
};

ABDownloadRequest GetABRequest(const ContentMetadata& content); // for a bundle in the school's storage
/// Returns a request for a bundle that is packed with the app. The download then only copies the bundle to the cache.
ABDownloadRequest GetABRequestLocalContents(const ContentMetadata& content);
