// Components that keep something else at the position or size of an element.
#pragma once
#include "engine/draw/cameras/camera.h"
#include "ui/toolkit/elements/UILayout.h"
#include "ui/toolkit/widgets/UIWidgetModifier.h"

// Makes another camera draw exactly where the widget is, for example to show a scene in a frame.
class UICameraWidgetFollower : public UIWidgetModifier {
public:
    void Members(MemberList& m) override { m("targetCamera", targetCamera_); }
    void Modify(MeshData& mesh) override;
    Camera* TargetCamera() const { return targetCamera_.Get(); }
    void SetTargetCamera(Camera* camera) { targetCamera_ = camera; }

private:
    Ref<Camera> targetCamera_;
};

// Gives another element the size of what the widget draws, plus sizeModifier.
class UISizeModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;
    UIElement* TargetToScale() const { return targetToScale_.Get(); }
    void SetTargetToScale(UIElement* target) { targetToScale_ = target; }
    Vector2 SizeModifier() const { return sizeModifier_; }
    void SetSizeModifier(Vector2 size) { sizeModifier_ = size; }

private:
    Ref<UIElement> targetToScale_;
    Vector2 sizeModifier_;
};

// Keeps another node at the position of this one, but at its own depth.
class UIElementTransformFollower : public Component {
public:
    void Members(MemberList& m) override { m("target", target_); }
    void OnEndOfFrame() override;
    Node* Target() const { return target_.Get(); }
    void SetTarget(Node* target) { target_ = target; }

private:
    Ref<Node> target_;
};

// Makes all children as high as the layout, and keeps their aspect ratio.
class UIKeepAspectLayout : public UILayout {
public:
    void Layout() override;
};
