#include "activities/jigsaw/cutting/web_pm_file_loader.h"
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/net/http.h"

namespace jigsaw {

COMPONENT(WebPmFileLoader);

Routine WebPmFileLoader::LoadFileToStream(std::string pmFilePath)
{
    PMFileStream.reset();
    if (PuzzlePieceMaker::IsPMFileSupportedPlatform)
        co_return;
    HttpAnswer answer = co_await Http::Fetch({._address = PuzzlePieceMaker::PackedPath(pmFilePath)});
    if (answer.IsGood())
        PMFileStream = std::move(answer._body);
}

}
