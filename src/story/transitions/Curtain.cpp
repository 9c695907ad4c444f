#include "Curtain.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void Curtain::Members(MemberList& m) {
    Graphic::Members(m);
    m("part", part, "0: nothing is covered, 1: everything is, 2: nothing again");
    m("spread", spread_, "How long the last piece waits, divided by how long it moves");
}

float Curtain::ArrivalProgress() const { return std::clamp(part, 0.0f, 1.0f); }
float Curtain::DepartureProgress() const { return std::clamp(part - 1, 0.0f, 1.0f); }
float Curtain::DelayProgress(float progress, float late) const {
    return std::clamp(progress * (1 + spread_) - late * spread_, 0.0f, 1.0f);
}

// ---------------------------------------------------------------- strips
// More than five pairs of light and dark strips across the screen can trigger epileptic fits.
constexpr int maxStrips = 10;

struct StripCurtain::Strip {
    std::size_t number;
    float x, width, length;
    float arrivalProgress, left;  // from 0 to 1
    float front;                  // how far up its cloth reaches
};

void StripCurtain::Members(MemberList& m) {
    Curtain::Members(m);
    m("way", direction_);
    m("order", order_);
    m("width", width_, "Approximate width of a strip; 0: only one strip");
    m("cloth", cloth_);
    m("front", front_);
    m("back", back_);
    m("leader", leader_, "In front of the middle strip");
    m("pulled", pulled_, "The cloth moves with its front edge");
}

// Coordinates in which strips always move up from the lower edge.
static Matrix StripCoordinates(const Rect& area, CurtainDirection way) {
    const Vector3 right{1, 0, 0}, up{0, 1, 0}, back{0, 0, 1};
    switch (way) {
        case CurtainDirection::Up: return {right, up, back, area.Low()};
        case CurtainDirection::Right: return {-up, right, back, area.TopLeft()};
        case CurtainDirection::Down: return {-right, -up, back, area.High()};
        case CurtainDirection::Left: return {up, -right, back, area.BottomRight()};
    }
    return {};
}

// How far the longest of these pictures reaches beyond the cloth.
static float Overhang(const std::vector<const Picture*>& pictures) {
    float most = 0;
    for (const Picture* const picture : pictures)
        most = std::max(most, picture->size.y + picture->outset.top);
    return most;
}

void StripCurtain::DrawContent(DrawList& list) {
    const Rect area = Area();
    if (area.width <= 0 || area.height <= 0) return;
    const bool isUpright =
        direction_ == CurtainDirection::Up || direction_ == CurtainDirection::Down;
    const float across = isUpright ? area.width : area.height;
    const float length = isUpright ? area.height : area.width;
    int count = width_ > 0 ? std::clamp(int(roundf(across / width_)), 1, maxStrips) : 1;
    // An odd number, so that there is a middle strip.
    if (order_ == CurtainOrder::MiddleFirst) count = (count - 1) | 1;
    const float ahead = std::max(Overhang(front_), leader_ ? Overhang({leader_}) : 0);
    std::vector<Strip> strips;
    for (int i = 0; i < count; ++i) {
        const float late = StartDelay(i, count), width = across / float(count);
        const float arrived = DelayProgress(ArrivalProgress(), late);
        strips.push_back({std::size_t(i), float(i) * width, width, length, arrived,
                          DelayProgress(DepartureProgress(), late),
                          std::lerp(-ahead, length, arrived)});
    }
    list.Move(StripCoordinates(area, direction_));
    for (const Strip& strip : strips) DrawStrip(list, strip);
    if (leader_ && part < 1) DrawLeader(list, strips[strips.size() / 2]);
}

float StripCurtain::StartDelay(int number, int count) const {
    if (order_ == CurtainOrder::Together || count < 2) return 0;
    const float place = float(number) / float(count - 1);
    return order_ == CurtainOrder::OneByOne ? place : fabsf(place * 2 - 1);
}

void StripCurtain::DrawLeader(DrawList& list, const Strip& middle) const {
    const Vector2 size = leader_->size;
    DrawPicture(list, *leader_,
                {middle.x + (middle.width - size.x) / 2, middle.front, size.x, size.y}, colour);
}

void StripCurtain::DrawStrip(DrawList& list, const Strip& strip) const {
    if (strip.arrivalProgress <= 0 || strip.left >= 1) return;
    constexpr float seam = 2;  // overlap, because parts that only touch would show a hairline
    const float end = std::lerp(-Overhang(back_), strip.length, strip.left);
    const float thickness = back_.empty() ? 0 : back_[strip.number % back_.size()]->size.y - seam;
    DrawCloth(list, strip, end + thickness, strip.front);
    if (strip.arrivalProgress < 1) DrawEdge(list, front_, strip, strip.front);
    if (strip.left > 0) DrawEdge(list, back_, strip, end);
}

void StripCurtain::DrawCloth(DrawList& list, const Strip& strip, float from, float to) const {
    if (cloth_.empty()) return;
    const Picture& cloth = *cloth_[strip.number % cloth_.size()];
    const float columns = std::max(1.0f, roundf(strip.width / cloth.size.x));
    const float width = strip.width / columns, height = cloth.size.y * width / cloth.size.x;
    const float start = pulled_ ? to - ceilf(strip.length / height + 1) * height : 0;
    for (float y = start; y < to; y += height) {
        const float low = std::max(y, from), high = std::min(y + height, to);
        if (low >= high) continue;
        const Rect part{0, 1 - (high - y) / height, 1, (high - low) / height};
        for (float i = 0; i < columns; ++i)
            DrawPicturePart(list, cloth, part, {strip.x + i * width, low, width, high - low},
                            colour);
    }
}

