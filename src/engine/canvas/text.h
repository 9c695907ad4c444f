// Text on a canvas. It has the same size even if the program runs without a window.
#pragma once
#include "engine/node/layout.h"
#include "engine/text/typesetter.h"
#include "graphic.h"

#include <string>

class Text : public Graphic, public IMeasured {
public:
    Text() { touch = false; }
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    const std::string& Get() const { return text_; }
    void Set(std::string text);
    const TextStyle& Style() const { return style_; }
    void SetStyle(const TextStyle& style);

    // The text as laid out in its current area.
    std::shared_ptr<const TypesetText> GetLaidOutText() const;
    int visibleLetters = 1 << 30;
    // The quads that were drawn last, for mesh modifiers that change single letters.
    const std::vector<LetterQuad>& DrawnLetters() const { return drawn_.letters; }

    Sizes Measure(int axis) override;
    bool HeightNeedsWidth() const override { return style_.wrap; }

protected:
    void DrawContent(DrawList& list) override;

private:
    std::shared_ptr<const TypesetText> In(Vector2 box) const;

    std::string text_;
    TextStyle style_;

    struct Drawn {
        std::shared_ptr<const TypesetText> lines;
        TextPlace place;
        Colour colour;
        int generation = -1;
        std::vector<LetterQuad> letters;
    } drawn_;
};
