#pragma once
#include "engine/core.h"

enum class FileType : int32_t { TEXT, IMAGE, AUDIO, VIDEO, OTHER };

struct FileData {
    std::string fileName; // on this device; on the server, a book's id can come before this name
    FileType fileType{};
    std::string data;          // the content of the file
    std::string endPointURL;   // folder on the server, such as "OCRToolData/books_pages"
    std::string fileLocalPath; // folder on this device
    /// Prevents two authors from overwriting each other's versions of a book. This text is sent as the HTTP header
    /// "If-Record", and identifies the version that the author has seen. If the server has another version by now, it
    /// refuses the file. If the text is empty, the server doesn't check.
    std::string condition{};
};

struct FileUploadResponse {
    bool success = false;
    std::string message; // the server's answer, or what went wrong
    int status = 0;      // 0: the server wasn't asked, or has not answered
};

/// Sends files from the authoring tools to the content management server. If there is no internet, a popup offers to
/// try again, and the callback isn't called before the internet is back. Destroying `host` cancels the upload.
class FileUploader {
public:
    using Callback = Function<void(const FileUploadResponse&)>;
    static void ReadAndUploadFile(Component& host, FileData file, Callback callback);
    /// Puts the book's id before the file's name on the server, as in "7_page-1.png".
    static void ReadAndUploadFile(Component& host, FileData file, std::string_view bookId, Callback callback);
    static void UploadFile(Component& host, FileData file, Callback callback); // sends `data` instead of reading a file
    static std::string_view GetMimeType(FileType type);
};
