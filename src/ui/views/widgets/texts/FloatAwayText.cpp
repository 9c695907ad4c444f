#include "FloatAwayText.h"

#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/languages/L.h"

#include <algorithm>

void FloatAwayText::Members(MemberList& m) {
    m("text", text_);
    m("movement", movement_);
    m("movementCurve", movementCurve_);
    m("opacityCurve", opacityCurve_);
}

void FloatAwayText::OnCreated() {
    startPos_ = Owner().position;
    startColor_ = text_->colour;
    text_->Owner().SetActive(false);
}

void FloatAwayText::ShowMessage(std::string content) {
    static Ref<FloatAwayText> latest;
    if (latest) latest->animationFiber_.Terminate();
    latest = *this;
    text_->Owner().SetActive(
        true);  // the text may be on this node, and inactive nodes aren't animated
    animationFiber_.Start(Fly(std::move(content)));
    animationFiber_.Step();
}

Routine FloatAwayText::Fly(std::string content) const {
    text_->Set(L::Get(content));
    co_yield OnExit([text = text_] {
        if (text) text->Owner().SetActive(false);
    });
    const auto move = [node = Ref(Owner()), from = startPos_, way = movement_](float part) {
        node->position = from + Vector3(way) * std::clamp(part, 0.0f, 1.0f);
    };
    const auto fade = [text = text_, colour = startColor_](float opacity) {
        text->colour = colour.WithAlpha(colour.a * opacity);
    };
    co_yield FiberHelper::RunParallel({FiberAnimation::Animate(0, movementCurve_, move),
                                       FiberAnimation::Animate(0, opacityCurve_, fade)});
}
