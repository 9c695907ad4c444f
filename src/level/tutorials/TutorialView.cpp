/*
 * Places and fades a tutorial's dimming, text box and arrow over the board. Most calls store a
 * target, such as a pivot, a cell or a strength, and OnUpdate() applies it each frame, so the
 * elements follow when the layout changes. Setup() adapts the hand to the screen, Initialize()
 * looks up the board and clears the last step, and Leave() lets go of the board while the view may
 * still be fading. The fades are coroutines that change two shared values, the strength of the
 * dimming and the openness of its holes.
 */
#include "TutorialView.h"

#include "board/play/IVisualGameboardFacade.h"
#include "board/view/highlights/BoardHighlightSystem.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/text.h"
#include "engine/motion/figure.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"
#include "ui/views/masks/MaskedVeil.h"

#include <algorithm>

void TutorialView::TextBoxPivot::Members(MemberList& m) {
    m("position", position);
    m("pivot", pivot);
}

void TutorialView::Members(MemberList& m) {
    m("tutorialTextBox", tutorialTextBox_);
    m("tutorialText", tutorialText_);
    m("textBoxCurve", textBoxCurve_);
    m("pivots", pivots_);
    m("overlayFadeInDuration", overlayFadeInDuration_);
    m("overlayFadeOutDuration", overlayFadeOutDuration_);
    m("highlightOverlay", highlightOverlay_);
    m("tutorialArrow", tutorialArrow_);
    m("skeldaAspectToScaleCurve", skeldaAspectToScaleCurve_);
    m("swapAndTapGraphics", swapAndTapGraphics_);
    m("swapAndTapAnimation", swapAndTapAnimation_);
    m("swapAnimationSpeed", swapAnimationSpeed_);
    m("swapHorizontalCurve", swapHorizontalCurve_);
    m("swapVerticalCurve", swapVerticalCurve_);
    m("alphaCurve", alphaCurve_);
    m("pauseBetweenAnimations", pauseBetweenAnimations_);
    m("tapAnimationDuration", tapAnimationDuration_);
    m("tapAnimationName", tapAnimationName_);
    m("swapAnimationLeftName", swapAnimationLeftName_);
    m("swapAnimationRightName", swapAnimationRightName_);
    m("swapAnimationUpName", swapAnimationUpName_);
    m("swapAnimationDownName", swapAnimationDownName_);
    m("cooldownAfterInput", cooldownAfterInput_);
    m("pieceAnimator", pieceAnimator_);
}

void TutorialView::Setup() {
    const Vector2 size = Owner().GetRectangle().Size();
    Vector3& scale = swapAndTapAnimation_->Owner().scale;
    // Multiplies the scale that's already there, so this must run once per view: a curve value of
    // 0.8 applied twice would give 0.64. A screen 2000 high and 1000 wide looks up the curve at 2.
    scale = scale * skeldaAspectToScaleCurve_(size.y / size.x);
}

void TutorialView::Initialize(IVisualGameboardFacade& visuals) {
    visualBoard_ = visuals.VisualBoard();
    boardHighlights_ = visualBoard_ ? visualBoard_->Find<IBoardHighlights>() : nullptr;
    HideArrow();
    tutorialTextBox_->SetActive(false);
    swapAndTapGraphics_->SetActive(false);
    pieceAnimator_->Initialize(visualBoard_.Get());
}

// The board may be destroyed before the view has faded out.
void TutorialView::Leave() {
    HideInputAnimation();
    // From here on the arrow keeps its place and StepHint() starts no new hand. boardHighlights_
    // is kept, so that HideHighlight() can still turn the highlights off after the fade.
    visualBoard_ = {};
}

void TutorialView::OnDestroyed() {
    // The hand's coroutine has to end while the view's members still exist, because its exit
    // handler uses pieceAnimator_.
    fiber_.Terminate();
    if (boardHighlights_) boardHighlights_->Hide();
}

// Keeps everything in its place, even if the window changes its shape.
void TutorialView::OnUpdate() {
    highlightOverlay_->strength = interpolator_(highlightCurrentAlpha_);
    highlightOverlay_->holeStrength = interpolator_(openness_);
    StepHint();
    UpdateLayout();
}

Vector2 TutorialView::GetCellPosition(Coord cell) const {
    const auto* const board = visualBoard_ ? visualBoard_->Find<IGameBoardInputMapping>() : nullptr;
    if (!board) return {};
    // Shifts the viewport point so that the middle of the screen becomes zero, then scales it to
    // the view: 0.75 on a view 1000 wide gives x = 250. Without a board the result is the middle.
    return (board->CoordToViewportPoint(cell) - Vector2(0.5f, 0.5f)) *
           Owner().GetRectangle().Size();
}

static Vector2 MiddleOn(const Node& view, const Node& element) {
    // Takes the middle of the rectangle rather than the element's origin, which needn't be in its
    // center.
    const Rect area = element.GetRectangle().Local();
    return ConvertPosition(view, element, area.Middle());
}

void TutorialView::UpdateLayout() {
    textBoxTime_ += frameClock.step;
    const float size = textBoxCurve_(textBoxTime_);
    tutorialTextBox_->scale = {size, size, 1};
    if (dialogPivot_) tutorialTextBox_->SetWorldPosition(dialogPivot_->WorldPosition());
    // The text box doesn't need the board, so it's laid out before this test and keeps its place
    // while the view fades out.
    if (!visualBoard_) return;
    if (arrowTarget_) tutorialArrow_->position = Vector3(MiddleOn(Owner(), *arrowTarget_));
    if (arrowCell_) tutorialArrow_->position = Vector3(GetCellPosition(*arrowCell_));
}

