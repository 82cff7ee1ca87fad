#include "backend/pdf/pdf_download_handler.h"
#include "backend/client/qirel_client.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include <cstring>

COMPONENT(PdfDownloadHandler);

std::string PdfDownloadHandler::PdfDirectory() { return DataFolder() + "PDF/"; }

void PdfDownloadHandler::OnCreate()
{
    PersistentSingleton::OnCreate();
    Files::MakeFolder(PdfDirectory());
}

/// Fetches a sample worksheet, so that there is always one on the device.
void PdfDownloadHandler::OnStart() { GetPdf(QirelClient::GetBucketUrl(BuildType::Development) + "worksheets/01.pdf"); }

bool PdfDownloadHandler::IsValid(std::string_view address) { return strcasestr(std::string(address).c_str(), ".pdf"); }

/// Returns the path of the PDF on the device. It ends in ".pdf", even if the address ends in ".PDF".
static std::string PathOf(std::string_view address)
{
    const std::string_view name = address.substr(address.rfind('/') + 1);
    return PdfDownloadHandler::PdfDirectory() + std::string(name.substr(0, name.rfind('.'))) + ".pdf";
}

void PdfDownloadHandler::GetPdf(const std::string& address, Function<void(bool)> listener)
{
    if (!IsValid(address))
        return LogError("Not a valid pdf url : {}", address);
    const std::string path = PathOf(address);
    if (Files::Exists(path))
        return Log("File already Exist @ : {}", path);

    HttpRequest pdf{._address = address, ._mostBytes = MostBytes::OfPapers};
    Http::Send(this, std::move(pdf), [path, listener](HttpAnswer& answer) {
        // The answer may be an error page. Don't store that as a PDF: a stored file is never fetched again.
        const bool isPdf =
            answer.IsGood() && std::string_view(answer._body).substr(0, 1024).find("%PDF-") != std::string_view::npos;
        const bool isHere = isPdf && Files::Write(path, answer._body);
        if (isHere)
            Log("File successfully downloaded and saved to {}", path);
        else if (answer._outcome == HttpOutcome::NoNetwork)
            Log("{} wasn't downloaded: {}", path, answer._error);
        else
            LogError("{} wasn't downloaded: {}", path, answer.IsGood() ? "it is no PDF" : answer._error);
        if (listener)
            listener(isHere);
    });
}
