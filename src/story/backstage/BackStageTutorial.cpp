/*
 * Records in the player's settings that the wardrobe was used, which ends the tutorial that leads
 * backstage.
 */
#include "BackStageTutorial.h"

#include "BackStageUnlockModel.h"
#include "persistence/settings/IUserSettings.h"

void BackStageTutorialModel::OnWardrobeFlow() {
    // Later calls don't save again.
    if (HasUsedWardrobe()) return;
    stateGetter_.Get()->HasEditedABackStageCharacter = true;
    userSettings_.SaveLocalSettings();
}

bool BackStageTutorialCondition::CanRun() {
    return configGetter_.Get()->FeatureEnabled && !tutorialModel_.HasUsedWardrobe() &&
           unlockModel_.GetFeatureStatus().IsOpen();
}