// ---------------------------------------------------------------- the text
Routine TutorialView::SetDialog(std::string text, DialogPosition position) {
    const auto found = std::ranges::find(pivots_, position, &TextBoxPivot::position);
    // A position without an entry keeps the pivot of the previous text.
    if (found != pivots_.end()) dialogPivot_ = found->pivot;
    tutorialText_->Set(L::Get(text));
    tutorialTextBox_->SetActive(true);
    // Starts the size curve again. The layout is updated at once, so the box doesn't appear for a
    // frame with its old size and place.
    textBoxTime_ = 0;
    UpdateLayout();
    co_return;
}

Routine TutorialView::HideDialog() {
    tutorialTextBox_->SetActive(false);
    co_return;
}

// ---------------------------------------------------------------- the arrow
// False if the element is too close to the edge of the screen. The arrow then points at it
// from above.
bool TutorialView::HasRoomNextTo(const Node& element, ArrowDirection direction) const {
    // From the middle of the element to the end of "Needle" in LevelPlaying/TutorialView.json
    constexpr float lengthOfArrow = 330;
    const float x = MiddleOn(Owner(), element).x, edge = Owner().GetRectangle().Size().x / 2;
    // An arrow that points right lies to the left of its element, so the left edge matters. On a
    // view 1000 wide, with an element at x = -200, the arrow would reach to -530, beyond the edge
    // at -500. Up and Down always count as having room.
    if (direction == ArrowDirection::Right) return x - lengthOfArrow > -edge;
    return direction != ArrowDirection::Left || x + lengthOfArrow < edge;
}

void TutorialView::ShowArrow(Node& element, ArrowDirection direction) {
    arrowTarget_ = element;
    // UpdateLayout() applies the cell after the element, so a cell left over from an earlier step
    // would win.
    arrowCell_.reset();
    Point(HasRoomNextTo(element, direction) ? direction : ArrowDirection::Down);
}

void TutorialView::ShowArrow(Coord cell, ArrowDirection direction) {
    arrowTarget_ = {};
    arrowCell_ = cell;
    Point(direction);
}

// The arrow's image points upwards. The angles are in the order of ArrowDirection.
void TutorialView::Point(ArrowDirection direction) {
    static constexpr float degrees[] = {0, 180, 90, 270};
    // A direction outside the table keeps the current rotation instead of reading past the end.
    if (std::size_t(direction) < std::size(degrees))
        tutorialArrow_->rotation = Quaternion::FromAngles({0, 0, degrees[std::size_t(direction)]});
    tutorialArrow_->SetActive(true);
    UpdateLayout();
}

void TutorialView::HideArrow() {
    arrowTarget_ = {};
    arrowCell_.reset();
    tutorialArrow_->SetActive(false);
}

// ---------------------------------------------------------------- dimming
void TutorialView::SetBoardHighlights(const std::vector<Coord>& cells) {
    if (boardHighlights_ && cells.empty()) boardHighlights_->Hide();
    if (boardHighlights_ && !cells.empty()) boardHighlights_->Show(cells);
    // The animator adds these cells to the ones it has, so a new step relies on Initialize()
    // having emptied its list.
    pieceAnimator_->SetupHightlightPieces(cells);
}

bool TutorialView::HasHighlight() const {
    return highlightOverlay_ && highlightOverlay_->Owner().ActiveSelf();
}

// Fades the strength of the dimming, and how far its holes are open.
Routine TutorialView::Fade(Ref<TutorialView> view, float strength, float openness, float duration) {
    // Starting from the current values lets a fade follow an interrupted one without a jump.
    const float strengthBefore = view->highlightCurrentAlpha_, opennessBefore = view->openness_;
    const auto set = [&](float part) {
        view->highlightCurrentAlpha_ = strengthBefore + (strength - strengthBefore) * part;
        view->openness_ = opennessBefore + (openness - opennessBefore) * part;
    };
    // From 1 to 0.25 in 0.25 seconds, the strength after 0.1 seconds is 0.7. The call after the
    // loop sets the exact target, and is the only one if the duration is 0.
    for (float time = 0; time < duration; time += frameClock.step) {
        set(time / duration);
        co_yield NextStep;
        if (!view) co_return;
    }
    set(1);
}

Routine TutorialView::ShowHighlight() {
    if (HasHighlight() && highlightCurrentAlpha_ >= 1) co_return;
    // Only an overlay that was off starts at zero with open holes. After ReduceHighlight() it's
    // still on, so it brightens or darkens from the values it has.
    if (!HasHighlight()) {
        highlightCurrentAlpha_ = 0;
        openness_ = 1;
        interpolator_.Clear();
    }
    highlightOverlay_->Owner().SetActive(true);
    TutorialHighlightsRenderFeature::RuntimeToggle = true;
    co_yield Fade(*this, 1, 1, overlayFadeInDuration_);
}

Routine TutorialView::ReduceHighlight() {
    constexpr float whatStays = 0.25f;
    HideInputAnimation();
    if (HasHighlight()) co_yield Fade(*this, whatStays, 0, overlayFadeOutDuration_);
}

Routine TutorialView::HideHighlight() {
    // The view may be destroyed during the fade. This Ref lives in the coroutine, so it can be
    // tested before a member is touched again.
    const Ref<TutorialView> view = *this;
    HideInputAnimation();
    // Passes the current openness, so the holes stay as they are: after ReduceHighlight() they
    // don't open again while the dimming goes away.
    if (HasHighlight()) co_yield Fade(view, 0, openness_, overlayFadeOutDuration_);
    if (!view) co_return;
    if (boardHighlights_) boardHighlights_->Hide();
    highlightOverlay_->Owner().SetActive(false);
    TutorialHighlightsRenderFeature::RuntimeToggle = false;
}
