/*
 * Draws honey and dye as one mesh each, rebuilt from lists of pieces that follow the board. Honey
 * is collected once in Initialize and afterwards only shrinks, so a changed count is enough to
 * trigger a rebuild. Dye pieces also carry an amount that OnUpdate raises to 1, and a dirty flag
 * asks for the rebuild. Honey's reveal swaps in a temporary dissolve material, which needs the
 * shader from AddShaders.
 */
#include "VisualHoneySystem.h"

#include "DissolveTexture.h"
#include "board/elements/Honey.h"
#include "board/elements/Spreader.h"
#include "board/game/GameBoard.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/time/clock.h"

#include <algorithm>

// ---------------------------------------------------------------- honey
// _Reveal rises from -2, where nothing is visible, to 1, where everything is.
void VisualHoneySystem::AddShaders() {
    // The pattern is fixed to the screen and repeats every 512 pixels. With _Reveal at -1, a texel
    // of 0.5 gives 0, one of 0.75 gives 0.5 and one of 1 gives 1, so bright texels appear first.
    AddShader("Dissolve", R"(
uniform sampler2DArray _RevealTexture;
uniform float _Reveal;
vec4 Shade(vec4 c) {
    vec3 place = vec3(fract(gl_FragCoord.xy / 512), 0);
    return c * clamp(2 * texture(_RevealTexture, place).r + _Reveal, 0, 1);
})");
}

void VisualHoneySystem::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("revealDuration", revealDuration_);
    m("dissolveTextureSize", dissolveTextureSize_);
}

void VisualHoneySystem::Initialize(GameBoard& gameBoard, VisualBoard&) {
    Pieces& pieces = gameBoard.Pieces();
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        if (piece.Has<Honey>()) pieces_.push_back(&piece);
    // Erasing a piece that isn't in the list changes nothing, so other pieces cause no redraw.
    removed_ = pieces.PieceRemoved.Connect([this](Piece& piece) { std::erase(pieces_, &piece); });
    DrawMesh();
}

void VisualHoneySystem::DrawMesh() {
    std::vector<Coord> cells;
    for (const Piece* const piece : pieces_)
        if (const Cell* const cell = piece->Cell()) cells.push_back(cell->coord);
    tileMesh_->Build(std::move(cells));
    // Counts pieces rather than drawn cells, because OnUpdate compares it with the same list.
    // PreReveal sets it to -1, which no size can equal, to force a rebuild.
    lastCount_ = int(pieces_.size());
}

void VisualHoneySystem::OnUpdate() {
    if (lastCount_ != int(pieces_.size())) DrawMesh();
}

void VisualHoneySystem::Hide(float) { tileMesh_->Owner().SetActive(false); }

Routine VisualHoneySystem::AnimateReveal(BoardRevealParams revealParams) {
    tileMesh_->Owner().SetActive(true);
    // The modifier divides the duration below, so zero or less shows the honey at once.
    if (pieces_.empty() || revealParams.speedModifier <= 0) co_return;
    const auto material = std::make_shared<Material>("Dissolve");
    material->Set("_RevealTexture", DissolveTexture(dissolveTextureSize_));
    tileMesh_->material = material;
    co_yield OnExit([mesh = tileMesh_] {
        if (mesh) mesh->material = nullptr;
    });
    // Progress 0, 0.5 and 1 become -2, -0.5 and 1, the range that the shader expects.
    co_yield FiberAnimation::Animate(
        revealDuration_ / revealParams.speedModifier,
        [material](float progress) { material->Set("_Reveal", progress * 3 - 2); });
}

// ---------------------------------------------------------------- dye
void VisualSpreadableSystem::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("spreadDuration", spreadDuration_);
    m("spreadSound", spreadSound_);
}

void VisualSpreadableSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    const auto* const spreader = gameBoard.GetSystem<SpreaderSystem>();
    spreadableDefinition_ = spreader ? spreader->SpreadingPieceDefinition() : nullptr;
    // Without a definition nothing is connected and no tiles exist, so OnUpdate has nothing to
    // draw.
    if (!spreadableDefinition_) return;
    Pieces& pieces = gameBoard.Pieces();
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        if (&piece.Definition() == spreadableDefinition_) tiles_.push_back({&piece, 1});
    added_ = pieces.PieceAdded.Connect([this, &visualBoard](Piece& piece) {
        if (&piece.Definition() != spreadableDefinition_) return;
        // Starts empty, unlike the pieces found above, which are complete from the start. OnUpdate
        // sees an amount below 1 and marks the mesh dirty itself.
        tiles_.push_back({&piece, 0});
        visualBoard.SoundPlayer().Play(spreadSound_);
    });
    removed_ = pieces.PieceRemoved.Connect([this](Piece& piece) {
        if (std::erase_if(tiles_, [&](const Tile& tile) { return tile.piece == &piece; }))
            isDirty_ = true;
    });
    BuildMesh();
}

void VisualSpreadableSystem::OnUpdate() {
    for (Tile& tile : tiles_) {
        if (tile.amount >= 1) continue;
        // The cap makes the amount exactly 1, so the check above skips the tile from then on. The
        // step that completes it still sets the flag, so that the cell is built once more as a
        // full one.
        tile.amount = std::min(tile.amount + frameClock.step / spreadDuration_, 1.0f);
        isDirty_ = true;
    }
    if (isDirty_) BuildMesh();
}

void VisualSpreadableSystem::BuildMesh() {
    isDirty_ = false;
    std::vector<Coord> cells;
    std::vector<TileMesh::GrowingCell> growing;
    for (const Tile& tile : tiles_) {
        const Cell* const cell = tile.piece->Cell();
        if (!cell) continue;
        cells.push_back(cell->coord);
        if (tile.amount < 1) growing.push_back({cell->coord, tile.amount});
    }
    tileMesh_->Build(std::move(cells), {.growing = std::move(growing)});
}
