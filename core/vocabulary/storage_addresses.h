#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

/// Where the school keeps pictures, voices, worksheets and bundles: its storage, also called the bucket. All addresses
/// are empty until the web API client knows which school it talks to, and sets them.
struct StorageAddresses {
    static std::string BucketUrl;       // ends in "/"
    static std::string BundlesUrl;      // the folder with all bundles; ends in "/", too
    static std::string FormerBucketUrl; // the old storage, whose files have moved to the bucket

    /// Turns an address from a data file into one in the bucket. The given address may begin with "{bucket}", or lie in
    /// the bucket of another server, such as the one for tests. The web API client sets this function, as it knows all
    /// buckets.
    static std::string (*TransformUrlToActiveBucket)(std::string_view url);

    /// Returns the full address of a file in the bucket, such as "Qirelora-VO/WORDS-MP3/BLANK.mp3". For an empty name,
    /// the address is empty, too.
    static std::string OfFile(std::string_view name);
    static std::string FileAt(std::string_view address); // the other way round: returns the file's name

    /// The files that authors have replaced, each with its newest version, such as {"a/b.png", "2"}.
    static std::unordered_map<std::string, std::string> FileVersions;
};

/// Returns an address such as "…/a.png?v=2". When authors replace a file, its address gets a new version, which tells
/// the apps to fetch the file again. An empty version leaves the address as it is.
std::string WithVersion(std::string address, std::string_view version);

/// Tells the caches of pictures and voices whether they must fetch a file again. They must if the file's address has
/// a new version: authors have then replaced the file. If the new file can't be fetched at present, the caches use the
/// old file.
struct FetchingAgain {
    static bool IsDue(std::string_view address, const std::string& kept);    // `kept`: the file's path in the cache
    static void NoteKept(std::string_view address, const std::string& kept); // call this after writing the file

    /// Makes the caches fetch each file once more when it is next needed, whatever its version. Only for the authors'
    /// tools: an author who has replaced a file wants to see the new one, even before it is published.
    static void Begin();
    /// Call this after each attempt to fetch a file, even a failed one. Begin() asks for only one attempt per file.
    static void NoteAnswer(std::string_view address);
};

/// Returns the name of the file in which a cache keeps what it has fetched from an address. The name is a hash of the
/// address without its version ("?v=2"). The address itself may be too long for a file name, or contain characters that
/// aren't allowed there (the "crap").
std::string NoCrap(std::string_view address);
inline constexpr std::string_view KeptEnding = ".download";

/// Turns an address in the old storage into one in the bucket. Any other address stays as it is.
std::string ToCloudFrontURL(std::string_view url);
