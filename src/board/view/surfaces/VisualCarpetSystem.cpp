/*
 * Draws carpet as two surfaces, each covering the pieces that have at least its layer's hit
 * points. In normal play, OnUpdate rebuilds a surface when pieces, hit points or animations
 * require it. While a board is revealed, isRevealing_ holds OnUpdate back, and the routines of
 * AnimateReveal rebuild the meshes behind a front that moves to the right; then OnUpdate blends
 * the edges in. Carpet spawned during play keeps its own reveal ratio, which Redraw reads for its
 * growing cells.
 */
#include "VisualCarpetSystem.h"

#include "board/attacks/Health.h"
#include "board/elements/Carpet.h"
#include "board/game/GameBoard.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/board/BoardEffect.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the effect at the front
void CarpetBoardRevealEffect::Members(MemberList& m) {
    m("sprite1HP", sprite1HP_);
    m("spriteMultiHP", spriteMultiHP_);
}

// The two conditions complement each other, so 1 or less shows one sprite, and 2 or more the
// other.
void CarpetBoardRevealEffect::SetHP(int hp) {
    if (sprite1HP_) sprite1HP_->SetActive(hp < 2);
    if (spriteMultiHP_) spriteMultiHP_->SetActive(hp > 1);
}

// ---------------------------------------------------------------- pieces
void VisualCarpetSystem::Members(MemberList& m) {
    m("tileMesh", cloth_.mesh);
    m("overlayMesh", overlay_.mesh);
    m("revealAnimationSpeed", revealAnimationSpeed_);
    m("spawnAnimationDuration", spawnAnimationDuration_);
    m("spawnSpreadRate", spawnSpreadRate_);
    m("spawnScaleCurve", cloth_.spawnScale);
    m("spawnScaleCurveMultiHP", overlay_.spawnScale);
    m("revealEffectPrefab", revealEffect_);
}

void VisualCarpetSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    Pieces& pieces = gameBoard.Pieces();
    const auto add = [this](Piece& piece) {
        if (!piece.Has<Carpet>()) return;
        pieces_.push_back(&piece);
        MakeDirty();
    };
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells)) add(piece);
    added_ = pieces.PieceAdded.Connect(add);
    removed_ = pieces.PieceRemoved.Connect([this](Piece& piece) {
        // The number of erased pointers is 0 for a piece that isn't carpet, so its removal causes
        // no rebuild.
        if (std::erase(pieces_, &piece)) MakeDirty();
    });
    Redraw(cloth_);
    Redraw(overlay_);
}

// A piece without a health state counts as having one hit point.
static int HitPointsOf(const Piece& piece) {
    const auto* const health = piece.GetState<HealthState>();
    return health ? health->HitPoints() : 1;
}

// Pieces without a cell are left out, so callers can use Cell() without a check.
std::vector<Piece*> VisualCarpetSystem::PiecesOf(const Layer& layer) const {
    std::vector<Piece*> found;
    std::ranges::copy_if(pieces_, std::back_inserter(found), [&](const Piece* piece) {
        return piece->Cell() && HitPointsOf(*piece) >= layer.hitPoints;
    });
    return found;
}

// ---------------------------------------------------------------- drawing
void VisualCarpetSystem::OnUpdate() {
    // When the last piece is gone, the dirty flag still lets one more pass through, which empties
    // the meshes.
    if (isRevealing_ || (pieces_.empty() && !isDirty_)) return;
    const bool isDirty = std::exchange(isDirty_, false) || edgeBlend_ < 1;
    for (Layer* const layer : {&cloth_, &overlay_}) {
        // A piece that loses hit points doesn't set the dirty flag here. The changed count shows
        // that it has left a layer.
        const auto count = std::ranges::count_if(
            pieces_, [&](const Piece* piece) { return HitPointsOf(*piece) >= layer->hitPoints; });
        if (isDirty || layer->isGrowing || count != layer->lastCount) Redraw(*layer);
    }
    constexpr float edgesPerSecond = 2.5f;
    if (edgeBlend_ >= 1) return;
    // At 2.5 per second, the edges take 0.4 seconds to go from 0 to 1.
    edgeBlend_ = std::min(edgeBlend_ + frameClock.step * edgesPerSecond, 1.0f);
    MakeDirty();  // so that the final state is drawn too
}

