// A camera sees all active nodes on its layers, looking from its node along +z, and shows them in
// the window or on a texture. Places on the screen are pixels from its lower left corner, places on
// the viewport go from 0 to 1; their z is the distance from the camera.
#pragma once
#include "engine/draw/renderer.h"
#include "engine/draw/screen_area.h"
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
    int placeAmongEquals = 0;  // the same, among cameras of equal order
    std::uint32_t layers = ~0u;

    bool perspective = false;
    float height = 1920;     // of what it sees without perspective, in units of the world
    float fieldOfView = 60;  // from bottom to top, in degrees
    float near = 0.1f, far = 1000;
    std::optional<Projection> ownProjection;
    bool seesFog = false;

    Rect part{0, 0, 1, 1};  // of the screen or target that it fills
    Clear clear = Clear::Colour;
    Colour background{0, 0, 0, 1};
    std::shared_ptr<Target> target;  // null: the window
    // If true, it covers the whole window, so earlier cameras for the window aren't drawn.
    bool hidesOthers = false;

    Camera();
    ~Camera() override;
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // From now on, the camera only sees this node and everything below it. Once the node is
    // destroyed, it sees nothing.
    void SetRootNode(Node& node);
    Node* RootNode() const;  // the root of what it sees; null if that was destroyed

    View GetView() const;
    Vector3 WorldToScreen(Vector3 place) const { return GetView().WorldToScreen(place); }
    Vector3 ScreenToWorld(Vector3 place) const { return GetView().ScreenToWorld(place); }
    Vector3 WorldToViewport(Vector3 place) const;
    Vector3 ViewportToWorld(Vector3 place) const;
    Ray ScreenToRay(Vector2 place) const { return GetView().ScreenToRay(place); }

    // Also draws if the camera is disabled. Throws while another camera collects what it sees.
    void DrawNow();
    // Like DrawNow, but stretches the view to fill a picture of any shape, so that nothing is cut
    // off.
    void DrawOnto(const Target& picture);
    // How DrawWithOverrides differs from DrawNow. It raises no events and shows no fog.
    struct Overrides {
        View view;
        std::uint32_t layers;
        std::span<Node* const> without = {};      // nodes to leave out, with everything below them
        const Material* solidMaterial = nullptr;  // material for everything solid
        Clear clear = Clear::Colour;
        Colour background = {0, 0, 0, 0};
    };
    void DrawWithOverrides(const Overrides& how, const Target& picture);

    // Raised in both back ends. Changes made during AboutToDraw are visible at once.
    static inline Event<Camera&> AboutToDraw, Drawn;
    static inline Event<> FrameStarts;  // before the first camera of a frame

    static std::vector<Camera*> AllInOrder();  // only enabled ones

private:
    Rect Pixels() const;
    void Draw(const Target* picture);
    void DrawStretched(Renderer& renderer, const Target& picture);

    std::optional<Ref<Node>> top_;
    std::unique_ptr<VisibleList> visible_;
};

// Draws the enabled cameras in their order, except those that another one hides.
void DrawCameras();
