// The root of a tree of canvas elements. It fills whatever its camera sees. A canvas inside another
// canvas is a layer with an order of its own.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/values/vector.h"

class Camera;

class Canvas : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { Fit(); }
    void OnEndOfFrame() override { Fit(); }
    void ApplyTo(DrawScope& scope) override;

    void SetCamera(Camera& camera);
    Camera* GetCamera() const { return camera_.Get(); }

    float distance = 100;               // from its camera
    Vector2 referenceSize{1080, 1920};  // minimum: a layout that fits this fits every screen
    int sortingLayer = 0, order = 0;    // sort it within its camera or outer canvas
    bool touch = true;                  // false: nothing on it can be touched

private:
    void Fit();

    Ref<Camera> camera_;
};

// Converts a position on the screen, in pixels, to the node's coordinates.
Vector2 ScreenToNode(const Node& node, Vector2 screen);

// Converts a position on one node to the coordinates of another. Both stand for the same point of
// the screen.
Vector2 ConvertPosition(const Node& target, const Node& from, Vector2 place);

// The innermost canvas that this node is on, or null.
Canvas* FindCanvas(const Node& node);
// The outermost canvas that this node is on, or null.
Canvas* FindTopCanvas(const Node& node);
