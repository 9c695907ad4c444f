// A camera sees all active nodes on its layers, from its node along +z, and shows them in the
// window or on a texture. Places on the screen are pixels from its lower left corner, those on the
// viewport go from 0 to 1; their z is the distance from the camera.
#pragma once
#include "engine/draw/renderer.h"
#include "engine/draw/screen_place.h"
#include "engine/draw/view.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"

#include <memory>
#include <optional>
#include <span>

class Target;
class VisibleList;

class Camera : public Component {
public:
    int order = 0;             // lower ones draw first
    int placeAmongEquals = 0;  // … also here
    std::uint32_t layers = ~0u;

    bool perspective = false;
    float height = 1920;     // of what a flat camera sees, in units of the world
    float fieldOfView = 60;  // from bottom to top, in degrees
    float near = 0.1f, far = 1000;
    std::optional<Projection> ownProjection;
    bool standsInFog = false;  // it sees the scene's fog

    Rect part{0, 0, 1, 1};  // of the screen
    Clear clear = Clear::Colour;
    Colour background{0, 0, 0, 1};
    std::shared_ptr<Target> target;  // none is the window
    // It fills the window, so that nothing of those before it is seen: they aren't drawn.
    bool hidesOthers = false;

    Camera();
    ~Camera() override;
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // It sees nothing else from now on, and nothing at all once the node is gone.
    void SeeOnlyBelow(Node& node);
    Node* Top() const;  // what lies below is seen; none when it is gone

    View Look() const;
    Vector3 WorldToScreen(Vector3 place) const { return Look().WorldToScreen(place); }
    Vector3 ScreenToWorld(Vector3 place) const { return Look().ScreenToWorld(place); }
    Vector3 WorldToViewport(Vector3 place) const;
    Vector3 ViewportToWorld(Vector3 place) const;
    Ray ScreenToRay(Vector2 place) const { return Look().ScreenToRay(place); }

    // Also of a camera that is switched off. Not while another one collects what it sees.
    void DrawNow();
    // The same, stretched over a picture of any shape: framed as always, nothing cut off.
    void DrawOnto(const Target& picture);
    // What it would see in another way. Nobody is told.
    struct Otherwise {
        View view;
        std::uint32_t layers;
        std::span<Node* const> without = {};  // nor what is below these nodes
        const Material* instead = nullptr;    // in which all that is solid is drawn
        Clear clear = Clear::Colour;
        Colour background = {0, 0, 0, 0};
    };
    void DrawOtherwise(const Otherwise& how, const Target& picture);

    // Both come in either back end. What is changed in the first is seen at once.
    static inline Event<Camera&> AboutToDraw, Drawn;
    static inline Event<> FrameStarts;  // before the first of a frame's cameras

    static std::vector<Camera*> AllInOrder();  // those that are switched on

private:
    Rect Pixels() const;
    void Draw(const Target* picture);
    void DrawStretched(Renderer& renderer, const Target& picture);

    std::optional<Ref<Node>> top_;
    std::unique_ptr<VisibleList> visible_;
};

// All cameras that are switched on, in their order.
void DrawCameras();
