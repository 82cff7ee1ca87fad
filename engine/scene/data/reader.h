#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <simdjson.h>
#include <unordered_set>

namespace engine {

using Json = simdjson::dom::element;

/// Reads one data file. The targets of its references and calls are only looked up at the end, when all objects of the
/// file exist.
class DataReader {
public:
    DataReader(std::string_view file, bool isFromBundle);
    Object* Read(const Json& json);

private:
    /// The value that is being read, for error messages.
    struct Where {
        Object* _object;
        std::string_view _component, _member, _inner;
        int _entry = -1;
    };
    /// A reference or call that is looked up at the end.
    struct Later {
        Where _where;
        std::string_view _text; // points into the parser's memory, which exists while the file is read
        /// The Ref, list of Refs or Event that is filled in at the end. `_text` says with what.
        void* _target;
        const Kind* _kind;
        /// A member of the component. `_target` is this member or a part of it, such as an entry of a list.
        const void* _member;
        /// True for a path such as "Row/*", which fills a list of Buttons with the Buttons of all child objects of Row.
        bool _all;
    };

    // objects
    Object* ReadObject(const Json& json, Object* parent);
    void ReadKeys(simdjson::dom::object fields, Object& o);
    bool ReadOwnKey(std::string_view key, const Json& value, Object& o);
    void ReadChildren(const Json& json, Object& o);
    void ReadDifferences(const Json& json, Object& o);
    void ReadChanges(const Json& json, Object& o);
    void ReadComponents(std::string_view key, const Json& json, Object& o);
    void ReadRect(const Json& json, Object& o);
    /// Returns the packed object that a data file names with the key "use", as in { "use": "Kit/Card" }. Returns null
    /// if there is no such object, or if this file is in a bundle and bundles can't use the object.
    Object* Used(std::string_view name) const;
    Type* FindType(std::string_view name) const;
    std::string FullName(std::string_view name) const;

    // values
    void ReadMembers(Members members, void* target, const Json& json, Where where, bool ofComponent);
    void ReadValue(const Kind& kind, void* to, const Json& json, const Where& where);
    bool ReadNumber(const Kind& kind, void* to, const Json& json);
    void ReadRecord(const Kind& kind, void* to, const Json& json, const Where& where);
    void ReadList(const Kind& kind, void* to, const Json& json, Where where);
    void ReadRef(const Kind& kind, void* to, const Json& json, const Where& where);
    void ReadEvent(const Kind& kind, void* to, const Json& json, const Where& where);
    bool ReadText(const Kind& kind, void* to, std::string_view text, const Where& where);
    bool ReadConstant(const Kind& kind, void* to, std::string_view text, const Where& where);

    // references and calls
    Object* FindFrom(Object* from, std::string_view path, const Where& where);
    void SetRef(const Kind& kind, void* to, Object& target, int index, const Where& where);
    void ResolveRef(const Later& later);
    void ResolveAll(const Later& later);
    void ResolveCall(const Later& later);

    void Error(const Where& where, const std::string& what);

    std::string _file, _folder;
    bool _isFromBundle; // bundles come from outside, and may not use every component
    /// The names of the folders that the file is in. In the folder happy_stack, a file can write "GameManager" for the
    /// type "happy_stack.GameManager".
    std::vector<std::string> _areas;
    std::vector<Later> _later;
    std::unordered_set<const void*> _waiting; // members that have entries in _later
    const void* _member = nullptr;            // the member that is being read
};

void AddDataError(std::string line);
/// Call this before you make an object for a data file. If the file is in a bundle (downloaded content), this counts
/// how much memory the bundle takes with the new object. Returns false if that is too much: then don't make the object.
/// Without this limit, a few small files could fill gigabytes by copying the same objects many times.
bool ReserveRoomFor(const Object* copyOf); // null: a new, empty object
/// Marks the file that is being read as the app's own: bundles can't use such a file. Call this when the file has a
/// component that bundles may not use. The mark has no effect on games, activities and templates, because bundles may
/// play all of them.
void NoteAppsOwn();
Object* KeepPacked(Object* root); // keeps it until ForgetPacked() is called
/// Returns the file's name with its ending, or an empty text if there is no such file.
std::string FindFile(std::string_view name, std::string_view endings);

}
