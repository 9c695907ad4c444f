#include "PlayArea.h"

#include "foundation/random/random.h"

#include <algorithm>

namespace heap {
namespace {
constexpr float margin = 0.4f;  // from a thing's middle to the walls
constexpr BoundingBox allowedArea{
    {-PlayArea::width / 2 + margin, 0.1f, -PlayArea::depth / 2 + margin},
    {PlayArea::width / 2 - margin, 0, PlayArea::depth / 2 - margin}};
}  // namespace

PlayArea::PlayArea(const TripleMatchLevel& level, const GoalsTracker& goals, IRandom& random) {
    constexpr float thick = 10, high = 200;
    world_.AddWall({0, -thick / 2, 0}, {width * 3, thick, depth * 3});
    for (const float side : {-1.0f, 1.0f}) {
        world_.AddWall({side * (width + thick) / 2, high / 2, 0}, {thick, high, depth * 3});
        world_.AddWall({0, high / 2, side * (depth + thick) / 2}, {width * 3, high, thick});
    }
    std::vector<const PieceKind*> kinds;
    for (const auto& [id, count] : level.IteratePiecesToSpawn())
        if (const PieceKind* const kind = FindPieceKind(id))
            kinds.insert(kinds.end(), std::size_t(count), kind);
    if (level.layout != PieceLayout::GroupedGrid) Shuffle(kinds, random);
    for (const PieceKind* const kind : kinds) SpawnPiece(*kind, random);
    if (level.layout == PieceLayout::GroupedGrid) MakeTutorialGridLayout();
    if (level.goalsBelow) ForceGoalPieceToBottom(goals, random);
}

PlayArea::~PlayArea() = default;

// ---------------------------------------------------------------- spawning
// Swaps each element with a random one, even if that has been swapped before.
void PlayArea::Shuffle(std::vector<const PieceKind*>& kinds, IRandom& random) {
    for (const PieceKind*& kind : kinds)
        std::swap(kind, kinds[std::size_t(random.Range(0, int(kinds.size())))]);
}

// Places things one above another, so that the level starts as a column that falls over.
Vector3 PlayArea::GenerateSpawnPosition(IRandom& random) const {
    const float reach = std::min(width, depth) * spawnRadiusPercent * 0.5f;
    const float x = random.RangeFloat(-reach, reach), z = random.RangeFloat(-reach, reach);
    return {x, TripleMatchPiece::PieceSpawnSize / 2 + spawnHeightStep * float(pieces_.size()), z};
}

Quaternion PlayArea::GenerateSpawnRotation(IRandom& random) {
    const float x = random.RangeFloat(-180, 180), y = random.RangeFloat(-180, 180);
    return Quaternion::FromAngles({x, y, random.RangeFloat(-180, 180)});
}

void PlayArea::SpawnPiece(const PieceKind& kind, IRandom& random) {
    Kind& made = kinds_[kind.id];
    if (!made.shape) {
        made.shape = std::make_unique<PieceShape>(kind);
        made.hull = made.shape->HullFor(
            TripleMatchPiece::CalucateStartSize(*made.shape, TripleMatchPiece::PieceSpawnSize));
    }
    const Vector3 place = GenerateSpawnPosition(random);
    pieces_.push_back(std::make_unique<TripleMatchPiece>(*made.shape, world_, made.hull, place,
                                                         GenerateSpawnRotation(random)));
}

// Places the first nine things in three rows, for players who are new to this.
void PlayArea::MakeTutorialGridLayout() {
    constexpr float rows[] = {-8.5f, -2.5f, 7}, columns[] = {-6, 0, 6}, height = 2.5f;
    for (std::size_t i = 0; i < pieces_.size() && i < 9; ++i)
        pieces_[i]->GetBody().MoveTo({columns[i % 3], height, rows[i / 3]},
                                     pieces_[i]->Shape().Kind().CollectedOrientation());
}

void PlayArea::ForceGoalPieceToBottom(const GoalsTracker& goals, IRandom& random) {
    const float reach = 0.25f * spawnRadiusPercent * std::max(width, depth);
    for (const auto& piece : pieces_) {
        if (!goals.CountsTowardsGoal(piece->ID())) continue;
        const float x = random.RangeFloat(-reach, reach), z = random.RangeFloat(-reach, reach);
        piece->GetBody().MoveTo({x, 0, z}, piece->GetBody().GetRotation());
    }
}

// ---------------------------------------------------------------- steps
void PlayArea::Step(float seconds) {
    world_.Step(seconds);
    for (const auto& piece : pieces_) piece->KeepInside(allowedArea);
}

void PlayArea::StepPieces(float seconds) {
    for (const auto& piece : pieces_) piece->Step(seconds);
}

PlayArea::Pieces::value_type& PlayArea::FindPointerTo(const TripleMatchPiece& piece) {
    return *std::ranges::find(pieces_, &piece, &Pieces::value_type::get);
}

void PlayArea::RemoveTaken() { std::erase(pieces_, nullptr); }
}  // namespace heap
