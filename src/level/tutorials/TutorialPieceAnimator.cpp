/*
 * Acts out a tap or a swap with the visuals of the board's pieces, and puts them back.
 * Initialize() picks the board, the setup methods capture pieces with their resting place and
 * scale, and the progress methods compute each pose from those values, so errors don't add up over
 * the frames. Reset() passes the input pieces to a list that OnUpdate() eases back to rest.
 * Capturing a piece from that list first ends its glide, since otherwise a place halfway back
 * would be taken for its resting place.
 */
#include "TutorialPieceAnimator.h"

#include "board/model/ColorableState.h"
#include "board/model/Piece.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualPiece.h"
#include "board/view/highlights/VisualHint.h"
#include "foundation/records/type_name.h"
#include "foundation/time/clock.h"

#include <algorithm>

static constexpr float movingPieceDepth = -20;  // in front of all other pieces

void TutorialPieceAnimator::ColorHighlightMultiplier::Members(MemberList& m) {
    m("color", color);
    m("multiplier", multiplier);
}

void TutorialPieceAnimator::Members(MemberList& m) {
    m("triggerHighlightAtProgressValue", triggerHighlightAtProgressValue_);
    m("highlightCurve", highlightCurve_);
    m("swapPieceToTargetCurve", swapPieceToTargetCurve_);
    m("swapPieceScaleCurve", swapPieceScaleCurve_);
    m("tapPieceScaleCurve", tapPieceScaleCurve_);
    m("highlightMultiplerOverrides", highlightMultiplierOverrides_);
}

// ---------------------------------------------------------------- choosing the pieces
void TutorialPieceAnimator::Initialize(Node* visualBoard) {
    highlightPieces_.clear();
    visualBoard_ = visualBoard ? visualBoard->Find<VisualBoard>() : nullptr;
    highlighted_ = false;
}

IVisualTutorialHighlight* TutorialPieceAnimator::VisualPieceInfo::Highlight() const {
    return piece ? piece->Owner().Find<IVisualTutorialHighlight>() : nullptr;
}

// If the piece's visual is still gliding back, snaps it into place first.
std::optional<TutorialPieceAnimator::VisualPieceInfo> TutorialPieceAnimator::Capture(Coord at) {
    VisualPiece* const piece = visualBoard_ ? visualBoard_->TryGetVisualPiece(at) : nullptr;
    const auto* const hint = piece ? piece->Owner().Find<VisualHint>() : nullptr;
    if (!piece) return {};
    VisualPieceInfo info{.piece = *piece};
    // Without a VisualHint the info has no visual. Such a piece can still be highlighted, but the
    // progress methods and Return() skip it.
    if (hint) {
        Node& look = hint->HintPivot();
        const auto isIt = [&](const ReturningPiece& one) { return one.visual == Ref<Node>(look); };
        if (const auto back = std::ranges::find_if(returningPieces_, isIt);
            back != returningPieces_.end()) {
            look.position = back->position;
            look.scale = back->scale;
            // The entry has to go, or OnUpdate() would keep pulling the visual back while the new
            // animation moves it.
            returningPieces_.erase(back);
        }
        info.visual = look;
        info.startPosition = look.position;
        info.startScale = look.scale;
    }
    const MatchColors color = ColorableState::TryGetColour(&piece->GetPiece());
    info.idAndColor = piece->GetPiece().Definition().id;
    // Pieces count as equal if this string matches, so both id and color must agree. A piece
    // without a color is compared by its id alone.
    if (color != MatchColors::None) info.idAndColor += NameOfChoice(color);
    const auto found =
        std::ranges::find(highlightMultiplierOverrides_, color, &ColorHighlightMultiplier::color);
    if (found != highlightMultiplierOverrides_.end()) info.highlightMultiplier = found->multiplier;
    return info;
}

void TutorialPieceAnimator::SetupInputPieces(Coord from, Coord to) {
    inputPieceFrom_ = Capture(from);
    // The same cell twice means a tap, which has no second piece. Without a second piece,
    // ProgressSwapPieceAnimation() does nothing.
    inputPieceTo_ = inputPieceFrom_ && to != from ? Capture(to) : std::nullopt;
}

