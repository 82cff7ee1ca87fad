#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <utility>

/// The inputs of one template type by content id. Each type has its own kind of record.
class TemplateInputs {
public:
    explicit TemplateInputs(const Kind& record) : _record(record) {}
    virtual ~TemplateInputs() = default;
    [[nodiscard]] virtual bool Read(std::string_view json, std::string* error) = 0;
    virtual BaseTemplate* Find(std::string_view contentId) = 0;
    const Kind& _record;

    /// Tells which record a type's file holds. The code that knows the records calls this before the app starts.
    using Make = TemplateInputs* (*)();
    static void Declare(ContentType type, Make make);
    static Make MakerOf(ContentType type); // null for a type that wasn't declared
};

template <class T>
class TemplateInputsOf final : public TemplateInputs {
public:
    TemplateInputsOf() : TemplateInputs(KindOf<T>) {}
    bool Read(std::string_view json, std::string* error) override { return FromJson(json, _inputs, error); }
    BaseTemplate* Find(std::string_view contentId) override { return _inputs.Find(contentId); }

private:
    TextMap<T> _inputs;
};
