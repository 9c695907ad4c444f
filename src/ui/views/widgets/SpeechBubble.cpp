#include "SpeechBubble.h"

#include "engine/node/rectangle.h"

void SpeechBubble::Members(MemberList& m) {
    m("sheet", sheet_);
    m("tip", tip_, "Points down");
    m("side", side_, "Of the sheet on which the tip is");
}

void SpeechBubble::OnMembersRead() {
    if (!sheet_ || !tip_) return;
    static constexpr struct {
        Vector2 touches;  // what of the sheet lies at the tip
        float angle;
    } sides[] = {{{0.5f, 0}, 0}, {{0.5f, 1}, 180}, {{0, 0.5f}, -90}, {{1, 0.5f}, 90}};
    const auto& [touches, angle] = sides[int(side_)];

    Rectangle& tip = tip_->GetRectangle();
    Placement placement = tip.Written();
    const float length = placement.difference.y;
    placement.anchorLow = placement.anchorHigh = placement.pivot = {0.5f, 0};
    placement.place = {};
    tip.Write(placement);
    tip_->turn = Turn::FromAngles({0, 0, angle});

    Rectangle& sheet = sheet_->GetRectangle();
    placement = sheet.Written();
    placement.anchorLow = placement.anchorHigh = placement.pivot = touches;
    placement.place = (Vector2{0.5f, 0.5f} - touches) * 2 * length;
    sheet.Write(placement);
}
