#include "DynamicValuesForLayoutGroup.h"

#include <algorithm>
#include <cmath>
#include <utility>

void ValuesForTargetSize::Members(MemberList& m) {
    m("size", size);
    m("spacing", spacing);
    m("margin", padding);
}

void DynamicValuesForLayoutGroup::Members(MemberList& m) {
    m("line", layoutGroup_);
    m("measured", targetSize_);
    m("small", minValues_);
    m("preferred", preferredValues_);
}

void DynamicValuesForLayoutGroup::OnEndOfFrame() {
    const Vector2 size = Owner().GetRectangle().Size();
    if (size == std::exchange(ownSize_, size)) return;
    if (fabsf(size_ - GetCurrentSize()) > 0.001f) UpdateLayout();
}

void DynamicValuesForLayoutGroup::UpdateLayout() {
    LinearLayout& line = *layoutGroup_;
    size_ = GetCurrentSize();
    line.SetSpacing(CalculateDynamicSpacing(size_));
    line.SetMargin(CalculatePadding(size_));
}

float DynamicValuesForLayoutGroup::GetCurrentSize() const {
    return layoutGroup_ ? targetSize_->GetRectangle().Size()[layoutGroup_->Along()] : 0;
}

float DynamicValuesForLayoutGroup::Lerp(float a, float b, float size) const {
    if (minValues_.size >= size) return a;
    if (preferredValues_.size <= size) return b;
    return LerpNoClamp(a, b, (size - minValues_.size) / (preferredValues_.size - minValues_.size));
}

float DynamicValuesForLayoutGroup::CalculateDynamicSpacing(float size) const {
    return Lerp(minValues_.spacing, preferredValues_.spacing, size);
}

// Rounds down to whole units.
Margins DynamicValuesForLayoutGroup::CalculatePadding(float size) const {
    const Margins &a = minValues_.padding, &b = preferredValues_.padding;
    const auto side = [&](float Margins::* one) { return floorf(Lerp(a.*one, b.*one, size)); };
    return {side(&Margins::left), side(&Margins::top), side(&Margins::right),
            side(&Margins::bottom)};
}
