// Tutorials on views, as content/TutorialsDatabase.json tells them. Those of levels have classes of
// the same names: hence the namespace.
#pragma once
#include "foundation/records/members.h"

#include <vector>

namespace ViewTutorials {
struct TutorialStep {
    std::string stepName;
    std::string viewName;                 // of the view's topmost node
    std::string tutorialStepContentName;  // a template with a TutorialStepContent
    bool hasDarkOverlay = true;

    void Members(MemberList& m);
};

// When it counts as seen. Left in the middle, those that count at the end come again.
NAMED_ENUM(TutorialPersistBehaviour, Never, OnStart, OnFinish)

struct TutorialDefinition {
    std::string name;
    std::string stepsFolderGuid;  // tells analytics where the steps' templates are
    std::vector<TutorialStep> steps;
    std::string persistId;  // under which it is remembered
    TutorialPersistBehaviour persistBehaviour = TutorialPersistBehaviour::Never;
    // Ids of what modules have registered; empty ones are none.
    std::string tutorialConditionId, tutorialEventsId;
    std::string tutorialModelId = "DefaultTutorialModel";

    void Members(MemberList& m);
};

// The first that can start does.
struct TutorialsDatabase {
    static constexpr auto path = "TutorialsDatabase";
    std::vector<TutorialDefinition> tutorialDefinitions;

    void Members(MemberList& m) { m("tutorialDefinitions", tutorialDefinitions); }
};
}  // namespace ViewTutorials

class TutorialDatabase {
public:
    TutorialDatabase();  // without the file, or with a broken one, there are no tutorials
    const std::vector<ViewTutorials::TutorialDefinition>& RegisteredTutorials() const;

private:
    const ViewTutorials::TutorialsDatabase* loaded_ = nullptr;
};
