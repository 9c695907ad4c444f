/*
 * Hands the parts of the tutorial system to one another, and registers the condition and the model
 * that come with it. TryToRunTutorialDefinition() looks both up when a tutorial is about to start,
 * so it's early enough to add them after all members are built.
 */
#include "ViewTutorialsSystem.h"

#include "ui/views/stack/IViewStack.h"

ViewTutorialsSystem::ViewTutorialsSystem(IViewPresentation& viewPresentation, IViewStack& viewStack,
                                         IInputController& input, IAnalytics& analytics,
                                         IUserSettings& userSettings,
                                         IUserSettingsGetter<TutorialPersistableState>& state,
                                         IConfigGetter<ViewTutorialsConfiguration>& configuration)
    : viewQuery(viewStack, viewPresentation, input),
      persistence(state, userSettings, database, models),
      analyticsReporter_(events, analytics),
      viewEvents_(events, viewEventHandlers, viewQuery),
      overlay_(viewPresentation, viewStack),
      canRunChecker_(conditions, persistence, viewQuery, configuration) {
    conditions.Add(disableCondition_);
    models.Add(defaultModel_);
}
