#pragma once
#include "engine/storage/text_map.h"

using engine::TextMap;

/// The addresses of the school's servers, and the secrets that they share with the app: never log them. All this is
/// read from the file that the environment variable SERVERS names, else from that of the small school, the server
/// in school/ that runs on your own computer.
struct Servers {
    std::string _api;                   // host of the web API; "{}" stands for the environment's label
    std::string _bucket;                // host of the storage; "{}" stands for the environment's label
    TextMap<std::string> _fixedApi;     // by build type, such as "Staging2"; ends in "v1.4/"
    TextMap<std::string> _supportSites; // by environment: PreDev, Development, Staging, Production
    TextMap<std::string> _tokens;       // by environment
    std::string _digestSuffix;          // appended to what is digested, to authorize without a token
    std::string _signingText;           // the key of signed tokens is made from it
    std::string _formerBucket;          // where old addresses of pictures and bundles point to
    std::string _linkDomain;            // sign-in links contain it
    std::string _linkService;           // resolves short links
    std::string _linkKey;
    int64_t _contentTestersStudent = 0; // the student who owns the content tester's recordings; 0: none
    TextMap<std::string> _addresses;    // anything else, such as "terms", "store" or "online"

    static const Servers& Current();
    static Servers ReadFrom(const std::string& path); // also logs what is missing there, or wrong
    static void Use(Servers servers);                 // for tests
    static std::string Address(std::string_view name);
    static std::string Token(std::string_view name); // "file:NAME" means what that file of the data folder holds

    DESCRIBE_RECORD(Servers, _api, _bucket, _fixedApi, _supportSites, _tokens, _digestSuffix, _signingText,
                    _formerBucket, _linkDomain, _linkService, _linkKey, _contentTestersStudent, _addresses)
};
