// Plays scenes in views.
#pragma once
#include "WidgetPicture.h"
#include "WidgetPlaces.h"
#include "WidgetReport.h"
#include "WidgetScene.h"
#include "story/cameras/RenderLayers.h"
#include "story/widgets/CutsceneWidget.h"

#include <optional>

// Lowers the resolution of some widgets on machines below the highest tier.
class CutsceneWidgetDeviceResolutionSettings {
public:
    explicit CutsceneWidgetDeviceResolutionSettings(const IDeviceTier& deviceTier)
        : deviceTier_(deviceTier) {}
    float GetResolutionMultiplier() const;

private:
    const IDeviceTier& deviceTier_;
};

class CutsceneWidgetController final {
public:
    CutsceneWidgetController(CutsceneWidget& widget, const WidgetSceneServices& services,
                             const WidgetPeopleServices& people, Vector3 origin, int layer);
    ~CutsceneWidgetController() { fiber_.Terminate(); }

    int Layer() const { return layer_; }
    WidgetReport Report() const;

private:
    void StartCutscene() { fiber_.Start(RunCutscene()); }
    Routine RunCutscene();
    void ShowPicture();
    void End();

    CutsceneWidget& widget_;
    const Ref<TextureImage> image_;
    const WidgetSceneServices services_;
    const WidgetPeopleServices people_;
    const CutsceneWidgetDeviceResolutionSettings resolutionSettings_;
    const Vector3 origin_;
    const int layer_;
    std::unique_ptr<WidgetScene> currentCutscene_;
    std::optional<WidgetPicture> picture_;
    Fiber fiber_;
    const Connection assetChanged_;
};

class CutsceneWidgetHandler final : ComponentLifecycleHandler<CutsceneWidget> {
public:
    CutsceneWidgetHandler(const WidgetSceneServices& services, const WidgetPeopleServices& people)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          services_(services),
          people_(people) {}

    std::vector<WidgetReport> Report() const;

private:
    void InitializeComponent(CutsceneWidget& component) override;
    void TeardownComponent(CutsceneWidget& component) override;

    const WidgetSceneServices services_;
    const WidgetPeopleServices people_;
    // As far apart as cameras can see (CameraFactory.cpp), because the people of all scenes are on
    // the same layer. If they were closer, they could appear in each other's pictures.
    OriginCalculator originCalculator_{{100, 0, 0}, {100, 0, 0}};
    LayerIndexProvider layers_{RenderLayers::FirstCutsceneWidget, RenderLayers::LastCutsceneWidget};
    std::vector<std::pair<CutsceneWidget*, std::unique_ptr<CutsceneWidgetController>>> controllers_;
};