void VisualCarpetSystem::Redraw(Layer& layer) {
    if (!layer.mesh) return;
    std::vector<Coord> cells;
    std::vector<TileMesh::GrowingCell> growing;
    for (const Piece* const piece : PiecesOf(layer)) {
        const Coord at = piece->Cell()->coord;
        cells.push_back(at);
        const VisualPiece* const look = visualBoard_->GetVisualPiece(*piece);
        const auto* const carpet = look ? look->Owner().Find<VisualCarpet>() : nullptr;
        // A waiting carpet must be listed with amount 0, because a cell that isn't in this list is
        // drawn as complete.
        if (carpet && carpet->IsWaiting())
            growing.push_back({at, 0});
        else if (carpet && carpet->RevealRatio() < 1)
            growing.push_back({at, layer.spawnScale.EasedAt(carpet->RevealRatio())});
    }
    // Both values have to be taken before the vectors are moved into Build. As long as isGrowing
    // is set, OnUpdate redraws the layer in each step.
    layer.lastCount = int(cells.size());
    layer.isGrowing = !growing.empty();
    layer.mesh->Build(std::move(cells), {.growing = std::move(growing), .edgeBlend = edgeBlend_});
}

// ---------------------------------------------------------------- the reveal of a board
void VisualCarpetSystem::SetShown(bool isShown) const {
    for (const Layer* const layer : {&cloth_, &overlay_})
        if (layer->mesh) layer->mesh->Owner().SetActive(isShown);
}

void VisualCarpetSystem::Hide(float) {
    if (revealsCarpet_) SetShown(false);
}

Routine VisualCarpetSystem::AnimateReveal(BoardRevealParams revealParams) {
    revealsCarpet_ = revealParams.revealCarpet;
    SetShown(true);
    // With a speed of 0, the front would never reach the right edge and the routine wouldn't end.
    if (!revealsCarpet_ || revealParams.speedModifier <= 0 || pieces_.empty()) co_return;
    // Stays 0 during the reveal, so that OnUpdate can blend the edges in from the start
    // afterwards.
    edgeBlend_ = 0;
    isRevealing_ = true;
    // Lets OnUpdate work again when the routine ends. The system may be gone by then, so it's held
    // by a Ref and checked.
    co_yield OnExit([system = Ref<VisualCarpetSystem>(*this)] {
        if (!system) return;
        system->isRevealing_ = false;
        system->MakeDirty();
    });
    const float speed = revealAnimationSpeed_ * revealParams.speedModifier;
    co_yield FiberHelper::RunParallel(
        {RevealLayer(&cloth_, speed), RevealLayer(&overlay_, speed), RevealFronts(speed)});
}

// Returns one past the last column in use, or 0 without pieces. For columns 2 and 5 it's 6, the
// point at which a front has passed column 5 completely.
static int FindRightEdge(const std::vector<Piece*>& pieces) {
    int end = 0;
    for (const Piece* const piece : pieces) end = std::max(end, piece->Cell()->coord.x + 1);
    return end;
}

// All rows appear at the same time, from left to right.
Routine VisualCarpetSystem::RevealLayer(const Layer* layer, float speed) {
    // The edge is found anew in each step, as pieces may be removed meanwhile. The front moves
    // before drawing, so the last pass shows complete cells.
    for (float front = 0; front < float(FindRightEdge(PiecesOf(*layer)));) {
        front += frameClock.step * speed;
        DrawRevealing(*layer, front);
        co_yield NextStep;
    }
}

