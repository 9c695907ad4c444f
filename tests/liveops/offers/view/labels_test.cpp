/*
 * Puts one label after another through SpecialOfferView::ApplyStyle(), each with its own starting
 * effect and overrides. Text and stroke colours that a row doesn't override must stay as set
 * before, while the gradient is turned off in every row.
 */
#include "engine/node/node_tree.h"
#include "liveops/offers/view/SpecialOfferView.h"

#include <gtest/gtest.h>

TEST(LabelsOfOffers, KeepWhatIsNotOverridden) {
    using enum UILabelEffect;
    constexpr Colour red{1, 0, 0}, blue{0, 0, 1}, green{0, 1, 0};
    // An override can bring its effect along: in the third row a stroke colour turns Shadow into
    // ShadowAndOutline and gives the stroke size 4 instead of 1. The second row overrides the text
    // alone, so its stroke stays at 1.
    const struct {
        UILabelEffect before;
        LabelConfig wanted;
        UILabelEffect after;
        Colour text, stroke;
        float strokeSize, shadowSize;
    } cases[] = {
        {None, {}, None, red, green, 1, 1},
        {Outline, {.OverrideColor = true, .LabelColor = {blue}}, Outline, blue, green, 1, 1},
        {Shadow,
         {.OverrideStrokeColor = true, .StrokeColor = {blue}},
         ShadowAndOutline,
         red,
         blue,
         4,
         1},
        {None, {.EnableShadow = true, .ShadowColor = {blue}}, Shadow, red, green, 1, 5},
    };
    NodeTree tree;
    for (const auto& one : cases) {
        UILabel& label = tree.AddScene("Offer").Add<UILabel>();
        label.SetColor(red);
        label.SetStrokeColor(green);
        label.SetUseGradient(true);
        label.SetEffectStyle(one.before);
        SpecialOfferView::ApplyStyle(label, one.wanted);
        EXPECT_EQ(label.EffectStyle(), one.after);
        EXPECT_EQ(label.Color(), one.text);
        EXPECT_EQ(label.StrokeColor(), one.stroke);
        EXPECT_EQ(label.strokeSize.x, one.strokeSize);
        EXPECT_EQ(label.effectSize.x, one.shadowSize);
        EXPECT_EQ(label.EffectColor(), Colour(0, 0, 0, 1)) << "shadows are black";
        EXPECT_FALSE(label.UseGradient());
    }
}
