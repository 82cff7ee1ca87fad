#include "backend/records/free_play.h"
#include "engine/scene/data.h"
#include "school/server/school.h"
#include <filesystem>

// The library: the contents that every child can play, even if no teacher has assigned them.
namespace school {

using namespace qirelora::content::freeplay;

/// A section of a shelf in the library. The content program writes all shelves to the file library.json.
struct ShelfSection {
    std::string _title;
    std::string _subTitle;
    Texts _contents;             // ids
    bool _takesAuthored = false; // new books and pages of the authoring tools come here
    DESCRIBE_RECORD(ShelfSection, _title, _subTitle, _contents, _takesAuthored)
};
struct Shelf {
    std::string _id; // "6" for activities, "7" for books, "8" for letters, "9" for films, "11" for games
    std::string _text;
    std::string _picture; // of ImagesLibrary/
    std::vector<ShelfSection> _sections;
    DESCRIBE_RECORD(Shelf, _id, _text, _picture, _sections)
};

/// Whether the app can play this content, and the school has its bundle if it needs one.
static bool IsReady(const School& school, const std::string& id, ContentType type)
{
    if (IsLesson(type))
        return true;
    // The name is empty for types that only the app knows: new templates register their types there.
    if (const std::string name(NameOfType(type)); PlaysInTemplateScene(type))
        return name.empty() || std::filesystem::exists(engine::AssetPath("Prefabs/Templates/" + name + ".json"));
    return !NeedsBundle(type) || std::filesystem::exists(school.BucketFolder() + "/bundles/Android/" + id);
}

/// The part of the section that can be played here.
static CategorySectionData Offered(const School& school, const TextMap<ContentType>& types, const ShelfSection& section)
{
    Texts ids = section._contents;
    if (section._takesAuthored)
        for (const ContentMetadata& item : school.AuthoredContents())
            ids.push_back(item._id);
    CategorySectionData offered{section._title, section._subTitle, {}};
    for (const std::string& id : ids)
        if (const ContentType* type = types.Find(id); type && IsReady(school, id, *type))
            offered._contents.push_back({id, "", !school.FindLesson(id).value_or(Lesson())._games.empty()});
    return offered;
}

static Reply FreePlay(School& school, const Call& call)
{
    school.CheckAccess(call.Id(0));
    std::vector<Shelf> shelves;
    if (!FromJson(school.File("files/library.json"), shelves))
        return {400, "library.json can't be read", ""};
    const TextMap<ContentType> types = school.ContentTypes();
    FreePlayDTO library;
    for (const Shelf& shelf : shelves) {
        Category category{shelf._id, shelf._text, "", school._address + "bucket/ImagesLibrary/" + shelf._picture,
                          "",        {}};
        for (const ShelfSection& section : shelf._sections)
            if (CategorySectionData offered = Offered(school, types, section); !offered._contents.empty())
                category._contentsDetail.push_back(std::move(offered));
        if (!category._contentsDetail.empty())
            library._category.push_back(std::move(category));
    }
    return library._category.empty() ? Reply{270, "There is nothing for free play", ""} : With(library);
}

static constexpr Route routes[] = {{"GET", "student/{}/free-play-content-group", &FreePlay}};

Routes FreePlayRoutes() { return {routes, std::size(routes)}; }

}
