// Finds out what the pointer, the fingers and the keys do on screens of the toolkit, and tells the
// nodes there: see UIMessages. One stands beside the camera of each view. The first of them that is
// switched on reads the input for all; what they know of it is shared.
//
// An element takes touches over its whole size if it answers any, or has a boxCollider. The nearest
// one gets them, of those in one plane the last.
#pragma once
#include "RayCastHitExtensions.h"
#include "UIMessages.h"
#include "engine/draw/cameras/camera.h"

#include <map>

class UICamera : public Component {
public:
    enum class ClickNotification { None, Always, BasedOnDelta };  // … on how far it has moved

    // A mouse button, a finger, or the keys.
    struct MouseOrTouch {
        Vector2 pos, delta, totalDelta;  // since the last frame, since the press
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
    std::uint32_t eventReceiverMask = ~0u;  // the layers on which it finds something
    float tooltipDelay = 1;                 // seconds
    float mouseClickThreshold = 10, touchClickThreshold = 40;  // pixels
    float rangeDistance = -1;                                  // 0 or less: as far as it sees
    bool BlockOtherCameras = false;  // nothing below it is touched, also beside its picture

    Camera* cachedCamera() const { return Owner().Find<Camera>(); }
    // What lies behind this node at the same place.
    bool RaycastPastObject(const Ray& ray, const Node& pastObject, RayCastHit& hit) const;

    // ---- shared by all
    static void DisableInput();  // counts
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
    // Whether the left button or the finger is on it right now.
    static bool IsUnderPointer(const Node& node) { return mMouse[0].current.Get() == &node; }

    // Only while a message is delivered.
    static inline MouseOrTouch* currentTouch = nullptr;
    static inline int currentTouchID = -1;  // −1 to −3: mouse buttons; −100: keys; else a finger
    static inline Ref<Camera> currentCamera;
    static inline RayCastHit lastHit;
    static inline Ref<Node> fallThrough;  // gets what hits nothing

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

    static Ref<Node> FindUnder(Vector2 screenPos);
    static void LeaveHovered();
    static void Highlight(const Ref<Node>& object, bool on);
    static void TellSelected(const Ref<Node>& object, bool isSelected);
    static void ShowTooltip(bool show);
    static void HideTooltip();

    std::map<int, MouseOrTouch> mTouches;

    static inline int inputDisabled = 0;
    static inline std::vector<UICamera*> mList;  // the foremost first
    static inline std::vector<Highlighted> mHighlighted;
    static inline Ref<Node> mSel, mHover, mTooltip;
    static MouseOrTouch mMouse[3], mController;
    static inline Vector2 lastTouchPosition;
    static inline double mTooltipTime = 0;  // when it is due; 0: there is none
};
