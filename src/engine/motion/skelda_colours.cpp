#include "skelda_colours.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// ---------------------------------------------------------------- one colour
void SkeldaColorizer::Members(MemberList& m) { m("color", color_); }

Figure* SkeldaColorizer::FindFigure() const {
    auto* const figure = Owner().Find<Figure>();
    return figure && figure->Data() ? figure : nullptr;
}

void SkeldaColorizer::SetColor(Colour colour) {
    if (Figure* const figure = FindFigure()) figure->tint = colour;
}

void SkeldaColorizer::SetSlotsColor(Colour colour, const SlotFilter& filter) {
    Figure* const figure = FindFigure();
    if (!figure) return;
    figure->tint = {};
    for (const FigurePart& part : figure->Data()->parts)
        figure->FindPart(part.name)->colour = !filter || filter(part) ? colour : color_;
}

// ---------------------------------------------------------------- pulses
void SkeldaColorPulsator::Members(MemberList& m) {
    m("speed", speed_, "Pulses per second");
    m("bias", bias_, "Above 1 it stays longer near the colorizer's colour");
    m("phase", phase_, "In pulses");
    m("colorB", colorB_);
}

void SkeldaColorPulsator::OnEnabled() {
    skeldaColorizer_ = Owner().Find<SkeldaColorizer>();
    elapsed_ = 0;
    if (skeldaColorizer_) colorA_ = startColor_ = skeldaColorizer_->Color();
}

void SkeldaColorPulsator::OnEndOfFrame() {
    if (!skeldaColorizer_) return;
    const double x = phase_ + elapsed_ * speed_;
    const float wave = 0.5f * float(std::sin(2 * std::numbers::pi * x)) + 0.5f;
    const float t = std::clamp(std::pow(wave, bias_), 0.0f, 1.0f);
    elapsed_ += frameClock.step;
    skeldaColorizer_->SetSlotsColor(LerpNoClamp(colorA_, colorB_, t), slotFilter_);
}

void SkeldaColorPulsator::OnDisabled() {
    if (!skeldaColorizer_) return;
    skeldaColorizer_->SetSlotsColor({}, {});
    skeldaColorizer_->SetColor(startColor_);
}
