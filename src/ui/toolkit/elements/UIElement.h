// Gives a toolkit node a size around its position, and defines how it adapts when its parent's size
// changes:
//
//   Seal: { position: [50, 0], UIElement: { size: "40 40", autoSizing: "rightAnchor" } }
//
// Layouts are updated at the end of the frame, see UIFrame.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/node.h"
#include "foundation/values/rect.h"

#include <optional>

class Camera;

// An anchor keeps the distance to that side of the parent. A flexible size grows with the parent,
// and so do the distances without an anchor.
NAMED_FLAGS(UIAutoSizing, None = 0, FlexibleWidth = 1, FlexibleHeight = 2, LeftAnchor = 4,
            RightAnchor = 8, TopAnchor = 16, BottomAnchor = 32, AllCorners = 60)

enum class MarkForLayout { No, Yes };

class UIElement : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    virtual Vector2 Size() const;  // at least 0.001 in each direction
    virtual void SetSize(Vector2 size) { SetNewSize(size, MarkForLayout::Yes); }
    virtual void SetNewSize(Vector2 newSize, MarkForLayout mark);
    void OnEnabled() override;
    void OnDisabled() override { MarkParentNeedsLayout(); }
    void OnCreated() override;
    void OnFirstRun() override;

    bool SizeIsValid() const;  // false until it gets a size
    bool NeedsLayout() const { return needsLayout_; }
    void MarkNeedsLayout();
    void MarkParentNeedsLayout();
    // Layouts of the elements above skip elements that can't have changed. After this call, they
    // don't skip this one.
    void ExpectLayoutBelow();
    // True if an element above needs a layout. That comes first, because it may change this
    // element.
    bool WaitsForAncestor() const;

    // These take effect immediately, not at the end of the frame.
    void DoLayout();
    void SetSizeAndDoLayout(Vector2 newSize);
    void ForceSizeChangedOnAllChildren();

    bool HasSizeFlag(UIAutoSizing flag) const { return (autoSizing & flag) != UIAutoSizing::None; }
    void SetSizeFlag(UIAutoSizing flag, bool value);
    void SetSizeFlags(UIAutoSizing flags) { autoSizing = flags; }

    Vector2 LocalPosition() const { return Vector2(Owner().position); }
    void SetLocalPosition(Vector2 place);  // keeps the depth
    Rect GetRectInLocalPos() const;
    Rect GetRectInWorldPos() const;            // the size isn't scaled
    void SetRectInLocalPos(const Rect& rect);  // without a layout or events
    Vector2 ScreenToContainerCoords(Vector2 screenPos, const Camera& camera) const;

    // Draws nearer elements in front of others, even on a canvas.
    void ApplyTo(DrawScope& scope) override;

    UIAutoSizing autoSizing = UIAutoSizing::None;
    bool layoutChildren = true;
    std::optional<Vector3> boxCollider;  // size of the area that takes touches

protected:
    void SizeChanged();

    Vector2 lastSize_;  // at the last layout; 0 until it gets a size
    Vector2 size_;

private:
    void LayOutChildren();
    void ResizeWithParent(Vector2 before, Vector2 now);
    bool IsFirstOnCanvas() const;

    bool needsLayout_ = false, expectsLayoutBelow_ = false;
    const Node* askedParent_ = nullptr;  // the parent for which isFirst_ was computed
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
