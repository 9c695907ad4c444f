/*
 * Shows tutorials that haven't been seen yet, each next to a request that it applies to.
 * ShowTutorials pairs them with rows, and ShowAll goes through the pairs in one fiber, while its
 * hold keeps waiting refreshes from replacing the rows.
 */
#include "ChatTutorials.h"

#include "social/chat/ViewChatState.h"

namespace teams {
// Tutorials without a matching request in the list are tried again after the next refresh.
void ChatTutorialQueue::ShowTutorials(TeamListWidget& list, RowList<Message>& rows) {
    if (!tutorialFiber_.IsTerminated()) return;
    // Stores indices instead of references, because Register can make the vector move its elements
    // while ShowAll is running.
    std::vector<std::pair<std::size_t, Ref<ListEntry>>> due;
    for (std::size_t i = 0; i < tutorials_.size(); ++i)
        if (tutorials_[i].seen.Load().empty())
            if (ListEntry* const row = rows.FindRow(tutorials_[i].appliesTo))
                due.emplace_back(i, row);
    if (!due.empty()) tutorialFiber_.Start(ShowAll(list, std::move(due)));
}

// The lesson runs in a fiber of its own, so that a press on the row's button can end the wait
// before the lesson is over.
static Routine RunUntilHelped(Ref<ListEntry> row, Routine lesson) {
    Fiber shown(std::move(lesson));
    bool hasHelped = false;
    const Connection helped = row->ButtonPressed.Connect([&] { hasHelped = true; });
    while (row && !hasHelped && !shown.IsTerminated()) co_yield NextStep;
}

Routine ChatTutorialQueue::ShowAll(Ref<TeamListWidget> list,
                                   std::vector<std::pair<std::size_t, Ref<ListEntry>>> due) {
    const ViewChatState::Hold hold = viewChatState_.HoldRefresh();
    for (const auto& [which, row] : due) {
        if (!list || !row) co_return;
        list->JumpTo(row->Owner());
        co_yield RunUntilHelped(row, tutorials_[which].show(*row));
        if (!row) co_return;  // cut short, for example because the window was closed
        // Saved only after the tutorial has ended with its row still there, so one that was cut
        // short remains due.
        tutorials_[which].seen.Save("1");
    }
}
}  // namespace teams
