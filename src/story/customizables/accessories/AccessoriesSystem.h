#pragma once
#include "AccessoryCustomizableButtonHandler.h"
#include "AccessoryVisualizerController.h"
#include "EpisodeAccessoriesFactory.h"

class AccessoriesSystem {
public:
    AccessoriesSystem(const ItemKindServices& items, const ItemVisualizerServices& visualizers,
                      ICharacterAttachmentController& characterAttachmentController,
                      ICustomizableButtonVisibilityRegistry& customizableButtonVisibilityRegistry,
                      const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory,
                      ICharacterLoader& characterLoader, const IEpisodeModel& episodeModel)
        : kind_(items),
          episodeAccessoriesFactory(cutsceneInfoDatabaseFactory, characterLoader),
          visualizerController_(visualizers, kind_.database, characterAttachmentController),
          buttonHandler_(kind_.database, visualizers.customizationModel,
                         items.customizationItemsModel, visualizers.customizablesRegistry,
                         episodeAccessoriesFactory, episodeModel) {
        customizableButtonVisibilityRegistry.Register(buttonHandler_);
    }

private:
    ItemKind<Accessory> kind_;

public:
    IAccessoryDatabase* const accessoryDatabase = &kind_.database;
    EpisodeAccessoriesFactory episodeAccessoriesFactory;

private:
    const AccessoryVisualizerController visualizerController_;
    const AccessoryCustomizableButtonHandler buttonHandler_;
};
