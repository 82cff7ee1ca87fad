#pragma once
#include "engine/storage/text_map.h"

using engine::TextMap;

/// The addresses of the school's servers, and the secrets that they share with the app. Never log the secrets. The app
/// reads all this from the file that the environment variable SERVERS names. If the variable isn't set, the app uses
/// the small school, the server in school/ that runs on your own computer.
///
/// A school can have several environments: PreDev, Development, Staging and Production.
struct Servers {
    std::string _api;    // address of the web API; "{}" is replaced by a name such as "staging"
    std::string _bucket; // address of the school's files, such as pictures; "{}" is replaced, too
    /// Complete addresses of web APIs, for servers whose address doesn't follow the pattern in `_api`. The keys are
    /// values of the enum BuildType, such as "Staging2". Write "v1.4/" at the end of each address. For `_api`, the app
    /// adds this text itself.
    TextMap<std::string> _fixedApi;
    TextMap<std::string> _supportSites; // for each environment, the address of the pages that answer parents' questions
    TextMap<std::string> _tokens;       // access tokens, by environment or by the name of a service, such as "Uploads"
    std::string _digestSuffix;          // the secret text that CryptoUtils::MD5Hash appends
    std::string _signingText;           // the secret text from which CryptoUtils::JWTEncrypt makes its key
    std::string _formerBucket;          // the old storage, to which old addresses of pictures and bundles point
    std::string _linkDomain;            // part of the address of every sign-in link
    std::string _linkService;           // address of the service that looks up short links
    std::string _linkKey;               // the app's key for that service
    /// The student number for recordings from the content tester, a tool in which no child signs in. If the number is
    /// 0, these recordings aren't uploaded.
    int64_t _contentTestersStudent = 0;
    /// All other addresses, by name, such as "terms" or "store". Two of them must be there:
    /// - "online": any page; the app loads it to find out whether there is a network
    /// - "configuration": a JSON object. Its BE_ENVIRONMENT is the number of the environment to use, as in BuildType.
    TextMap<std::string> _addresses;

    static const Servers& Current();
    static Servers ReadFrom(const std::string& path); // also logs what is missing or wrong in the file
    static void Use(Servers servers);                 // for tests: replaces Current()
    static std::string Address(std::string_view name);
    /// Returns one of the `_tokens`. If it is "file:NAME", returns the text of the file NAME in the data folder.
    static std::string Token(std::string_view name);

    DESCRIBE_RECORD(Servers, _api, _bucket, _fixedApi, _supportSites, _tokens, _digestSuffix, _signingText,
                    _formerBucket, _linkDomain, _linkService, _linkKey, _contentTestersStudent, _addresses)
};
