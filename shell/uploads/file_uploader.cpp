#include "shell/uploads/file_uploader.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "shell/popups/qirel_utility.h"

std::string_view FileUploader::GetMimeType(FileType type)
{
    switch (type) {
    case FileType::TEXT: return "text/*";
    case FileType::IMAGE: return "image/*";
    case FileType::AUDIO: return "audio/*";
    case FileType::VIDEO: return "video/*";
    default: return "application/*";
    }
}

/// Runs the action once there is internet, if the host still lives.
static void WhenConnected(Component& host, Action action)
{
    QirelUtility::CheckInternetConnection(While(&host, [&host, action](bool isConnected) {
        if (isConnected)
            action();
        else
            QirelUtility::ShowNoWifiPopup(While(&host, [&host, action] { WhenConnected(host, action); }));
    }));
}

static void Report(const FileUploader::Callback& callback, const FileUploadResponse& response)
{
    Log("{}", response.message);
    if (callback)
        callback(response);
}

static Routine Send(FileData file, FileUploader::Callback callback)
{
    HttpRequest request{._address = Servers::Address("content management") + "upload-files?path=" + file.endPointURL,
                        ._method = "POST"};
    request._headers = {
        {"deviceId", "123"}, {"Authorization", Servers::Token("Uploads")}, {"Transfer-Encoding", "chunked"}};
    if (!file.condition.empty())
        request._headers.push_back({"If-Record", file.condition});
    request._form = {
        {"file", std::move(file.data), file.fileName, std::string(FileUploader::GetMimeType(file.fileType))}};
    const HttpAnswer answer = co_await Http::Fetch(std::move(request));
    Report(callback, {answer.IsGood(), answer.IsGood() ? answer._body : answer._error, answer._status});
}

static Routine ReadAndSend(FileData file, std::string bookId, FileUploader::Callback callback)
{
    const std::string path = file.fileLocalPath + (file.fileLocalPath.ends_with('/') ? "" : "/") + file.fileName;
    Log("{}", path);
    if (!Files::Read(path, file.data)) {
        LogError("Open file error: there is no file {}", path);
        Report(callback, {false, "failed to read file data"});
        co_return;
    }
    if (!bookId.empty())
        file.fileName = bookId + "_" + file.fileName;
    co_await Send(std::move(file), std::move(callback));
}

void FileUploader::ReadAndUploadFile(Component& host, FileData file, Callback callback)
{
    ReadAndUploadFile(host, std::move(file), "", std::move(callback));
}

void FileUploader::ReadAndUploadFile(Component& host, FileData file, std::string_view bookId, Callback callback)
{
    WhenConnected(host, [&host, file, bookId = std::string(bookId), callback] {
        host.Start(ReadAndSend(file, bookId, callback));
    });
}

void FileUploader::UploadFile(Component& host, FileData file, Callback callback)
{
    WhenConnected(host, [&host, file, callback] { host.Start(Send(file, callback)); });
}
