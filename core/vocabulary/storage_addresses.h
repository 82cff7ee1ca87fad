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
    static std::string FileAt(std::string_view address); // the name again

    /// By such a name: which one it is, of files that authors may replace.
    static std::unordered_map<std::string, std::string> FileVersions;
};

/// "…/a.png?v=2": apps keep the file of an address, so a replaced one needs another. "" changes nothing.
std::string WithVersion(std::string address, std::string_view version);

/// Authors replace files under the same name. The one that the app keeps of an address serves until another has come.
struct AskingAnew {
    static bool IsDue(std::string_view address, const std::string& kept);
    static void NoteKept(std::string_view address, const std::string& kept); // after it was written

    /// Only in the authors' tools: who has replaced a file wants to see the new one, published or not. From now on each
    /// address is asked for once more.
    static void Begin();
    static void NoteAnswer(std::string_view address);
};

/// The file in which the app keeps what it has fetched from an address, whatever signs that has, and whichever "?v="
/// stands behind it. Its name is as long for all, and says nothing: no file system takes two of them for one.
std::string NoCrap(std::string_view address);
inline constexpr std::string_view KeptEnding = ".download";

/// Moves an address of the former bucket onto the one in use; any other stays as it is.
std::string ToCloudFrontURL(std::string_view url);
