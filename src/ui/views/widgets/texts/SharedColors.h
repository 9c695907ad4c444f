// Texts that take their colour from the game's palette each time they're switched on, but keep
// their own alpha.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

#include <vector>

class Graphic;
class Text;

// The name of a colour in the palette.
class SharedColor {
public:
    explicit operator bool() const { return !name_.empty(); }
    Colour Color() const;  // its current value

private:
    friend std::string ToText(const SharedColor& colour) { return colour.name_; }
    friend bool FromText(std::string_view text, SharedColor& colour, MemberList& list);
    std::string name_;
};

// Colours graphics, and the outlines and shadows of texts. Does nothing if it has no name.
class ColorObject : public SharedColor {
public:
    enum class Alpha : bool { OfPalette, Kept };
    void ApplyColor(Graphic& graphic, Alpha alpha) const;
    void ApplyColors(const std::vector<Ref<Graphic>>& graphics, Alpha alpha) const;
    void ApplyEffectColor(Text& text, Alpha alpha) const;
    void ApplyEffectColors(const std::vector<Ref<Text>>& texts, Alpha alpha) const;
};

// Graphics and texts that share one colour.
struct GraphicsAndEffectColors {
    ColorObject color;
    std::vector<Ref<Graphic>> graphics;
    std::vector<Ref<Text>> effects;  // only their outlines and shadows

    void Members(MemberList& m);
    void ApplyTextColor() const;  // everything keeps its own alpha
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
