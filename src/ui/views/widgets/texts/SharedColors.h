// Texts that take their colours from the game's palette each time they are switched on, and keep
// their own alpha.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/colour.h"

class Text;

// A name of the palette.
class SharedColor {
public:
    explicit operator bool() const { return !name_.empty(); }
    Colour Color() const;  // as the palette has it now

private:
    friend std::string ToText(const SharedColor& colour) { return colour.name_; }
    friend bool FromText(std::string_view text, SharedColor& colour, MemberList& list);
    std::string name_;
};

class WithSharedColor : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;

protected:
    virtual void Apply(Text& text, Colour colour) const = 0;
    SharedColor sharedColor_;
};

struct TextWithSharedColor : WithSharedColor {
    void Apply(Text& text, Colour colour) const override;
};
struct OutlineWithSharedColor : WithSharedColor {
    void Apply(Text& text, Colour colour) const override;
};
struct ShadowWithSharedColor : WithSharedColor {
    void Apply(Text& text, Colour colour) const override;
};
