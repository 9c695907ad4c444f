// The view of a level's tutorial: dims everything but what a step is about, and shows a text, an
// arrow, and a hand that performs the move. Doesn't take any touches.
#pragma once
#include "TutorialPieceAnimator.h"
#include "board/game/ITutorialVisuals.h"
#include "board/view/board/TickInterpolator.h"
#include "ui/views/stack/GenericView.h"

class Figure;
class MaskedVeil;
class Text;
struct IBoardHighlights;
struct IVisualGameboardFacade;

class TutorialView : public GenericView {
public:
    void Members(MemberList& m) override;
    void OnFixedStep() override { interpolator_.Tick(); }
    void OnUpdate() override;
    void OnDestroyed() override;

    void Setup();                                      // once the view is shown
    void Initialize(IVisualGameboardFacade& visuals);  // before each step
    void Leave();                                      // stops using the board

    Routine SetDialog(std::string text, DialogPosition position);
    Routine HideDialog();
    void ShowArrow(Node& element, ArrowDirection direction);
    void ShowArrow(Coord cell, ArrowDirection direction);
    void HideArrow();

    void SetBoardHighlights(const std::vector<Coord>& cells);
    Routine ShowHighlight();
    Routine ReduceHighlight();  // dims less, and without holes, until the next step
    Routine HideHighlight();
    bool HasHighlight() const;

    // For a swap, the hand moves from the first cell to the second one.
    void ShowInputAnimation(std::vector<Coord> inputMask, TutorialInputAnimation animation);
    void HideInputAnimation();
    void DisableTapAndSwapAnimations();
    Routine PauseForDuration(float pauseDuration);  // the hand rests, as between two movements

private:
    struct TextBoxPivot {
        DialogPosition position = DialogPosition::Off;
        Ref<Node> pivot;
        void Members(MemberList& m);
    };

    Vector2 GetCellPosition(Coord cell) const;  // from the middle of this view
    bool HasRoomNextTo(const Node& element, ArrowDirection direction) const;
    void Point(ArrowDirection direction);
    void UpdateLayout();
    void StartHint();
    void StepHint();

    static Routine Fade(Ref<TutorialView> view, float strength, float openness, float duration);
    Routine AnimateSwap(Coord from, Coord to);
    Routine AnimateTap(Coord at);
    Routine Pause(float* time, std::function<void(float)> progress);
    void ShowHand(Vector2 place, float time) const;

    Ref<Node> tutorialTextBox_, tutorialArrow_, swapAndTapGraphics_;
    Ref<Text> tutorialText_;
    Ref<MaskedVeil> highlightOverlay_;
    Ref<Figure> swapAndTapAnimation_;
    Ref<TutorialPieceAnimator> pieceAnimator_;
    std::vector<TextBoxPivot> pivots_;
    float overlayFadeInDuration_ = 0.25f, overlayFadeOutDuration_ = 0.25f;
    Curve textBoxCurve_;              // the text box's size over time
    Curve skeldaAspectToScaleCurve_;  // the hand's scale, by height / width of the screen
    float swapAnimationSpeed_ = 1;    // movements of the hand per second
    Curve swapHorizontalCurve_, swapVerticalCurve_;  // the hand's way, from 0 to 1
    Curve alphaCurve_;
    float pauseBetweenAnimations_ = 1, tapAnimationDuration_ = 1, cooldownAfterInput_ = 1;
    std::string tapAnimationName_, swapAnimationLeftName_, swapAnimationRightName_,
        swapAnimationUpName_, swapAnimationDownName_;

    Ref<Node> visualBoard_;
    Ref<IBoardHighlights> boardHighlights_;
    float highlightCurrentAlpha_ = 0, openness_ = 1;
    TickInterpolator interpolator_;  // smooths values that steps only change once per tick
    Ref<Node> dialogPivot_, arrowTarget_;
    std::optional<Coord> arrowCell_;
    float textBoxTime_ = 0;

    std::vector<Coord> cachedInputMask_;
    TutorialInputAnimation inputAnimation_{};
    bool repeatsHint_ = false;
    float secondsUntilHint_ = 0;        // after a touch
    Fiber fiber_{FiberBucket::Manual};  // moves the hand
};
