/*
 * Binds each field of the style to the name it has in data; defaultTypingSpeed isn't among them,
 * because it's a constant of the class.
 */
#include "UIFontStyle.h"

void UIFontStyle::Members(MemberList& m) {
    m("italic", italic);
    m("gradient", gradient);
    m("startColor", startColor);
    m("endColor", endColor);
    m("effect", effect);
    m("applyEffectsToEmbeddedSprites", applyEffectsToEmbeddedSprites);
    m("shadowColor", shadowColor);
    m("shadowSize", shadowSize);
    m("strokeColor", strokeColor);
    m("strokeSize", strokeSize);
    m("sizing", sizing);
    m("fontSize", fontSize);
    m("typingSpeed", typingSpeed);
}
