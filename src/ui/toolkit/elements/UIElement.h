// The size of a node of the toolkit, around the node's place, and how it follows its parent:
//
//   Seal: { position: [50, 0], UIElement: { size: "40 40", autoSizing: "rightAnchor" } }
//
// Whatever is set during a frame shows at its end, see UIFrame.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/node.h"
#include "foundation/values/rect.h"

#include <optional>

class Camera;

// Sides that it keeps its distance from. What is flexible grows with its parent in between.
NAMED_FLAGS(UIAutoSizing, None = 0, FlexibleWidth = 1, FlexibleHeight = 2, LeftAnchor = 4,
            RightAnchor = 8, TopAnchor = 16, BottomAnchor = 32, AllCorners = 60)

enum class MarkForLayout { No, Yes };

class UIElement : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    virtual Vector2 Size() const;  // at least 0.001 each way
    virtual void SetSize(Vector2 size) { SetNewSize(size, MarkForLayout::Yes); }
    virtual void SetNewSize(Vector2 newSize, MarkForLayout mark);
    void OnEnabled() override;
    void OnDisabled() override { MarkParentNeedsLayout(); }
    void OnCreated() override;
    void OnFirstRun() override;

    bool SizeIsValid() const;  // false as long as it has none
    bool NeedsLayout() const { return needsLayout_; }
    void MarkNeedsLayout();
    void MarkParentNeedsLayout();
    // A UILayout here or below arranges anew whenever an element around it is laid out.
    void ExpectLayoutBelow();
    // Below an element that is marked itself it waits for that one.
    bool WaitsForAncestor() const;

    // At once, with all that is below.
    void DoLayout();
    void SetSizeAndDoLayout(Vector2 newSize);
    void ForceSizeChangedOnAllChildren();

    bool HasSizeFlag(UIAutoSizing flag) const { return (autoSizing & flag) != UIAutoSizing::None; }
    void SetSizeFlag(UIAutoSizing flag, bool value);
    void SetSizeFlags(UIAutoSizing flags) { autoSizing = flags; }

    Vector2 LocalPosition() const { return Vector2(Owner().position); }
    void SetLocalPosition(Vector2 place);  // keeps its depth
    Rect GetRectInLocalPos() const;
    Rect GetRectInWorldPos() const;            // without the scale of the world
    void SetRectInLocalPos(const Rect& rect);  // nobody hears of it
    Vector2 ScreenToContainerCoords(Vector2 screenPos, const Camera& camera) const;

    // What is nearer lies in front, also on a canvas.
    void Hand(DrawScope& scope) override;

    UIAutoSizing autoSizing = UIAutoSizing::None;
    bool layoutChildren = true;
    std::optional<Vector3> boxCollider;  // the size of what takes its touches, around its middle

protected:
    void SizeChanged();

    Vector2 lastSize_;  // at the end of the last layout; none before it has a size
    Vector2 size_;

private:
    void LayOutChildren();
    void FollowParent(Vector2 before, Vector2 now);
    bool IsFirstOnCanvas() const;

    bool needsLayout_ = false, expectsLayoutBelow_ = false;
    const Node* askedParent_ = nullptr;  // … whether it is the first one on a canvas
    bool isFirst_ = false;
};

struct UIElementExtensions {
    static UIElement* GetElement(const Node& node) { return node.Find<UIElement>(); }
    static UIElement* GetElement(const Component& part) { return GetElement(part.Owner()); }
    static Vector2 GetElementSize(const Node& node) {
        const UIElement* const element = GetElement(node);
        return element ? element->Size() : Vector2();
    }
    static Vector2 GetElementSize(const Component& part) { return GetElementSize(part.Owner()); }
};
