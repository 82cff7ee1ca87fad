#include "backend/metadata/s3_template_downloader.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"

void S3TemplateDownloader(Component& host, std::string_view packedText, const std::string& localFile,
                          const std::string& address, const Action& ready)
{
    if (!Files::Exists(localFile))
        Files::Write(localFile, packedText);
    Http::Get(&host, address, [localFile](HttpAnswer& answer) {
        if (answer.IsGood())
            Files::Write(localFile, answer._body);
    });
    if (ready)
        ready();
}
