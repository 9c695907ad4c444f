// Tutorials on views, as defined in content/TutorialsDatabase.json. They're in a namespace because
// the tutorials of levels have classes with the same names.
#pragma once
#include "foundation/records/members.h"

#include <vector>

namespace ViewTutorials {
struct TutorialStep {
    std::string stepName;
    std::string viewName;                 // name of the view's topmost node
    std::string tutorialStepContentName;  // a template with a TutorialStepContent
    bool hasDarkOverlay = true;

    void Members(MemberList& m);
};

// When a tutorial counts as seen. With OnFinish, it starts again later if it was cut short.
NAMED_ENUM(TutorialPersistBehaviour, Never, OnStart, OnFinish)

struct TutorialDefinition {
    std::string name;  // FirstTimeUserExperienceSystem.cpp recognises the first tutorials by it
    std::string stepsFolderGuid;  // tells analytics where the templates of the steps are
    std::vector<TutorialStep> steps;
    // The id under which it's saved as seen. LevelFlowTasks.cpp also saves "FirstTask", for players
    // who have found the tasks on their own.
    std::string persistId;
    TutorialPersistBehaviour persistBehaviour = TutorialPersistBehaviour::Never;
    // Ids of things that modules have registered, or empty.
    std::string tutorialConditionId, tutorialEventsId;
    static constexpr auto defaultModelId = "DefaultTutorialModel";
    std::string tutorialModelId = defaultModelId;

    void Members(MemberList& m);
};

// The first tutorial that can start is used.
struct TutorialsDatabase {
    static constexpr auto path = "TutorialsDatabase";
    std::vector<TutorialDefinition> tutorialDefinitions;

    void Members(MemberList& m) { m("tutorialDefinitions", tutorialDefinitions); }
};
}  // namespace ViewTutorials

class TutorialDatabase {
public:
    TutorialDatabase();  // if the file is missing or broken, there are no tutorials
    const std::vector<ViewTutorials::TutorialDefinition>& RegisteredTutorials() const;

private:
    const ViewTutorials::TutorialsDatabase* loaded_ = nullptr;
};
