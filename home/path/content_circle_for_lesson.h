#pragma once
#include "backend/records/deliverables.h"
#include "engine/scene/needed.h"
#include "home/path/content_kinds.h"

namespace engine {
class Button;
class Image;
class Shape;
class Text;
}
class BaseDeliverableContents;

/// The card of one content on a path. It shows whether the content is done, is the next one, or comes later. A tap on
/// the card plays the content.
class ContentCircleForLesson : public Component {
public:
    void Show(BaseDeliverableContents& path, int index);
    bool IsNextInQueue() const;
    /// Returns true if the card has the mark that invites the child to tap it. The mark is on the next content in the
    /// queue. When all work is done, the mark can also be on the first game.
    bool IsMarkedAsNext() const { return IsNextInQueue() || IsRewardNext(); }
    void OnPressContentCard();

protected:
    virtual const ContentKinds::Kind& KindAmong(const ContentKinds& kinds) const;
    virtual void Play();

    const BackendResponse::DeliverableContent& Own() const { return ContentAt(_index); }
    ContentType Type() const;
    Ref<BaseDeliverableContents> _path;

private:
    const BackendResponse::DeliverableContent& ContentAt(int index) const;
    bool IsBehind(const BackendResponse::DeliverableContent& content) const;
    bool IsCompleted() const { return Own()._status == ContentProgress::COMPLETED; }
    bool IsLast() const;
    bool IsOpen() const;
    bool IsGamesEnabled() const;
    bool IsRewardNext() const;
    bool IsEnrichmentNext() const;
    bool IsInteractive() const;
    void SetColorIcons();

    int _index = 0;
    Needed<Button> _button;
    Needed<Shape> _base_container;
    Needed<Image> _base_icon;
    Needed<Object> _status; // shows that the content is done
    Needed<Object> _next;   // the mark on the next card to play
    Needed<Object> _flag;   // shown on the last card
    Needed<Text> _content_text;
    Colour _color_blue, _color_gray;

    DESCRIBE(ContentCircleForLesson, Component, _button, _base_container, _base_icon, _status, _next, _flag,
             _content_text, _color_blue, _color_gray, OnPressContentCard)
};

/// The card of one content on the path of a guided-reading book.
class ContentCircleForGR final : public ContentCircleForLesson {
    const ContentKinds::Kind& KindAmong(const ContentKinds& kinds) const override;
    void Play() override;

    DESCRIBE(ContentCircleForGR, ContentCircleForLesson)
};
