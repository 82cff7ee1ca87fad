#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

/// Where the school keeps pictures, voices, worksheets and bundles. The web API client sets it once it knows which
/// school it talks to; caches and records only read it. Empty before that.
struct StorageAddresses {
    static std::string BucketUrl;       // ends in "/"
    static std::string BundlesUrl;      // content bundles; the bundle's name follows directly
    static std::string FormerBucketUrl; // files at addresses that begin like this have moved to the bucket

    /// Moves a stored address onto the bucket in use.
    static std::string (*TransformUrlToActiveBucket)(std::string_view url);

    /// The full address of a file below the bucket, such as "Qirelora-VO/WORDS-MP3/BLANK.mp3". Empty for an empty name.
    static std::string OfFile(std::string_view name);
    static std::string FileAt(std::string_view address); // the file's name, from such an address

    /// The versions, by name, of files that authors may replace.
    static std::unordered_map<std::string, std::string> FileVersions;
};

/// Gives "…/a.png?v=2". Apps keep a file by its address, so a replaced file needs another one. An empty version changes
/// nothing.
std::string WithVersion(std::string address, std::string_view version);

/// Tells when to fetch a kept file again, as authors replace files under the same name. The old file is used until the
/// new one has come.
struct AskingAnew {
    static bool IsDue(std::string_view address, const std::string& kept);
    static void NoteKept(std::string_view address, const std::string& kept); // call it after writing the file

    /// From now on each address is fetched once more. Only for the authors' tools: an author who has replaced a file
    /// wants to see the new one, published or not.
    static void Begin();
    static void NoteAnswer(std::string_view address);
};

/// The name of the file in which the app keeps what it has fetched from an address, whatever its "?v=". It is a hash,
/// so that an address may have any length and characters, and no file system takes two names for one.
std::string NoCrap(std::string_view address);
inline constexpr std::string_view KeptEnding = ".download";

/// Moves an address of the former bucket onto the one in use; any other stays as it is.
std::string ToCloudFrontURL(std::string_view url);
