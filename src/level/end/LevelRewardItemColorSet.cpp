#include "LevelRewardItemColorSet.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "ui/views/effects/OutlineWidget.h"
#include "ui/views/effects/WidgetGradient.h"

void LevelRewardItemColorSet::Members(MemberList& m) {
    m("shadowColor", shadowColor);
    m("outlineColor", outlineColor);
    m("gradientTopColor", gradientTopColor);
    m("gradientBottomColor", gradientBottomColor);
}

void LevelRewardItemColorSet::SetColors(Text& text) const {
    TextStyle style = text.Style();
    style.colour = gradientTopColor;
    style.shadowColour = shadowColor;
    style.outlineColour = outlineColor;
    text.SetStyle(style);
    if (auto* const gradient = text.Owner().Find<WidgetGradientVertical>())
        gradient->SetColors(gradientTopColor, gradientBottomColor);
}

void LevelRewardItemColorSet::Colorize(Node& element) const {
    for (Image* const image : element.FindAllBelow<Image>(Search::All))
        image->colour = gradientTopColor;
    for (Text* const text : element.FindAllBelow<Text>(Search::All)) {
        TextStyle style = text->Style();
        style.shadowColour = shadowColor;
        style.outlineColour = outlineColor;
        text->SetStyle(style);
    }
    for (auto* const outline : element.FindAllBelow<OutlineWidget>(Search::All))
        outline->color = outlineColor;
    for (auto* const gradient : element.FindAllBelow<WidgetGradientVertical>(Search::All))
        gradient->SetColors(gradientTopColor, gradientBottomColor);
    for (Particles* const effect : element.FindAllBelow<Particles>(Search::All))
        effect->colours = {gradientBottomColor, gradientTopColor};
}