void TutorialPieceAnimator::SetupHightlightPieces(const std::vector<Coord>& cells) {
    // Adds to the list, which Initialize() empties. Cells without a piece are left out.
    for (const Coord at : cells)
        if (auto piece = Capture(at)) highlightPieces_.push_back(std::move(*piece));
}

// ---------------------------------------------------------------- moving them
void TutorialPieceAnimator::ProgressTapPieceAnimation(float progress) {
    if (inputPieceFrom_ && inputPieceFrom_->visual)
        inputPieceFrom_->visual->scale =
            inputPieceFrom_->startScale * tapPieceScaleCurve_(progress);
}

void TutorialPieceAnimator::ProgressSwapPieceAnimation(float progress) {
    if (!inputPieceFrom_ || !inputPieceTo_ || !inputPieceFrom_->visual || !inputPieceTo_->visual)
        return;
    // The flag limits this to once per iteration. The comparison is strict, so even a threshold of
    // 0 doesn't trigger at progress 0.
    if (!highlighted_ && progress > triggerHighlightAtProgressValue_) HighlightEqualPieces();
    const VisualPieceInfo &from = *inputPieceFrom_, &to = *inputPieceTo_;
    // Measured between the pieces' own nodes, which this class doesn't move, and without z, so
    // that only movingPieceDepth changes the depth. If the pieces are 80 apart in x and the curve
    // gives 0.5, the first visual moves by 40 and the second by -40.
    Vector3 way = to.piece->Owner().position - from.piece->Owner().position;
    way = Vector3(way.x, way.y, 0) * swapPieceToTargetCurve_(progress);
    from.visual->position = from.startPosition + way + Vector3(0, 0, movingPieceDepth);
    to.visual->position = to.startPosition - way;
    from.visual->scale = from.startScale * swapPieceScaleCurve_(progress);
}

void TutorialPieceAnimator::HighlightEqualPieces() {
    // Set even if no piece matches, so the list is searched once per iteration. The caller has
    // already made sure that inputPieceFrom_ is set.
    highlighted_ = true;
    for (const VisualPieceInfo& piece : highlightPieces_)
        if (auto* const highlight = piece.Highlight();
            highlight && piece.idAndColor == inputPieceFrom_->idAndColor)
            highlight->StartHighlight(highlightCurve_, piece.highlightMultiplier);
}

// ---------------------------------------------------------------- returning them
void TutorialPieceAnimator::Reset() {
    // The list itself is kept, because a hint that starts again captures only the input pieces
    // anew.
    for (const VisualPieceInfo& piece : highlightPieces_)
        if (auto* const highlight = piece.Highlight()) highlight->StopHighlight();
    Return(inputPieceFrom_);
    Return(inputPieceTo_);
    // Once these are empty, another Reset() adds no second glide for the same visual. TutorialView
    // can call it twice in a row when it hides the hand.
    inputPieceFrom_.reset();
    inputPieceTo_.reset();
}

void TutorialPieceAnimator::Return(const std::optional<VisualPieceInfo>& piece) {
    if (!piece || !piece->visual) return;
    const auto& [place, scale] = std::tie(piece->startPosition, piece->startScale);
    const Node& look = *piece->visual;
    returningPieces_.push_back(
        {piece->visual, place, scale, look.position - place, look.scale - scale});
}

// Lets the visuals of pieces glide back. They mustn't jump if the player takes a piece during the
// animation.
void TutorialPieceAnimator::OnUpdate() {
    constexpr float duration = 0.1f;
    std::erase_if(returningPieces_, [](ReturningPiece& one) {
        one.time += frameClock.step;
        // The share of the offset that remains: after 0.025 of 0.1 seconds it's 0.75, so a visual
        // that was 40 away is still 30 away. Clamping to 0 makes the last step land exactly on the
        // resting place, and then the entry is removed.
        const float left = std::max(1 - one.time / duration, 0.0f);
        if (!one.visual) return true;
        one.visual->position = one.position + one.positionOffset * left;
        one.visual->scale = one.scale + one.scaleOffset * left;
        return left == 0;
    });
}

void TutorialPieceAnimator::OnDestroyed() {
    // Comes first because it moves the input pieces into the list. The loop then snaps everything
    // into place, as no later update will finish the glide.
    Reset();
    for (const ReturningPiece& one : returningPieces_)
        if (one.visual) {
            one.visual->position = one.position;
            one.visual->scale = one.scale;
        }
    returningPieces_.clear();
}