void VisualCarpetSystem::DrawRevealing(const Layer& layer, float front) const {
    if (!layer.mesh) return;
    const Cells& board = visualBoard_->GetGameBoard().Cells();
    std::vector<Coord> cells;
    std::vector<TileMesh::GrowingCell> growing;
    for (const Piece* const piece : PiecesOf(layer)) {
        const Coord at = piece->Cell()->coord;
        cells.push_back(at);
        const bool isDisabled = board.IsCellDisabled(piece->Cell());
        // With the front at 3.4, column 2 gets 1, column 3 gets 0.4 and column 4 gets 0. Disabled
        // cells are complete from the start.
        growing.push_back({at, isDisabled ? 1 : std::clamp(front - float(at.x), 0.0f, 1.0f)});
    }
    layer.mesh->Build(std::move(cells), {.growing = std::move(growing),
                                         .drawEdges = false,
                                         .edgeBlend = 0,
                                         .revealMode = TileMesh::RevealMode::LeftToRight});
}

// Makes one effect for each row with cloth and moves it at the same speed as the surfaces, so that
// it stays at their growing edge.
Routine VisualCarpetSystem::RevealFronts(float speed) {
    std::map<int, Ref<CarpetBoardRevealEffect>> fronts;  // by row
    for (const Piece* const piece : PiecesOf(cloth_)) {
        const int row = piece->Cell()->coord.y;
        if (!revealEffect_ || fronts.contains(row)) continue;
        if (auto* const made =
                AddCopyOfTemplate<CarpetBoardRevealEffect>(revealEffect_, visualBoard_->Owner()))
            fronts[row] = *made;
    }
    // The handler has its own copy of the map, and skips effects that no longer exist.
    co_yield OnExit([fronts] {
        for (const auto& [row, front] : fronts)
            if (front) front->Owner().Destroy();
    });
    const Cells& board = visualBoard_->GetGameBoard().Cells();
    for (float at = 0; at < float(FindRightEdge(PiecesOf(cloth_))); co_yield NextStep) {
        at += frameClock.step * speed;
        const std::vector<Piece*> pieces = PiecesOf(cloth_);  // some may be removed meanwhile
        for (const auto& [row, front] : fronts) {
            if (!front) continue;
            // Looks for cloth in the column that the front is crossing. At 3.4 this is column 3,
            // and the effect stands at x = 2.9, since a cell begins half a unit left of its
            // centre. Over gaps and disabled cells it's switched off.
            const auto found = std::ranges::find_if(pieces, [&](const Piece* piece) {
                return piece->Cell()->coord == Coord{int(at), row} &&
                       !board.IsCellDisabled(piece->Cell());
            });
            front->Owner().position = {at - 0.5f, float(row), 0};
            front->Owner().SetActive(found != pieces.end());
            if (found != pieces.end()) front->SetHP(HitPointsOf(**found));
        }
    }
}

// ---------------------------------------------------------------- new cloth
void VisualCarpet::Members(MemberList& m) {
    m("spawnEffect", spawnEffect_);
    m("revealDuration", revealDuration_);
}

void VisualCarpet::OnInitialized() {
    const auto* const system = GetVisualBoard().Owner().Find<VisualCarpetSystem>();
    const auto* const state = GetPiece().GetState<CarpetState>();
    // Other carpet keeps its initial ratio and isn't animated here.
    if (!system || !state || !state->isRuntimeSpawnedCarpet) return;
    if (system->SpawnSpreadRate() > 0)
        revealDelay_ = state->distanceFromSpawnSource / system->SpawnSpreadRate();
    // The system's duration replaces the one set on the piece.
    revealDuration_ = system->SpawnAnimationDuration();
    revealRatio_ = 0;
    RevealPiece();
}

Routine VisualCarpet::RevealAnimation() {
    // The delay grows with the distance from the source, so the cloth spreads outwards: at
    // distance 3 and rate 6, it's 0.5 seconds.
    for (; revealDelay_ > 0; revealDelay_ -= frameClock.step) co_yield NextStep;
    const Vector3 at = Owner().position;
    SpawnEffectInstance(GetVisualBoard(), spawnEffect_, {at.x, at.y, 7});
    co_yield FiberAnimation::Animate(revealDuration_,
                                     [this](float ratio) { revealRatio_ = ratio; });
}
