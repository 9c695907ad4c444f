// Decides which camera sees which people during a reveal.
#pragma once
#include "IRevealAttachmentController.h"
#include "IRevealLayerUtility.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/cameras/RevealAttachment.h"

#include <optional>

struct ICharacterPlacementController;

// Keeps a person on PreserveLayer, or on the alternate layer for cameras that don't see the first
// one.
class RevealLayerPreserver final : public RevealAttachment {
public:
    // If false, PreserveLayer is set for every camera and the alternate layer is never considered.
    bool PreserverLayerOnlyIfInCameraMask = false;
    int PreserveLayer = 0;
    // If empty, there is no second choice: with the flag above set, a camera that doesn't draw
    // PreserveLayer leaves the object where it is.
    std::optional<int> PreserveLayerAlternateLayer;

protected:
    void LumoraCameraOnCameraAppliedLayerMask(int layer, Camera& camera) override;
};

// Hands the camera registry to attachments, which can't get it through a constructor. It does so
// through the lifecycle handler or when asked directly, as RevealLayerUtility does after adding a
// preserver. SetCameras may thus be called more than once for the same attachment.
class RevealAttachmentController final : public IRevealAttachmentController,
                                         ComponentLifecycleHandler<RevealAttachment> {
public:
    explicit RevealAttachmentController(ICameraEventsRegistry& cameras)
        : ComponentLifecycleHandler(InitializationTiming::Creation), cameras_(cameras) {}
    void InitializeRevealAttachment(RevealAttachment& attachment) override {
        attachment.SetCameras(cameras_);
    }

private:
    void InitializeComponent(RevealAttachment& attachment) override {
        InitializeRevealAttachment(attachment);
    }
    ICameraEventsRegistry& cameras_;
};

class RevealLayerUtility final : public IRevealLayerUtility {
public:
    RevealLayerUtility(IRevealAttachmentController& revealAttachmentController,
                       ICharacterPlacementController& characterPlacementController)
        : revealAttachmentController_(revealAttachmentController),
          characterPlacementController_(characterPlacementController) {}

    // Reaches only the people who are placed at the time of the call. Somebody placed later needs
    // a call of their own.
    void PreserveCharactersInAllLayers(bool enablePreserve) override;
    // Shows the person in both pictures.
    RevealLayerPreserver& AddCharacterRevealLayerPreserver(Node& placedCharacter);
    // Does nothing to an object without a preserver.
    static void RemoveRevealLayerPreserver(Node& object);

private:
    IRevealAttachmentController& revealAttachmentController_;
    ICharacterPlacementController& characterPlacementController_;
};
