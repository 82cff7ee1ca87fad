#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

/// Where the school keeps pictures, voices, worksheets and bundles. The web API client sets it once it knows which
/// school it talks to; caches and records only ask. Empty before.
struct StorageAddresses {
    static std::string BucketUrl;       // ends in "/"
    static std::string BundlesUrl;      // content bundles; the bundle's name follows directly
    static std::string FormerBucketUrl; // addresses that begin like this moved to the bucket

    /// Moves a stored address onto the bucket in use.
    static std::string (*TransformUrlToActiveBucket)(std::string_view url);

    /// "Qirelora-VO/WORDS-MP3/BLANK.mp3" below the bucket; an empty name stays empty.
    static std::string OfFile(std::string_view name);

    /// By such a name: which one it is, of files that authors may replace. The app keeps the file of an address, so
    /// another one needs another address.
    static std::unordered_map<std::string, std::string> FileVersions;
};

/// Only in the authors' tools: who has replaced a file wants to see the new one. After `Begin` each address is asked
/// for once more; what is kept serves where the school doesn't answer.
struct AskingAnew {
    static void Begin();
    static bool IsDue(std::string_view address);
    static void NoteAnswer(std::string_view address);
};

/// The file in which the app keeps what it has fetched from an address, whatever signs that has. Its name is as long
/// for all, and says nothing: no file system takes two of them for one.
std::string NoCrap(std::string_view address);
inline constexpr std::string_view KeptEnding = ".download";

/// Moves an address of the former bucket onto the one in use; any other stays as it is.
std::string ToCloudFrontURL(std::string_view url);
