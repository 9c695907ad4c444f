#include "FloorIsLavaTile.h"

#include "FloorIsLavaFace.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_helper.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the crowd
// Rows of places, every second row shifted by half a place. The places are sorted by their distance
// from the middle of the front row. There are 39 of them, as many as the slots in
// FloorIsLavaMainView.json. With fewer, some faces would cover others.
static std::vector<Vector2> MakeCrowdPositions() {
    constexpr int rows = 6, rowLength = 6;
    constexpr Vector2 spacing{94, 50};
    constexpr Vector2 front{0, -spacing.y * (rows - 1) / 2};
    constexpr float besideThePlayer = 10;  // more room, because the player's face is larger
    std::vector<Vector2> places;
    for (int row = 0; row < rows; ++row)
        for (int i = -rowLength / 2; i <= rowLength / 2; ++i)
            if (row % 2 == 0 || i > -rowLength / 2)
                places.push_back(front +
                                 Vector2{float(i) - float(row % 2) / 2, float(row)} * spacing);
    std::ranges::stable_sort(places, {}, [&](Vector2 place) {
        const Vector2 away = place - front;
        return std::round(Length(Vector2{away.x, away.y * 2}));
    });
    for (Vector2& place : places)
        if (place.y == front.y && place.x != 0) place.x += std::copysign(besideThePlayer, place.x);
    return places;
}

Vector2 PositionInCrowd(int index) {
    static const std::vector<Vector2> places = MakeCrowdPositions();
    return places[std::size_t(index) % places.size()];
}

// ---------------------------------------------------------------- the tile
void FloorIsLavaTile::Members(MemberList& m) {
    m("skeletonGraphic", skeletonGraphic_, "Plays the sinking; without it, the tile doesn't sink");
    m("animationName", animationName_);
    m("bubbles", bubbles_);
    m("sinks", sinkSound_, "Sound of the sinking");
    m("surface", crowdCentre_, "Middle of the crowd, relative to the tile");
    m("reach", halfSize_);
}

Vector3 FloorIsLavaTile::PositionOf(int index) const {
    return Owner().position + Vector3(crowdCentre_ + PositionInCrowd(index));
}

void FloorIsLavaTile::PlaceFaces(const Faces& faces) const {
    for (int i = 0; i < int(faces.size()); ++i)
        faces[std::size_t(i)]->Find<FloorIsLavaFace>()->PlaceAt(PositionOf(i), ScaleOf(i));
}

// A few players take their time, but a crowd is faster: the last ones must jump before the tile
// sinks (see the clips "Sink" in FloorIsLavaMainView.json).
static float DelayBetweenAvatars(int count) {
    constexpr float longest = 0.1f, forAll = 0.65f;
    return std::min(longest, forAll / float(std::max(1, count)));
}

float FloorIsLavaTile::SecondsUntilLastJump(int count) {
    return DelayBetweenAvatars(count) * float(std::max(0, count - 1));
}

Routine FloorIsLavaTile::AnimateProgressAvatars(const Faces& faces, int firstPlace) const {
    std::vector<Routine> jumps;
    for (int i = 0; i < int(faces.size()); ++i)
        jumps.push_back(FiberHelper::RunDelayed(
            DelayBetweenAvatars(int(faces.size())) * float(i),
            faces[std::size_t(i)]->Find<FloorIsLavaFace>()->Jump(PositionOf(firstPlace + i))));
    return FiberHelper::RunParallel(std::move(jumps));
}

// Returns where a player lands who falls from this place: beyond the nearest edge, with some
// scatter.
Vector3 FloorIsLavaTile::FindFallTarget(Vector3 place) const {
    constexpr float beside = 50, before = 130, behind = 55;
    const Vector3 middle = Owner().position + Vector3(crowdCentre_), from = place - middle;
    Vector3 to(from.x * 1.05f, from.y < 0 ? -halfSize_.y - before : halfSize_.y + behind);
    if (std::abs(from.x) / halfSize_.x > std::abs(from.y) / halfSize_.y)
        to = {std::copysign(halfSize_.x + beside, from.x), from.y * 0.8f - 30};
    const Vector3 scatter(20 * std::sin(from.x + from.y), 26 * std::cos(from.x * 0.7f));
    return middle + to + scatter;
}

Routine FloorIsLavaTile::AnimateFailedAvatars(const Faces& faces) const {
    std::vector<Routine> falls;
    for (int i = 0; i < int(faces.size()); ++i) {
        const Ref<Node>& face = faces[std::size_t(i)];
        falls.push_back(FiberHelper::RunDelayed(
            DelayBetweenAvatars(int(faces.size())) * float(i),
            face->Find<FloorIsLavaFace>()->Fall(FindFallTarget(face->position))));
    }
    return FiberHelper::RunParallel(std::move(falls));
}

static Routine PlayToEnd(Ref<ClipPlayer> player, std::string clip) {
    player->Play(clip);
    while (player && player->Running() && player->IsPlaying()) co_yield NextStep;
}

Routine FloorIsLavaTile::AnimateSink() const {
    if (!skeletonGraphic_ || animationName_.empty()) return {};
    sinkSound_.Run(Owner());
    if (bubbles_) bubbles_->Play();
    return PlayToEnd(skeletonGraphic_, animationName_);
}
