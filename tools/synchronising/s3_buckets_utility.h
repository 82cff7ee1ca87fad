#pragma once
#include "engine/core.h"
#include "engine/net/http.h"

/// A folder that every bucket has.
struct S3Directory {
    bool _shouldMigrate = false; // true if it is chosen
    std::string _label;
    std::string _directoryName = _label;
};

/// Remembers the chosen folders and buckets until the program ends. Also makes the two requests that concern them,
/// which the caller has to send.
struct S3BucketsUtility {
    enum class Environment : int32_t { Dev, Staging, Prod };

    static bool IsThereAnyDirectorySelected() { return !SelectedDirectories().empty(); }
    static std::vector<std::string> SelectedDirectories();
    static std::vector<std::string> SelectedCachePaths(); // "/worksheets/*"
    static std::string BucketName(Environment environment);

    static HttpRequest GetMigrateDataRequest();
    static HttpRequest GetClearCacheRequest(); // for the bucket _fromEnvironment

    static inline bool _clearCacheFlag = false;
    static inline bool _dryRunFlag = false;
    static inline Environment _fromEnvironment = Environment::Dev;
    static inline Environment _toEnvironment = Environment::Staging;
    static std::vector<S3Directory> _s3Directories;
};
