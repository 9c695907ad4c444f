// The look of many labels, in a file of its own. Most of its values are copied into each label.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "foundation/values/vector.h"

NAMED_ENUM(UILabelEffect, None, Shadow, Outline, ShadowAndOutline)
NAMED_ENUM(UIFontSizing, None, LocalSpace, WorldSpace)

struct UIFontStyle : Component {
    using StyleEffect = UILabelEffect;
    using Sizing = UIFontSizing;

    void Members(MemberList& m) override;

    bool italic = false, gradient = false;
    Colour startColor, endColor{1, 0.92156863f, 0.015686275f, 1};
    StyleEffect effect = StyleEffect::None;
    bool applyEffectsToEmbeddedSprites = true;
    Colour shadowColor{0, 0, 0, 1};
    Vector2 shadowSize{1, 1};  // for text of size 100
    Colour strokeColor{1, 0, 0, 1};
    Vector2 strokeSize{1, 1};
    Sizing sizing = Sizing::None;
    float fontSize = 0;
    static constexpr float defaultTypingSpeed = 30;  // also that of labels without a style
    float typingSpeed = defaultTypingSpeed;          // letters per second
};
