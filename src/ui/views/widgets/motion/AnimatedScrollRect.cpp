#include "AnimatedScrollRect.h"

#include "engine/node/layout_groups.h"
#include "foundation/time/clock.h"

#include <algorithm>

void AnimatedScrollRect::Members(MemberList& m) {
    ScrollView::Members(m);
    m("layoutGroup", layoutGroup_);
    m("animationDuration", animationDuration_);
    m("animationCurve", animationCurve_);
}

void AnimatedScrollRect::OnCreated() {
    dragBegan_ = DragBegan.Connect([this] { IsDragging = true; });
    dragEnded_ = DragEnded.Connect([this] { IsDragging = false; });
}

static int AxisOf(const Ref<LinearLayout>& line) { return line ? line->Along() : 1; }

float AnimatedScrollRect::GetElementPosition(int index) const {
    const int axis = AxisOf(layoutGroup_);
    const auto lengthOf = [axis](const Node& node) {
        const Rectangle* const rectangle = node.FindRectangle();
        return rectangle ? rectangle->Size()[axis] : 0;
    };
    if (!layoutGroup_) return 0;
    float position = 0;
    int at = 0;
    for (const Node* const child : layoutGroup_->Owner().Children()) {
        if (at > 0) position += layoutGroup_->Spacing();
        if (at == index) return position + (lengthOf(*child) + lengthOf(*Content().Parent())) / 2;
        position += lengthOf(*child);
        ++at;
    }
    return 0;
}

float AnimatedScrollRect::GetNormalizedElementPosition(int index) const {
    const float length = Content().GetRectangle().Size()[AxisOf(layoutGroup_)];
    return length > 0 ? std::clamp(GetElementPosition(index) / length, 0.f, 1.f) : 0;
}

void AnimatedScrollRect::Apply(float normalizedPosition) {
    const Vector2 place = ScrollPosition();
    SetScrollPosition(AxisOf(layoutGroup_) ? Vector2{place.x, 1 - normalizedPosition}
                                           : Vector2{normalizedPosition, place.y});
}

void AnimatedScrollRect::JumpTo(int index) { Apply(GetNormalizedElementPosition(index)); }
void AnimatedScrollRect::ScrollTo(int index) { scrollFiber_.Start(ScrollToRoutine(index)); }

Routine AnimatedScrollRect::ScrollToRoutine(int index) {
    const float target = GetNormalizedElementPosition(index);
    for (float elapsed = 0; elapsed < animationDuration_; co_yield NextStep) {
        elapsed += frameClock.step;
        Apply(target * std::clamp(animationCurve_.EasedAt(elapsed / animationDuration_), 0.f, 1.f));
    }
    Apply(target);
}
