/*
 * Finds who wrote a message and keeps one view for the messages of a scene. ShowMessage opens the
 * view if necessary and runs AddMessage on it. CloseView takes it off the stack with an animation,
 * CleanUp at once. The controller checks its Ref to the view again after waits, because CleanUp
 * can run in between.
 */
#include "StoryTextMessages.h"

#include "StoryTextMessageView.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

void StoryTextMessageCharacter::Members(MemberList& m) {
    m("name", name, Mark::SourceText);
    m("id", id);
}

const StoryTextMessageCharacter* StoryTextMessageCharacters::FindCharacter(
    const std::string& id) const {
    // If an id occurs twice, the first one counts.
    const auto found = std::ranges::find(characters, id, &StoryTextMessageCharacter::id);
    return found == characters.end() ? nullptr : &*found;
}

Routine StoryTextMessageViewController::ShowView() {
    if (viewInstance_) co_return;
    viewInstance_ = CreateView<StoryTextMessageView>(StoryTextMessageView::path);
    co_yield viewStack_.PushView(Ref<IView>(viewInstance_), Animate::Yes);
}

Routine StoryTextMessageViewController::ShowMessage(const StoryTextMessageActionData& data,
                                                    bool waitForTap) {
    const auto* const table =
        Templates::Current().FindData<StoryTextMessageCharacters>(StoryTextMessageCharacters::path);
    const StoryTextMessageCharacter* const character =
        table ? table->FindCharacter(data.SpeakerId) : nullptr;
    if (!character) co_return;
    if (!viewInstance_) co_yield ShowView();
    if (!viewInstance_) co_return;
    viewInstance_->SetLayout(data.Position);
    // Stops AddMessage once the view is gone, for example if CleanUp runs during the wait for a
    // tap.
    co_yield FiberHelper::RunWhile(
        viewInstance_->AddMessage(character->name, data.Text, data.MessageType, waitForTap),
        [view = viewInstance_] { return bool(view); });
}

Routine StoryTextMessageViewController::CloseView() {
    const Ref<StoryTextMessageView> view = viewInstance_;
    if (!view) co_return;
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
    // CleanUp may have destroyed the view during the animation.
    if (view) view->Root().Destroy();
}

void StoryTextMessageViewController::CleanUp() {
    // Clears the member first, so a second call does nothing and the next ShowView creates a new
    // view.
    const Ref<StoryTextMessageView> view = std::exchange(viewInstance_, {});
    if (!view) return;
    viewStack_.RemoveView(*view);
    view->Root().Destroy();
}

void StoryTextMessageViewController::OnSkip() {
    if (viewInstance_) viewInstance_->OnSkip();
}

bool StoryTextMessageViewController::WaitsForTap() const {
    return viewInstance_ && viewInstance_->AwaitsAnswer();
}
