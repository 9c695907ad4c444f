/*
 * Turns records of a scene into calls of the message view's controller. Run opens the view and
 * then shows the message. OnSkip can arrive during either step, so it leaves a flag in the run's
 * state and also tells the controller.
 */
#include "StoryTextMessageActions.h"

#include "IStoryTextMessageViewController.h"

void StoryTextMessageActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("m", Text, Mark::SourceText);
    m("s", SpeakerId);
    m("t", MessageType);
    m("pos", Position);
}

Routine StoryTextMessageActionLogic::Run(const StoryTextMessageActionData& data, ActionRun& run) {
    co_yield viewController_.ShowView();
    // Read after ShowView has ended, so a skip during the opening counts, too.
    co_yield viewController_.ShowMessage(data, !run.isSkipping && !run.State<Skip>().isRequested);
}

void StoryTextMessageActionLogic::Cleanup(const StoryTextMessageActionData&, ActionRun&) {
    viewController_.CleanUp();
}

void StoryTextMessageActionLogic::OnSkip(const StoryTextMessageActionData&, ActionRun& run) {
    run.State<Skip>().isRequested = true;  // the view may not exist yet
    viewController_.OnSkip();
}

bool StoryTextMessageActionLogic::IsWaiting(const StoryTextMessageActionData&, ActionRun&) {
    return viewController_.WaitsForTap();
}

Routine CloseStoryTextMessagesActionLogic::Run(const CloseStoryTextMessagesActionData&,
                                               ActionRun&) {
    return viewController_.CloseView();
}
