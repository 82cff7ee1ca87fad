#pragma once
#include "engine/core.h"

enum class FileType : int32_t { TEXT, IMAGE, AUDIO, VIDEO, OTHER };

struct FileData {
    std::string fileName; // here and at the server
    FileType fileType{};
    std::string data;          // its content
    std::string endPointURL;   // folder at the server, such as "OCRToolData/books_pages"
    std::string fileLocalPath; // its folder here
    std::string condition{};   // the server takes it only while this holds: the value of "If-Record"
};

struct FileUploadResponse {
    bool success = false;
    std::string message; // the server's answer, or what went wrong
    int status = 0;      // 0: the server wasn't asked, or has not answered
};

/// Sends files of the authoring tools to the content management. Without internet the popup that says so offers to try
/// again; nothing is reported before. An upload ends with its host.
class FileUploader {
public:
    using Callback = Function<void(const FileUploadResponse&)>;
    static void ReadAndUploadFile(Component& host, FileData file, Callback callback);
    /// The book's id comes before the file's name at the server: "7_page-1.png".
    static void ReadAndUploadFile(Component& host, FileData file, std::string_view bookId, Callback callback);
    static void UploadFile(Component& host, FileData file, Callback callback); // what `data` holds
    static std::string_view GetMimeType(FileType type);
};
