#pragma once
#include "backend/records/deliverables.h"
#include "engine/core.h"

namespace engine {
class Button;
class Image;
class Shape;
class Text;
}
class BaseDeliverableContents;

/// The card of one content on a path: done, next, or still to come. A tap plays it.
class ContentCircleForLesson : public Component {
public:
    void Show(BaseDeliverableContents& path, int index);
    void OnPressContentCard();

protected:
    /// What a kind of content looks like.
    struct Kind {
        Picture _icon;
        std::string _name;
        DESCRIBE_RECORD(Kind, _icon, _name)
    };
    virtual const Kind& KindOfContent() const;
    virtual void Play();

    const BackendResponse::DeliverableContent& Own() const { return ContentAt(_index); }
    ContentType Type() const;
    Ref<BaseDeliverableContents> _path;
    Kind _interactiveBook;

private:
    const BackendResponse::DeliverableContent& ContentAt(int index) const;
    bool IsCompleted() const { return Own()._status == ContentProgress::COMPLETED; }
    bool IsNextInQueue() const;
    bool IsLast() const;
    bool IsGamesEnabled() const;
    bool IsEnrichmentNext() const;
    bool IsInteractive() const;
    void SetColorIcons();

    int _index = 0;
    Ref<Button> _button;
    Ref<Shape> _base_container;
    Ref<Image> _base_icon;
    Ref<Object> _status; // done
    Ref<Object> _next;   // this one, please
    Ref<Object> _flag;   // on the last card
    Ref<Text> _content_text;
    Kind _activity, _assessment, _ene, _game, _video;
    Colour _color_blue, _color_gray;

    DESCRIBE(ContentCircleForLesson, Component, _button, _base_container, _base_icon, _status, _next, _flag,
             _content_text, _activity, _assessment, _ene, _game, _video, _interactiveBook, _color_blue, _color_gray,
             OnPressContentCard)
};

/// The same on the path of a guided-reading book.
class ContentCircleForGR final : public ContentCircleForLesson {
    const Kind& KindOfContent() const override;
    void Play() override;

    DESCRIBE(ContentCircleForGR, ContentCircleForLesson)
};
