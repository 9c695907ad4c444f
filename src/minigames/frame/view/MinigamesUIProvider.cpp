/*
 * Creates the view for a completed level from its template, and leaves showing and removing the
 * curtain to the transition controller, animated both ways.
 */
#include "MinigamesUIProvider.h"

#include "story/transitions/ITransitionController.h"

ILevelCompleteView& MinigamesUIProvider::CreateLevelCompleteView() {
    return CreateView<MinigameLevelCompleteView>("MinigamesUI/MinigamesLevelCompleteView");
}

Routine MinigamesUIProvider::ShowTransition() {
    return transitionController_.ShowTransitionView(TransitionLocation::LeaveLevelFlow, "", "",
                                                    Animate::Yes);
}

Routine MinigamesUIProvider::RemoveAllTransition() {
    return transitionController_.RemoveAllTransitionViews(Animate::Yes);
}
