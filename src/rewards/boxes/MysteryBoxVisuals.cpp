#include "MysteryBoxVisuals.h"

#include "MysteryBoxes.h"

MysteryBoxVisuals::MysteryBoxVisuals(IGameItemVisualsFactoryRegistry& visuals)
    : icons_(MysteryBoxGameItemConsumer::domainId,
             *Templates::Current().FindData<IconCollection>(iconsPath)) {
    visuals.Register(icons_);
}
