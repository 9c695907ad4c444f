// Shows people in views: loads and lights them, and plays the animations that the view asks for.
#pragma once
#include "WidgetPeople.h"
#include "WidgetPicture.h"
#include "WidgetPlaces.h"
#include "WidgetReport.h"
#include "story/cameras/RenderLayers.h"
#include "story/widgets/CharacterWidget.h"

#include <map>
#include <optional>

class Camera;

// Belongs to one widget and keeps a reference to it, so it must be destroyed before the widget is.
// CharacterWidgetHandler does this on teardown.
class CharacterWidgetController final {
public:
    CharacterWidgetController(CharacterWidget& widget, const WidgetPeopleServices& services,
                              Vector3 origin, int layer);
    ~CharacterWidgetController();

    int Layer() const { return layer_; }
    WidgetReport Report() const;

private:
    Routine LoadCharacterAndRender();
    void PlayAnimations(const CharacterWidgetAnimationData& data);
    Camera& CreateCamera();
    Vector2 GetRenderTextureSize() const;

    CharacterWidget& widget_;
    const Vector3 origin_;
    const int layer_;
    WidgetPeople people_;
    Ref<ICharacterAnimator> animator_;  // null until the person is loaded
    // Owned by this controller, although it lies in the persistent scene.
    Ref<Node> cameraNode_;
    // Empty until the person has been placed and the camera exists.
    std::optional<WidgetPicture> picture_;
    const Connection animationChangeRequested_;
    // Declared last, so that the other members are ready before its routine can use them.
    Fiber fiber_;
};

class CharacterWidgetHandler final : ComponentLifecycleHandler<CharacterWidget> {
public:
    explicit CharacterWidgetHandler(const WidgetPeopleServices& services)
        : ComponentLifecycleHandler(InitializationTiming::Creation), services_(services) {}

    std::vector<WidgetReport> Report() const;

private:
    void InitializeComponent(CharacterWidget& component) override;
    void TeardownComponent(CharacterWidget& component) override;

    // This and the two members below are declared before controllers_, so they are destroyed after
    // the controllers.
    const WidgetPeopleServices services_;
    CharacterWidgetOriginCalculater originCalculator_;
    // A widget holds one layer of this range from its initialization to its teardown.
    LayerIndexProvider layers_{RenderLayers::FirstCharacterWidget,
                               RenderLayers::LastCharacterWidget};
    // The controllers are held by pointer because their callbacks and routines keep their address,
    // which must not change when the vector grows.
    std::vector<std::pair<CharacterWidget*, std::unique_ptr<CharacterWidgetController>>>
        controllers_;
};
