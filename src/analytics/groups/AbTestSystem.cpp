/*
 * Builds the parts that handle A/B tests around one saved state and one reporter, and adds a
 * console command that lists the groups. The model keeps references to both objects, so the class
 * declares them before it and they are destroyed after it.
 */
#include "AbTestSystem.h"

#include "foundation/console/commands.h"

AbTestSystem::AbTestSystem(IAnalytics& analytics,
                           const ITargetingParametersHandler& targetingParameters,
                           ICloudResponseEvents& responses,
                           IRequestMetaDataDecoratorRegistry& decorators,
                           const IUserSettingsGetter<ActiveTestsPersistableState>& userSettings,
                           IRequestFactory& requests, ICloudSynchronizer& cloudSynchronizer,
                           Commands& commands)
    : state_(userSettings),
      reporter_(analytics),
      abTestModel(state_, targetingParameters, requests, reporter_),
      synchronizable_(cloudSynchronizer, abTestModel),
      serverTests_(decorators, state_),
      anyTests_(decorators, state_),
      listener_(responses, state_, reporter_) {
    // The command captures this, so it must not run after the system is destroyed.
    commands.Add("Analytics.Groups", "Lists the A/B tests that the player is in, with their groups",
                 [this] { PrintGroups(); });
}

void AbTestSystem::PrintGroups() const {
    // Client tests that are received but not yet active aren't listed.
    for (const AbTest& test : state_.GetActiveTests()) PrintLine(test.Id + " " + test.Group.Id);
    for (const AbServerTest& test : state_.GetReceivedAbServerTests())
        PrintLine(test.AbTestId + " " + test.AbTestGroupId);
}
