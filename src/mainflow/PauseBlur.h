// A still, blurred and darker picture of the place as the background of a view, or of the level that
// is being played. While one is shown, the place is paused.
#pragma once
#include "IPauseBlurController.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/image.h"
#include "foundation/fibers/fiber.h"

class Camera;
class Target;
struct IDeviceTier;
struct ILocationCamera;
struct IPauseController;

class PauseBlurWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Show(const std::shared_ptr<const Texture>& texture);

    Ref<TextureImage> image;
    bool generateNewImage = true;  // false: shows the last picture again
};

class PauseBlurWidgetController final : ComponentLifecycleHandler<PauseBlurWidget>,
                                        public IPauseBlurController {
public:
    PauseBlurWidgetController(ILocationCamera& locationCamera, IPauseController& pauseController,
                              int numBlurPasses, int downScaleAmount);
    void GeneratePauseImage(ExcludeCharacter excludeCharacter) override;

private:
    enum class ForceRender { No, Yes };

    void InitializeComponent(PauseBlurWidget& widget) override;
    void TeardownComponent(PauseBlurWidget& widget) override;
    void Show(const std::shared_ptr<const Texture>& texture) const;

    Routine Update(ForceRender forceRender, ExcludeCharacter excludeCharacter);
    void Render(Camera& camera, ExcludeCharacter excludeCharacter);
    void RenderLevel();
    void MakePictureFitWindow();
    Routine Blur();
    bool FitsWindow() const;
    std::shared_ptr<const Texture> Current() const;

    ILocationCamera& locationCamera_;
    IPauseController& pauseController_;
    const int numBlurPasses_, downScaleAmount_;
    std::vector<PauseBlurWidget*> widgets_;  // in the order in which they were enabled
    std::shared_ptr<Target> renderTexture_;  // the last picture; null at first
    Fiber updateFiber_;
};

struct PauseBlurSystem {
    PauseBlurSystem(ILocationCamera& locationCamera, IPauseController& pauseController,
                    const IDeviceTier& deviceTier);
    PauseBlurWidgetController pauseBlurController;
};
