/*
 * Assembles backstage from the services of the game and makes it known to the outside. The
 * constructor builds the parts on top of one another, then registers the tutorial condition, the
 * dressing points and a console command. The command prints the same statuses and lock messages
 * that the models supply to the screens.
 */
#include "BackStageSystem.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/characters/model/ICharactersController.h"
#include "ui/views/tutorials/TutorialRegistries.h"

#include <algorithm>

// The members are constructed in the order of their declaration in the class, whatever the order
// here. assets_, animatorHandler_ and dressingPoints_ have default constructors and are therefore
// not listed.
BackStageSystem::BackStageSystem(const BackStageModelServices& services,
                                 const BackStageFlowServices& flows,
                                 const PresenterWardrobeServices& wardrobe,
                                 ICustomizationCameraPointProviderRegistry& cameraPoints)
    : unlockModel_(flows.charactersController, services.configGetter, services.mainProgressionModel,
                   services.progressionModel),
      analytics_(services.analytics),
      tutorialModel_(services.tutorialState, services.userSettings),
      flowsFactory_(flows, wardrobe, assets_, unlockModel_, analytics_, tutorialModel_,
                    animatorHandler_),
      backStageFlowStarter_(flows.flowStack, flowsFactory_),
      buttonHandler_(backStageFlowStarter_, unlockModel_, services.configGetter,
                     services.placementsInvoker, services.mainFlowEvents,
                     services.mainProgressionModel),
      tutorialCondition_(tutorialModel_, unlockModel_, services.configGetter) {
    services.tutorialConditions.Add(tutorialCondition_);
    cameraPoints.Register(dressingPoints_);
    // The command holds a plain this pointer, so the system must stay alive, and at the same
    // address, while the command can be called.
    services.commands.Add("BackStage.Print",
                          "Prints whether backstage is open, and whom players can dress there: "
                          "open, locked or soon, with the text that they read",
                          [this] { Print(); });
}

// Takes the reason by value because it replaces the line breaks, which keeps each status on one
// line: "anna" with "Level\n5" gives "anna locked Level 5". For an open status the reason is
// ignored.
static void PrintStatus(const std::string& who, const BackStageLockStatus& status,
                        std::string reason) {
    std::ranges::replace(reason, '\n', ' ');
    PrintLine(status.IsOpen()
                  ? who + " open"
                  : Format("{0} {1} {2}", who, status.isComingSoon ? "soon" : "locked", reason));
}

void BackStageSystem::Print() const {
    const BackStageLockStatus all = unlockModel_.GetFeatureStatus();
    PrintStatus("backstage", all, BackStageLockedStrings::GetFeatureLockedMessage(all));
    for (const auto& [id] : assets_.GetBackStageSetup().backStageCustomizableCharacters) {
        // Looks the status up by id, so people who aren't in the scene are listed too.
        const BackStageLockStatus one = unlockModel_.GetStatusByName(id);
        PrintStatus(id, one, BackStageLockedStrings::GetCharacterLockedMessage(id, one));
    }
}
