/*
 * Fills a slip of paper with a name and a text, sizes it, and scales it in and out. Init must come
 * first, because it sets the side and the height by which the view places the slip. Show and Hide
 * share Scale, which takes the slip's scale at its start as the full size.
 */
#include "StoryTextMessageUI.h"

#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"
#include "ui/languages/L.h"

void StoryTextMessageUI::Members(MemberList& m) {
    m("nameText", nameText_);
    m("bodyText", bodyText_, "Must resize itself to the height of its text");
    m("senderPivot", senderPivot_);
    m("receiverPivot", receiverPivot_);
    m("minHeight", minHeight_, "Added to the height of the text");
    m("leftRightBubbleOffset", leftRightBubbleOffset_, "How far slips are shifted to the side");
    m("leftRightTextOffset", leftRightTextOffset_);
    m("showScaleCurve", showScaleCurve_);
    m("hideAnimationCurve", hideAnimationCurve_);
    m("textColorSender", textColorSender_);
    m("textColorReceiver", textColorReceiver_);
}

void StoryTextMessageUI::Init(const std::string& character, const std::string& body,
                              StoryTextMessageType style) {
    const bool isSender = style == StoryTextMessageType::Sender;
    nameText_->Set(L::Get(character));
    bodyText_->Set(L::Get(body));
    senderPivot_->SetActive(isSender);
    receiverPivot_->SetActive(!isSender);
    xOffset_ = isSender ? -leftRightBubbleOffset_ : leftRightBubbleOffset_;
    for (const Ref<Text>& text : {nameText_, bodyText_}) {
        text->colour = isSender ? textColorSender_ : textColorReceiver_;
        // Added to the position from the template, so Init may only run once per slip: with an
        // offset of 10, a second call would leave the text shifted by 20.
        text->Owner().position.x += isSender ? -leftRightTextOffset_ : leftRightTextOffset_;
    }
    Rectangle& slip = Owner().GetRectangle();
    // The body must already have its text: if that is 60 high, the slip gets 100 + 60 = 160.
    slip.SetSize({slip.Size().x, minHeight_ + bodyText_->Owner().GetRectangle().Size().y});
}

float StoryTextMessageUI::Height() const {
    return Owner().GetRectangle().Size().y * Owner().scale.y;
}

Routine StoryTextMessageUI::Show() {
    isHidden_ = false;
    return Scale(showScaleCurve_, 1);
}

Routine StoryTextMessageUI::Hide() {
    // Set on the call, before the animation runs, so that the view doesn't hide the slip twice.
    isHidden_ = true;
    return Scale(hideAnimationCurve_, 0);
}

Routine StoryTextMessageUI::Scale(Curve curve, float end) {
    const Ref<Node> slip = Owner();
    const Vector3 whole = slip->scale;
    co_yield FiberAnimation::Animate(0, std::move(curve), [slip, whole](float part) {
        if (slip) slip->scale = whole * part;
    });
    // Ends exactly at full size or at zero, whatever the curve's last value is.
    if (slip) slip->scale = whole * end;
}
