// Tie other things to the places and sizes of the toolkit.
#pragma once
#include "engine/draw/cameras/camera.h"
#include "ui/toolkit/elements/UILayout.h"
#include "ui/toolkit/widgets/UIWidgetModifier.h"

// Lets another camera draw exactly where the widget is: a scene in a frame.
class UICameraWidgetFollower : public UIWidgetModifier {
public:
    void Members(MemberList& m) override { m("targetCamera", targetCamera_); }
    void Modify(MeshData& mesh) override;
    Camera* TargetCamera() const { return targetCamera_.Get(); }
    void SetTargetCamera(Camera* camera) { targetCamera_ = camera; }

private:
    Ref<Camera> targetCamera_;
};

// Makes another element as large as what the widget draws, and a little larger.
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

// Keeps another node where this one is, at its own depth.
class UIElementTransformFollower : public Component {
public:
    void Members(MemberList& m) override { m("target", target_); }
    void OnEndOfFrame() override;
    Node* Target() const { return target_.Get(); }
    void SetTarget(Node* target) { target_ = target; }

private:
    Ref<Node> target_;
};

// All children are as high as the layout, and keep their shape.
class UIKeepAspectLayout : public UILayout {
public:
    void Layout() override;
};
