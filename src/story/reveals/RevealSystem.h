// The parts that all reveals share.
#pragma once
#include "RevealCharacterController.h"
#include "RevealLayers.h"
#include "RevealOverlayController.h"

struct LumoraRevealSystem {
    LumoraRevealSystem(IViewStack& viewStack, ISecondaryLocationCamera& secondaryLocationCamera,
                       ICharacterPlacementController& characterPlacementController,
                       ICharacterLoader& characterLoader,
                       ICharactersController& charactersController, ICameraEventsRegistry& cameras)
        : revealOverlayController(viewStack, secondaryLocationCamera),
          revealCharacterController(characterLoader, characterPlacementController,
                                    charactersController),
          revealAttachmentController(cameras),
          revealLayerUtility(revealAttachmentController, characterPlacementController) {}

    RevealOverlayController revealOverlayController;
    RevealCharacterController revealCharacterController;
    RevealAttachmentController revealAttachmentController;
    RevealLayerUtility revealLayerUtility;
};
