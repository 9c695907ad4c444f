// Finds out what the mouse, the fingers and the keys do on toolkit screens, and notifies the nodes
// there (see UIMessages). Each toolkit view has a UICamera on the node of its camera. They share
// most of their state, and the frontmost active one reads the input for all.
//
// An element takes touches if it has a component with IUIInputHandler, or a boxCollider, which can
// be larger or smaller than the element. The nearest element gets them; if several are in one
// plane, the one that is drawn last.
#pragma once
#include "RayCastHitExtensions.h"
#include "UIMessages.h"
#include "engine/draw/cameras/camera.h"

#include <map>

class UICamera : public Component {
public:
    // Whether a release counts as a click. BasedOnDelta: only if the pointer hasn't moved far.
    enum class ClickNotification { None, Always, BasedOnDelta };

    // The state of a mouse button, a finger or the keys.
    struct MouseOrTouch {
        Vector2 pos, delta, totalDelta;  // delta: since the last frame; totalDelta: since the press
        Ref<Camera> pressedCam;
        Ref<Node> current, pressed;
        double clickTime = 0;
        ClickNotification clickNotification = ClickNotification::Always;
    };

    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnDestroyed() override;
    void OnFixedStep() override;
    void OnUpdate() override;

    bool useMouse = true, useTouch = true, useKeyboard = true;
    std::uint32_t eventReceiverMask = ~0u;                     // only finds nodes on these layers
    float tooltipDelay = 1;                                    // seconds
    float mouseClickThreshold = 10, touchClickThreshold = 40;  // pixels
    float rangeDistance = -1;                                  // 0 or less: the camera's own range
    bool BlockOtherCameras = false;  // cameras behind it get no touches at all

    Camera* cachedCamera() const { return Owner().Find<Camera>(); }
    // Finds what the ray hits next behind pastObject.
    bool RaycastPastObject(const Ray& ray, const Node& pastObject, RayCastHit& hit) const;

    // ---- shared by all cameras
    static void DisableInput();  // until EnableInput is called the same number of times
    static void EnableInput();
    static bool InputDisabled() { return inputDisabled > 0; }
    static void Initialize() { inputDisabled = 0; }
    static void ResetState();

    static void SortCamerasByDepth();
    static const std::vector<UICamera*>& AllCameras() { return mList; }
    static UICamera* FindCameraForLayer(int layer);
    static UICamera* eventHandler();
    static UICamera* TopCamera() { return eventHandler(); }
    static Camera* mainCamera();
    static bool Raycast(Vector2 screenPos, RayCastHit& hit);

    static Node* hoveredObject() { return mHover.Get(); }
    static Node* selectedObject() { return mSel.Get(); }
    static void SetSelectedObject(Node* object);
    static bool IsHighlighted(const Node& object);
    // True if the mouse or the first finger is over this node.
    static bool IsUnderPointer(const Node& node) { return mMouse[0].current.Get() == &node; }

    // The first four are only valid while a message is being delivered.
    static inline MouseOrTouch* currentTouch = nullptr;
    static inline int currentTouchID = -1;  // −1 to −3: mouse buttons; −100: keys; else a finger
    static inline Ref<Camera> currentCamera;
    static inline RayCastHit lastHit;
    static inline Ref<Node> fallThrough;  // gets touches that hit nothing

private:
    struct Highlighted {
        Ref<Node> go;
        int counter;
    };
    struct Search;
    friend struct ToolkitTouches;

    bool Cast(const Ray& ray, std::vector<RayCastHit>& hits) const;
    bool Sees(Vector2 screenPos) const;
    bool HandlesEvents() const { return eventHandler() == this; }

    void ProcessMouse();
    void ProcessButton(int index, const ::Press& press);
    void ProcessTouches();
    void ProcessFinger(const Touch& touch);
    void ProcessOthers();
    void TypeIntoSelected();
    void ScrollHovered();
    void ProcessTouch(bool pressed, bool unpressed);
    void Press();
    void Drag();
    void Release();
    void Click();

    static Ref<Node> FindNodeAt(Vector2 screenPos);
    static void LeaveHovered();
    static void Highlight(const Ref<Node>& object, bool on);
    static void NotifySelected(const Ref<Node>& object, bool isSelected);
    static void ShowTooltip(bool show);
    static void HideTooltip();

    std::map<int, MouseOrTouch> mTouches;

    static inline int inputDisabled = 0;
    static inline std::vector<UICamera*> mList;  // front to back
    static inline std::vector<Highlighted> mHighlighted;
    static inline Ref<Node> mSel, mHover, mTooltip;
    static MouseOrTouch mMouse[3], mController;
    static inline Vector2 lastTouchPosition;
    static inline double mTooltipTime = 0;  // when to show a tooltip; 0: never
};
