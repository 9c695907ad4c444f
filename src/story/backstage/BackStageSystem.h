// Creates and connects all parts of the backstage area.
#pragma once
#include "BackStageAnalytics.h"
#include "BackStageCharacterAnimator.h"
#include "BackStageFlows.h"
#include "BackStageTutorial.h"
#include "DressingPoint.h"

class Commands;
struct TutorialConditionRegistry;

// What the models, the button and the tutorial need, apart from the services of the flows. The
// constructor passes the references on, so the services must outlive the system, not just this
// struct.
struct BackStageModelServices {
    IConfigGetter<BackStageConfiguration>& configGetter;
    IMainProgressionModel& mainProgressionModel;
    IEpisodeProgressionModel& progressionModel;
    IUserSettingsGetter<BackStageTutorialsState>& tutorialState;
    IUserSettings& userSettings;
    IAnalytics& analytics;
    TutorialConditionRegistry& tutorialConditions;
    IMainFlowPlacementsInvoker& placementsInvoker;
    IMainFlowEvents& mainFlowEvents;
    Commands& commands;
};

// Owns the parts, which refer to one another. Don't copy or move it: the new object's parts would
// still refer to the old one's.
class BackStageSystem {
public:
    BackStageSystem(const BackStageModelServices& services, const BackStageFlowServices& flows,
                    const PresenterWardrobeServices& wardrobe,
                    ICustomizationCameraPointProviderRegistry& cameraPoints);

private:
    void Print() const;

    // The order matters: each part may refer only to parts above it, which are constructed earlier
    // and destroyed later. flowsFactory_ uses the five before it, and the button handler uses the
    // starter.
    BackStageCharacterAnimatorHandler animatorHandler_;
    const BackStageAssets assets_;
    const BackStageUnlockModel unlockModel_;
    BackStageAnalytics analytics_;
    BackStageTutorialModel tutorialModel_;
    const BackstageFlowsFactory flowsFactory_;
    BackStageFlowStarter backStageFlowStarter_;
    const BackStageButtonHandler buttonHandler_;
    BackStageTutorialCondition tutorialCondition_;
    DressingPointProvider dressingPoints_;
};
