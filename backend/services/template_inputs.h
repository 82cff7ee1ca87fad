#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <utility>

/// The inputs of one template type by content id, whatever record the template reads.
class TemplateInputs {
public:
    explicit TemplateInputs(const Kind& record) : _record(record) {}
    virtual ~TemplateInputs() = default;
    [[nodiscard]] virtual bool Read(std::string_view json, std::string* error) = 0;
    virtual BaseTemplate* Find(std::string_view contentId) = 0;
    const Kind& _record;

    /// Which record a type's file holds. Those who know the records say so before the app starts.
    using Make = TemplateInputs* (*)();
    static void Declare(ContentType type, Make make);
    static Make MakerOf(ContentType type); // none if nobody has said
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