void StripCurtain::DrawEdge(DrawList& list, const std::vector<const Picture*>& pictures,
                            const Strip& strip, float place) const {
    if (pictures.empty()) return;
    const Picture& edge = *pictures[strip.number % pictures.size()];
    const float columns = std::max(1.0f, roundf(strip.width / edge.size.x));
    const float width = strip.width / columns;
    for (float i = 0; i < columns; ++i)
        DrawPicture(list, edge, {strip.x + i * width, place, width, edge.size.y}, colour);
}

// ---------------------------------------------------------------- pieces
void PieceCurtain::Members(MemberList& m) {
    Curtain::Members(m);
    m("pieces", pieces_, "They take turns");
    m("step", step_, "From one piece to the next");
    m("staggered", staggered_, "Shifts every second row by half a step");
    m("from", from_, "Where it begins, from the lower left corner: 0 to 1");
    m("size", size_, "The scale of a piece when everything is covered");
    m("turn", turn_);
    m("spin", spin_, "How far a piece turns while it grows");
}

void PieceCurtain::DrawContent(DrawList& list) {
    if (pieces_.empty()) return;
    const Rect area = Area();
    const Vector2 start = area.Low() + Vector2(area.width * from_.x, area.height * from_.y);
    const float furthest = Length(Vector2(area.width * std::max(from_.x, 1 - from_.x),
                                          area.height * std::max(from_.y, 1 - from_.y)));
    const int columns = int(ceilf(area.width / step_.x / 2)) + 1,
              rows = int(ceilf(area.height / step_.y / 2)) + 1;
    std::vector<Vertex> corners;
    for (int row = -rows; row <= rows; ++row)
        for (int column = -columns; column <= columns; ++column) {
            const bool between = staggered_ && row % 2;
            const Vector2 place =
                area.Middle() +
                Vector2((float(column) + (between ? 0.5f : 0)) * step_.x, float(row) * step_.y);
            const float late = std::min(Length(place - start) / furthest, 1.0f);
            const float in = DelayProgress(ArrivalProgress(), late),
                        out = DelayProgress(DepartureProgress(), late);
            const float grown = in * (2 - in) * (1 - out * out);
            if (grown <= 0) continue;
            const float angle = turn_ + spin_ * (in - 1 + out);
            const int number = column + 2 * row + 3 * (columns + 2 * rows);
            AppendPicture(corners, *pieces_[std::size_t(number) % pieces_.size()],
                          Matrix::From(place, Quaternion::FromAngles({0, 0, angle}),
                                       Vector3(1, 1, 1) * (grown * size_)),
                          colour);
        }
    list.Quads(corners);
}

// ---------------------------------------------------------------- shutters
void ShutterCurtain::Members(MemberList& m) {
    Curtain::Members(m);
    m("slat", slat_, "A slat of the left wing, from its hinge to the middle");
    m("rail", rail_, "The top and bottom slats");
}

void ShutterCurtain::DrawContent(DrawList& list) {
    const Rect area = Area();
    const float open = 1 - ArrivalProgress() + DepartureProgress();
    if (!slat_ || !rail_ || open >= 1) return;
    for (const float side : {-1.0f, 1.0f}) DrawWing(list, area, side, open);
}

// Columns and slats are small enough for flat quads. The viewer's eye is two screens away.
void ShutterCurtain::DrawWing(DrawList& list, const Rect& area, float side, float open) const {
    constexpr int columns = 12;
    const float angle = open * std::numbers::pi_v<float> / 2;
    const float width = area.width / 2, distance = 2 * std::max(area.width, area.height);
    const int slats = std::max(3, int(roundf(area.height * slat_->size.x / width / slat_->size.y)));
    const Vector2 middle = area.Middle();
    const auto at = [&](float across, float up) {
        const float fromHinge = across * width;
        const float nearer = distance / (distance - fromHinge * sinf(angle));
        const Vector2 flat{side * (width - fromHinge * cosf(angle)), (up - 0.5f) * area.height};
        return middle + flat * nearer;
    };
    const float light = 1 - 0.45f * open;
    const std::uint32_t tint = Premultiplied(colour * Colour{light, light, light, 1});
    std::vector<Vertex> corners;
    for (int row = 0; row < slats; ++row) {
        const bool isRail = row == 0 || row == slats - 1;
        const Picture& picture = isRail ? *rail_ : *slat_;
        if (picture.pieces.empty()) return;
        const Rect& whole = picture.pieces[0].part;
        const auto add = [&](int column, int line) {
            const float across = float(column) / columns;
            const Vector2 place = at(across, float(row + line) / float(slats));
            corners.push_back({place.x, place.y, 0, whole.x + whole.width * across,
                               whole.y + whole.height * float(1 - line), picture.Page(), tint});
        };
        for (int i = 0; i < columns; ++i) {
            add(i, 0);
            add(i + 1, 0);
            add(i + 1, 1);
            add(i, 1);
        }
    }
    list.Quads(corners);
}

// ---------------------------------------------------------------- whole nodes
void ScreensAway::Members(MemberList& m) {
    m("right", right_);
    m("up", up_);
}

void ScreensAway::OnEndOfFrame() {
    const Node* const parent = Owner().Parent();
    if (!parent) return;
    const Vector2 screen = parent->GetRectangle().Size();
    Owner().position = {right_ * screen.x, up_ * screen.y, 0};
}
