#pragma once
#include "engine/core.h"
#include "engine/net/http.h"

/// One of the folders that every bucket of the school's storage has.
struct S3Directory {
    bool _shouldMigrate = false; // true if the author has chosen the folder
    std::string _label;
    std::string _directoryName = _label;
};

/// Keeps the author's choice of folders and buckets until the program ends. Also builds the requests that copy data to
/// another bucket and clear the cache. The caller has to send these requests.
struct S3BucketsUtility {
    enum class Environment : int32_t { Dev, Staging, Prod };

    static bool IsThereAnyDirectorySelected() { return !SelectedDirectories().empty(); }
    static std::vector<std::string> SelectedDirectories();
    static std::vector<std::string> SelectedCachePaths(); // such as "/worksheets/*"
    static std::string BucketName(Environment environment);

    static HttpRequest GetMigrateDataRequest();
    static HttpRequest GetClearCacheRequest(); // clears the cache of _fromEnvironment, not of _toEnvironment

    static inline bool _clearCacheFlag = false;
    static inline bool _dryRunFlag = false;
    static inline Environment _fromEnvironment = Environment::Dev;
    static inline Environment _toEnvironment = Environment::Staging;
    static std::vector<S3Directory> _s3Directories;
};
