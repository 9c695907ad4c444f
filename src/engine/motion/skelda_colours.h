// Components that tint a figure or some of its parts, permanently or in pulses.
//
//   Parcel: { Figure: { figure: "parcel" }, SkeldaColorizer: {},
//             SkeldaColorPulsator: { colorB: "honeyLight" } }
#pragma once
#include "figure.h"

#include <functional>

class SkeldaColorizer : public Component {
public:
    using SlotFilter = std::function<bool(const FigurePart&)>;

    void Members(MemberList& m) override;
    void OnEnabled() override { SetColor(color_); }

    Colour Color() const { return color_; }
    void SetColor(Colour colour);
    // Tints parts instead of the whole figure. Parts that the filter leaves out get the colorizer's
    // own colour.
    void SetSlotsColor(Colour colour, const SlotFilter& filter);

private:
    Figure* FindFigure() const;  // null if there is none, or if it has nothing to show

    Colour color_;
};

// Needs a SkeldaColorizer on the same node. Pulses between colorA, which is the colorizer's colour
// unless it's changed, and colorB. When disabled, it restores the colorizer's colour.
class SkeldaColorPulsator : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnEndOfFrame() override;  // after the figure's animations, which may colour parts too
    void OnDisabled() override;

    Colour ColorA() const { return colorA_; }
    Colour ColorB() const { return colorB_; }
    void SetColorA(Colour colour) { colorA_ = colour; }
    void SetColorB(Colour colour) { colorB_ = colour; }
    void SetSlotFilter(SkeldaColorizer::SlotFilter filter) { slotFilter_ = std::move(filter); }

private:
    float speed_ = 1, bias_ = 1, phase_ = 0;
    Colour colorA_, colorB_{1, 1, 1, 0};
    double elapsed_ = 0;
    Ref<SkeldaColorizer> skeldaColorizer_;
    Colour startColor_;
    SkeldaColorizer::SlotFilter slotFilter_;
};
