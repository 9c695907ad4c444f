// The tutorial that leads backstage can run once backstage is unlocked, until the player begins to
// dress somebody there.
#pragma once
#include "BackStageConfiguration.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "ui/views/tutorials/ITutorialCondition.h"

struct IBackStageUnlockModel;
struct IUserSettings;

// The saved progress of the tutorial: a single flag that the code here only ever turns on.
struct BackStageTutorialsState {
    bool HasEditedABackStageCharacter = false;

    // The flag is listed under the name "steps", which differs from the field's name.
    void Members(MemberList& m) { m("steps", HasEditedABackStageCharacter); }
    // Progress made on either side counts: true merged with false stays true, in both directions.
    // The third argument isn't needed for that.
    void MergeFromOther(const BackStageTutorialsState& newest, const BackStageTutorialsState*) {
        HasEditedABackStageCharacter |= newest.HasEditedABackStageCharacter;
    }
};

// Reads and sets the flag, and saves the settings when it changes.
class BackStageTutorialModel final {
public:
    BackStageTutorialModel(const IUserSettingsGetter<BackStageTutorialsState>& stateGetter,
                           IUserSettings& userSettings)
        : stateGetter_(stateGetter), userSettings_(userSettings) {}

    bool HasUsedWardrobe() const { return stateGetter_.Get()->HasEditedABackStageCharacter; }
    void OnWardrobeFlow();

private:
    // Const covers only the getter. OnWardrobeFlow changes the state that Get() leads to.
    const IUserSettingsGetter<BackStageTutorialsState>& stateGetter_;
    IUserSettings& userSettings_;
};

// Combines three conditions, asked anew on each CanRun: the feature is enabled, the wardrobe is
// unused and backstage is open.
class BackStageTutorialCondition final : public ITutorialCondition {
public:
    BackStageTutorialCondition(const BackStageTutorialModel& tutorialModel,
                               const IBackStageUnlockModel& unlockModel,
                               const IConfigGetter<BackStageConfiguration>& configGetter)
        : tutorialModel_(tutorialModel), unlockModel_(unlockModel), configGetter_(configGetter) {}

    std::string_view Id() const override { return "BackStageTutorialCondition"; }
    bool CanRun() override;

private:
    const BackStageTutorialModel& tutorialModel_;
    const IBackStageUnlockModel& unlockModel_;
    const IConfigGetter<BackStageConfiguration>& configGetter_;
};
