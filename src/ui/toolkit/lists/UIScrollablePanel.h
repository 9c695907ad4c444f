// A panel that scrolls its content: it follows the finger, glides on, and springs back from beyond
// its ends. The content still gets taps.
//
//   Letters: { UIElement: { size: "800 1100" }, UIListPanel: { scrollAxis: "vertical",
//   startFromTop: true, paddingAmount: 10 } }
//
// The content is below a node "ScrollRoot", and extends from (0, 0) to the right and up. The
// position of that node, relative to the middle of the panel, is the scroll offset. Speeds and
// dampings are for 1/60 s, except edgeSeekSpeed, which is for a second.
#pragma once
#include "OverlapCheckers.h"
#include "engine/draw/cameras/visible.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/toolkit/elements/FindOrAddComponent.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/input/UIMessages.h"

#include <optional>

class Camera;

NAMED_ENUM(UIScrollAxis, Horizontal, Vertical, Both)

class UIScrollablePanel : public Component,
                          public IUIInputHandler,
                          public IDrawScope,
                          public ICheckedContent,
                          public IUITouchWindow {
public:
    using ScrollAxis = UIScrollAxis;

    // For cells that show and hide themselves in their own way.
    struct IScrollVisibility {
        virtual ~IScrollVisibility() = default;
        virtual bool ElementIsVisible() const = 0;
        virtual void SetElementIsVisible(bool isVisible) = 0;
    };

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    std::string FindError() const override { return MissingComponentError<UIElement>(*this); }
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void ApplyTo(DrawScope& scope) override;
    bool AcceptsTouch(Vector2 place) const override { return VisibleArea().Contains(place); }

    void OnPress(bool isDown) override;
    void OnDrag(Vector2 moved) override;
    void OnReleaseAtPos(Vector2 onScreen) override;
    void OnScroll(float steps) override;

    std::function<void(UIElement& cell, bool isVisible)> OnCellVisibilityChanged;
    std::function<void(UIElement& cell)> OnCellDisappear;  // when the panel is disabled
    std::function<void(Node& content)> OnContentClicked;
    std::function<Vector2(Vector2 offset)> CustomScrollChecker;  // can correct the new offset

    ScrollAxis scrollAxis = ScrollAxis::Horizontal;
    float edgeDamping = 0.5f, edgeSeekSpeed = 5, damping = 0.98f, edgeElasticity = 0.5f;
    bool startFromTop = false;          // short content is at the top, not at the bottom
    bool limitAutoContentSize = false;  // uses autoContentSizeLimits as the content's size
    Rect autoContentSizeLimits;         // x and y: lower left; width and height: upper right
    bool autoDisableHiddenElements = true, disableCellVisibility = false;
    bool isMouseScrollable = false;
    float mouseScrollSpeed = 30;
    Ref<Camera> pixelPerfectCamera;  // if set, content moves by whole pixels
    Margins AutoContentSizePadding;  // around all content

    Node& ScrollRoot() const { return *scrollRoot_; }
    Vector2 Size() const { return cachedElement_->Size(); }
    void SetSize(Vector2 size) const { cachedElement_->SetSize(size); }
    bool IsDragging() const { return dragging_; }
    bool IsAnimating() const { return !scrollAnimationFiber_.IsTerminated(); }
    bool MovesByItself() const;  // gliding, springing back or animated
    Vector2 Speed() const { return speed_; }
    Vector2 TotalContentSize() const { return totalContentSize_; }
    Vector2 actualScrollOffset() const { return actualScrollOffset_; }

    void MoveChildrenToScrollRoot();
    void CalculateContentSize();
    void SetTotalContentSize(float width, float height);
    virtual void DestroyAllContent();

    void SetScroll(Vector2 target);  // stops at the ends; if both axes scroll, centres the content
    void JumpToTarget(Vector2 target);
    void SetScrollAnimated(Vector2 target, float duration, Curve curve);
    Routine WaitForScrollAnimation();
    void SetContentOffset(Vector2 offset);
    void ScrollRectToVisible(const Rect& rect);  // only sideways

    void PrepareOptimization();  // for long lists; their cells mustn't move after that
    void InvalidateOptimization() { optimizedChecker_.reset(); }
    void UpdateCellVisibility(bool forceAll);

    std::vector<UIElement*> Cells() const;
    bool IsCellVisible(const UIElement& cell) const;

protected:
    using Edge = std::optional<float>;
    virtual Rect GetOffsetBoundaries() const { return VisibleArea(); }
    virtual void DetectAndAdjustForEdges(Vector2& offset, Edge& vertical, Edge& horizontal);
    virtual void ScrollLogic(Vector2& offset, Edge vertical, Edge horizontal);
    virtual void Scrolling() {}

    void SetActualScrollOffset(Vector2 offset);
    void ClearSpeed() { speed_ = {}; }
    bool HasIndex() const { return optimizedChecker_.has_value(); }
    int movesOfCells_ = 0;  // running calls of AnimateCellToPosition
    Vector2 speed_;         // per 1/60 s

private:
    Rect VisibleArea() const;
    Edge VerticalEdge(float offset) const;
    Edge HorizontalEdge(float offset) const;
    Vector2 Clamped(Vector2 target) const;
    Vector2 PointerInPanel() const;
    Camera* ViewCamera() const;
    void FollowPointer(Vector2& offset, Edge vertical, Edge horizontal, float sixtieths);
    void FollowWheel(Vector2& offset, float sixtieths);
    void SmoothSpeed(Vector2 wanted, float sixtieths);
    void ForwardTap(Vector2 onScreen);
    void ShowCell(UIElement& cell, bool isVisible);
    void CheckIndex();
    bool Overlaps(const UIElement& cell) const;
    float PixelSize() const;

    Ref<Node> scrollRoot_;
    Ref<UIElement> cachedElement_;
    Vector2 mLastPosition_, mLastPositionGuarded_, mLastOffsetGuarded_, pressedTouch_;
    bool dragging_ = false,
         pointerRested_ = false;  // pointerRested_: the pointer didn't move in this frame
    float scrollSpeed_ = 0;       // left over from the wheel
    Vector2 totalContentSize_, actualScrollOffset_;
    std::optional<Overlap2DChecker<Ref<UIElement>>> optimizedChecker_;
    std::shared_ptr<void> work_;
    Fiber scrollAnimationFiber_;
};
