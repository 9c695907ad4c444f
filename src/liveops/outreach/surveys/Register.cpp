#include "ExternalSurveys.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterExternalSurveys(Container& c) {
    AddSection<SurveyConfig>(c, "ExternalSurvey");
    c.AddClass<ExternalSurveysSystem, IFeatureManager, IFeatureActivatorRegistry,
               IConfigGetter<SurveyConfig>, PaidPresents, IAnalytics, ISystemInfo,
               IPlacementRunnableRegistry, QuestionTurn>("ExternalSurveysSystemComposer");
}

void RegisterExternalSurveysClasses() {
    RegisterComponent<SurveyInvitationView>("SurveyInvitationView");
    AddSurveyEvents(EventClasses::All());
}
