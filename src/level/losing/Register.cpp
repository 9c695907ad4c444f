#include "ConsequencesContainer.h"
#include "FailLevelConsequenceBehaviour.h"
#include "OutOfMovesView.h"
#include "PauseLevelViews.h"
#include "engine/node/component_classes.h"

void RegisterLosingClasses() {
    RegisterComponent<AbandonLevelView>("AbandonLevelView");
    RegisterComponent<ConsequencesContainer>("ConsequencesContainer");
    RegisterComponent<FailLevelConsequenceBehaviour>("FailLevelConsequenceBehaviour");
    RegisterComponent<OutOfMovesFailCharacter>("OutOfMovesFailCharacter");
    RegisterComponent<OutOfMovesView>("OutOfMovesView");
    RegisterComponent<PauseLevelView>("PauseLevelView");
}
