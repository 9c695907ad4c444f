#include "MysteryBoxVisuals.h"

#include "MysteryBoxes.h"

MysteryBoxVisuals::MysteryBoxVisuals(IGameItemVisualsFactoryRegistry& visuals)
    : icons_(MysteryBoxGameItemConsumer::domainId,
             Templates::Current().GetData<IconCollection>(iconsPath)) {
    visuals.Register(icons_);
}
