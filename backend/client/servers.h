#pragma once
#include "engine/storage/text_map.h"

using engine::TextMap;

/// The addresses of the school's servers, and the secrets that they share with the app. Never log these. They are read
/// from the file that the environment variable SERVERS names. Without it, the app uses the small school, the server in
/// school/ that runs on your own computer.
///
/// A school can have several environments: PreDev, Development, Staging and Production.
struct Servers {
    std::string _api;                   // address of the web API; "{}" is replaced by a name such as "staging"
    std::string _bucket;                // address of the storage; "{}" is replaced in the same way
    TextMap<std::string> _fixedApi;     // used instead of _api for a BuildType, such as "Staging2"; ends in "v1.4/"
    TextMap<std::string> _supportSites; // by environment
    TextMap<std::string> _tokens;       // by environment or, for other services, by a name such as "Uploads"
    std::string _digestSuffix;          // secret suffix for CryptoUtils::MD5Hash
    std::string _signingText;           // the key of signed tokens is made from it
    std::string _formerBucket;          // the old storage, to which old addresses of pictures and bundles point
    std::string _linkDomain;            // sign-in links contain it
    std::string _linkService;           // resolves short links
    std::string _linkKey;
    int64_t _contentTestersStudent = 0; // the student to whom recordings in the content tester belong; 0: nobody
    TextMap<std::string> _addresses;    // anything else, such as "terms", "store" or "online"

    static const Servers& Current();
    static Servers ReadFrom(const std::string& path); // also logs what is missing or wrong in the file
    static void Use(Servers servers);                 // for tests
    static std::string Address(std::string_view name);
    static std::string Token(std::string_view name); // for a token "file:NAME", reads that file of the data folder

    DESCRIBE_RECORD(Servers, _api, _bucket, _fixedApi, _supportSites, _tokens, _digestSuffix, _signingText,
                    _formerBucket, _linkDomain, _linkService, _linkKey, _contentTestersStudent, _addresses)
};
