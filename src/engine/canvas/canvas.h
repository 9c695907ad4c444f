// The ground that canvas elements stand on. At the top of its tree it fills what its camera sees;
// inside another canvas it is a layer with an order of its own.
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
    void Hand(DrawScope& scope) override;

    void SetCamera(Camera& camera);
    Camera* GetCamera() const { return camera_.Get(); }

    float distance = 100;               // from its camera
    Vector2 referenceSize{1080, 1920};  // it is never smaller: what fits this fits everywhere
    int sortingLayer = 0, order = 0;    // among the canvases of the same camera or tree
    bool touch = true;                  // takes touches, as long as those around it do

private:
    void Fit();

    Ref<Camera> camera_;
};

// Where a place on the screen, in pixels, lies on an element.
Vector2 PlaceFromScreen(const Node& node, Vector2 screen);

// Where a place on one element lies in the coordinates of another, as the screen shows it.
Vector2 PlaceOn(const Node& target, const Node& from, Vector2 place);

// The canvas that this node stands on, the innermost one; the one at the top of its tree.
Canvas* FindCanvas(const Node& node);
Canvas* FindTopCanvas(const Node& node);
