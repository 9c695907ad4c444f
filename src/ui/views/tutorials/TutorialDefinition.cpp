#include "TutorialDefinition.h"

#include "TutorialLog.h"
#include "engine/node/templates.h"
#include "foundation/text/strings.h"

using ViewTutorials::TutorialDefinition, ViewTutorials::TutorialsDatabase;

void ViewTutorials::TutorialStep::Members(MemberList& m) {
    m("stepName", stepName);
    m("viewName", viewName);
    m("tutorialStepContentName", tutorialStepContentName);
    m("hasDarkOverlay", hasDarkOverlay);
}

void TutorialDefinition::Members(MemberList& m) {
    m("name", name);
    m("stepsFolderGuid", stepsFolderGuid);
    m("steps", steps);
    m("persistId", persistId);
    m("persistBehaviour", persistBehaviour);
    m("tutorialConditionId", tutorialConditionId);
    m("tutorialEventsId", tutorialEventsId);
    m("tutorialModelId", tutorialModelId);
}

// If the file is missing, that has already been logged.
TutorialDatabase::TutorialDatabase() {
    try {
        loaded_ = Templates::Current().FindData<TutorialsDatabase>(TutorialsDatabase::path);
    } catch (const TemplateError& error) {
        const std::string_view faults = error.what();
        Log::Warning(tutorialLog, "The tutorials on views can't be loaded: {0}",
                     faults.substr(0, faults.find('\n')));
    }
}

const std::vector<TutorialDefinition>& TutorialDatabase::RegisteredTutorials() const {
    static const std::vector<TutorialDefinition> none;
    return loaded_ ? loaded_->tutorialDefinitions : none;
}
