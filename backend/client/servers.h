#pragma once
#include "engine/storage/text_map.h"

using engine::TextMap;

/// Where the school's servers are, and what they and the app know together. Read from the file that the environment's
/// SERVERS names, else from the small school's own. Never in the log: it holds secrets.
struct Servers {
    std::string _api;                   // host of the web API, "{}" stands for the environment's label
    std::string _bucket;                // storage, likewise
    TextMap<std::string> _fixedApi;     // by build type, such as "Staging2"; ends in "v1.4/"
    TextMap<std::string> _supportSites; // by environment: PreDev, Development, Staging, Production
    TextMap<std::string> _tokens;       // likewise
    std::string _digestSuffix;          // of the authorization without a token
    std::string _signingText;           // the key of signed tokens is made of it
    std::string _formerBucket;          // where old addresses of pictures and bundles point to
    std::string _linkDomain;            // sign-in links contain it
    std::string _linkService;           // finds out what a short link means
    std::string _linkKey;
    int64_t _contentTestersStudent = 0; // whose recordings the content tester makes; 0: nobody's
    TextMap<std::string> _addresses;    // anything else, such as "terms", "store" or "online"

    static const Servers& Current();
    static Servers ReadFrom(const std::string& path); // and tells the log what is missing there, or wrong
    static void Use(Servers servers);                 // for tests
    static std::string Address(std::string_view name);
    static std::string Token(std::string_view name); // "file:NAME" stands for what that file of the data folder holds

    DESCRIBE_RECORD(Servers, _api, _bucket, _fixedApi, _supportSites, _tokens, _digestSuffix, _signingText,
                    _formerBucket, _linkDomain, _linkService, _linkKey, _contentTestersStudent, _addresses)
};
