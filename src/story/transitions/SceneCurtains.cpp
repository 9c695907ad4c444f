#include "SceneCurtains.h"

#include "TransitionActions.h"
#include "story/cutscenes/Cutscene.h"
#include "ui/languages/L.h"

Routine ShowOpeningTransition(ITransitionController* transitions,
                              std::shared_ptr<Cutscene> cutscene) {
    const auto* const first = cutscene->GetFirstActionOfType<TransitionActionData>();
    if (const auto* const hide = dynamic_cast<const HideTransitionViewActionData*>(first)) {
        if (!transitions->HasActiveTransitionView())
            co_yield transitions->ShowTransitionView(hide->Type, "", "", Animate::Yes);
    } else if (const auto* const show = dynamic_cast<const ShowTransitionViewActionData*>(first)) {
        co_yield transitions->ShowTransitionView(show->Type, L::Get(show->CustomText),
                                                 show->Background, Animate::Yes);
    }
}

Routine RemoveClosingTransition(ITransitionController* transitions,
                                std::shared_ptr<Cutscene> cutscene) {
    const auto* const last = cutscene->GetLastActionOfType<TransitionActionData>();
    if (!last) co_return;
    TransitionViewType type = TransitionViewType::BlackFade;
    if (const auto* const show = dynamic_cast<const ShowTransitionViewActionData*>(last))
        type = show->Type;
    if (const auto* const hide = dynamic_cast<const HideTransitionViewActionData*>(last))
        type = hide->Type;
    co_yield transitions->RemoveTransitionView(type, Animate::Yes,
                                               ITransitionController::MoveToFront::Yes);
}
