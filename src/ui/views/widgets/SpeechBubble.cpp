#include "SpeechBubble.h"

#include "engine/canvas/canvas.h"
#include "engine/node/rectangle.h"

#include <algorithm>

void SpeechBubble::Members(MemberList& m) {
    m("sheet", sheet_);
    m("tip", tip_, "Its picture must point down");
    m("side", side_, "Where the tip is, seen from the sheet");
}

void SpeechBubble::OnMembersRead() {
    if (!sheet_ || !tip_) return;
    static constexpr struct {
        Vector2 touches;  // the point of the sheet that is at the tip
        float angle;
    } sides[] = {{{0.5f, 0}, 0}, {{0.5f, 1}, 180}, {{0, 0.5f}, -90}, {{1, 0.5f}, 90}};
    const auto& [touches, angle] = sides[int(side_)];

    Rectangle& tip = tip_->GetRectangle();
    Placement placement = tip.GetPlacement();
    const float length = placement.difference.y;
    placement.anchorLow = placement.anchorHigh = placement.pivot = {0.5f, 0};
    placement.position = {};
    tip.Write(placement);
    tip_->rotation = Quaternion::FromAngles({0, 0, angle});

    Rectangle& sheet = sheet_->GetRectangle();
    placement = sheet.GetPlacement();
    placement.anchorLow = placement.anchorHigh = placement.pivot = touches;
    placement.position = (Vector2{0.5f, 0.5f} - touches) * 2 * length;
    sheet.Write(placement);
}

// Measures in the parent's units, because the bubble itself may still be growing.
void SpeechBubble::OnEndOfFrame() {
    const Canvas* const canvas = FindTopCanvas(Owner());
    const Node* const parent = Owner().Parent();
    if (!sheet_ || !canvas || !parent) return;
    // `tipWidth` is the width of the tip in the templates. `corner` is half of it plus the rounding
    // in pictures/parts/bubble.svg (40). If it were smaller, the tip could hang over a rounded
    // corner.
    constexpr float margin = 16, tipWidth = 64, corner = tipWidth / 2 + 40;
    const int along = side_ == TipSide::Left || side_ == TipSide::Right;
    const Matrix toParent = parent->WorldMatrix().Inverse();
    const Rect screen = canvas->Owner().GetRectangle().WorldArea();
    const Vector2 tip(toParent(Owner().WorldPosition()));
    const Vector2 roomLow(toParent(screen.Low())), roomHigh(toParent(screen.High()));
    const bool isTipSeen =
        tip[along] > roomLow[along] - tipWidth / 2 && tip[along] < roomHigh[along] + tipWidth / 2;
    Rectangle& sheet = sheet_->GetRectangle();
    const float half = sheet.Size()[along] / 2, furthest = std::max(half - corner, 0.0f);
    const float low = roomLow[along] + half + margin, high = roomHigh[along] - half - margin;
    Vector2 place = sheet.GetPlacement().position;
    place[along] = low < high ? std::clamp(tip[along], low, high) - tip[along] : 0;
    if (isTipSeen) place[along] = std::clamp(place[along], -furthest, furthest);
    if (place != sheet.GetPlacement().position) sheet.SetPosition(place);
}
