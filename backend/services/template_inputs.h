#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <utility>

/// What teachers have entered for the exercises of one template, such as all multiple-choice exercises. There is one
/// record for each exercise. The type of these records depends on the template.
class TemplateInputs {
public:
    explicit TemplateInputs(const Kind& record) : _record(record) {}
    virtual ~TemplateInputs() = default;
    [[nodiscard]] virtual bool Read(std::string_view json, std::string* error) = 0;
    virtual BaseTemplate* Find(std::string_view contentId) = 0;
    const Kind& _record;

    using Make = TemplateInputs* (*)();
    /// Registers the function `make`, which creates an empty TemplateInputs for this content type. To add a template,
    /// call DeclareTemplate() in template_types.h instead: it also calls Declare().
    static void Declare(ContentType type, Make make);
    static Make MakerOf(ContentType type); // null if Declare wasn't called for this type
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
