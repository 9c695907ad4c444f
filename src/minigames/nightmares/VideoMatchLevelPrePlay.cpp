/*
 * Decides what happens between the request to play a dream and its start. AskToPlay leads: LoadAll
 * loads the parts and tells whether they're all there, then Show presents the view if the rules
 * ask for one and waits for the answer. The outcome goes back through wasAbandoned, which is true
 * unless the attempt should go on. A skip is announced as an event, and that's how the dream gets
 * marked as played and its assets get unloaded.
 */
#include "VideoMatchLevelPrePlay.h"

#include "CopyOfTemplate.h"
#include "VideoMatchLevelPregameView.h"
#include "foundation/fibers/fiber.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/LevelEndAction.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

bool VideoMatchLevelPrePlayViewControllerFactory::SupportsContext(
    const LevelPlayingContext& context) const {
    return FlowContextMatching::IsNightmareLevel(context);
}

// If a necessary part of the dream can't be loaded, the same press leads to the next level instead.
Routine VideoMatchLevelPrePlayViewController::AskToPlay(ILevelSessionDataWriter* sessionData,
                                                        EnumeratorResult<bool> wasAbandoned) {
    // Stays true until there's a reason to play, so the early return below also counts as
    // abandoned.
    wasAbandoned.value = true;
    EnumeratorResult<Node*> view;
    EnumeratorResult<bool> isWhole;
    co_yield LoadAll(view, isWhole);
    if (!isWhole) {
        // This clears the current choice too, so the next search for a due dream passes over this
        // one.
        services_.levels.Exclude(id_);
        services_.events.InvokeVideoMatchLevelWasExcluded();
        SetEndAction(*sessionData, LevelEndAction::DirectlyToPrePlay);
        co_return;
    }
    if (view.value) co_yield Show(view, wasAbandoned);
    // Without a view nobody could answer, so the dream simply starts.
    if (!showPregameView_) wasAbandoned.value = false;
    if (!wasAbandoned) services_.events.InvokeVideoMatchLevelWithIdStarted(id_);
}

Routine VideoMatchLevelPrePlayViewController::LoadAll(EnumeratorResult<Node*> view,
                                                      EnumeratorResult<bool> isWhole) {
    using enum VideoMatchLevelTemplate;
    view.value = nullptr;
    // The scene is checked first because that needs no loading.
    isWhole.value = !services_.assets.GetCutsceneAsset().empty();
    // The frames are loaded here just to learn whether they exist. The results are dropped.
    for (const VideoMatchLevelTemplate which : {GameViewContent, GameViewBackgroundContent}) {
        if (!isWhole) co_return;
        EnumeratorResult<Node*> frame;
        co_yield services_.assets.LoadTemplate(which, frame);
        isWhole.value = frame.value != nullptr;
    }
    if (!isWhole || !showPregameView_) co_return;
    co_yield services_.assets.LoadTemplate(PreGameView, view);
    // A template without this component counts as missing, and AskToPlay then returns before Show
    // could use it.
    isWhole.value = view.value && view.value->Find<VideoMatchLevelPregameView>();
}

// The player can answer while the view is still appearing.
Routine VideoMatchLevelPrePlayViewController::Show(Node* original,
                                                   EnumeratorResult<bool> wasAbandoned) {
    enum class Answer { Play, Skip, Exit };
    const Ref<VideoMatchLevelPregameView> view =
        CopyOfTemplate<VideoMatchLevelPregameView>(original);
    services_.viewPresentation.ShowView(*view);
    co_yield CloseAtExit(services_.viewPresentation, view);
    view->Initialize(id_, services_.levelRewards);
    Fiber arriving(view->AnimateIn());
    const ViewAnswer<Answer> answer{{view->PlayLevel, Answer::Play},
                                    {view->SkipLevel, Answer::Skip},
                                    {view->Exit, Answer::Exit}};
    co_yield WaitUntilAnswered(view, answer);
    // The view may still be appearing, and that has to stop before it animates out.
    arriving.Terminate();
    if (answer.ValueOr(Answer::Exit) == Answer::Skip)
        services_.events.InvokeVideoMatchLevelWithIdSkipped(id_);
    // No answer counts as Exit. Skip and Exit both abandon the attempt, but Exit raises no event,
    // so the dream stays due.
    wasAbandoned.value = answer.ValueOr(Answer::Exit) != Answer::Play;
    if (view) co_yield view->AnimateOut();
}
