/*
 * Shows the chat as a list, and decides when fetched messages may replace what the player is
 * looking at. While the tab is enabled, the end of a synchronization leads to a refresh, at once
 * if the player has just sent something and otherwise through refreshFiber_, which waits for
 * CanRefresh. Pressing another member's plain message opens the popup for reporting it, and a
 * row's button sends help. Reporting and helping have a fiber each, which takes one job at a time.
 * Inject has to run before anything that uses services_ or rows_.
 */
#include "ChatTab.h"

#include "ChatRow.h"
#include "ChatTutorials.h"
#include "social/chat/HelpKinds.h"
#include "social/chat/HelpSender.h"
#include "social/chat/ViewChatState.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "ui/languages/L.h"

namespace teams {
void ChatTab::Members(MemberList& m) {
    m("list", list_);
    m("spinner", spinner_);
    m("popup", popup_);
}

void ChatTab::Actions(ActionList& a) {
    a("Report", [this] {
        // Report gets its own copy, so the message stays the same if pressedMessage_ changes while
        // the dialog is open.
        if (pressedMessage_ && reportFiber_.IsTerminated())
            reportFiber_.Start(Report(*pressedMessage_));
    });
    a("HidePopup", [this] { HidePopup(); });
}

void ChatTab::Inject(const ChatServices& services) {
    services_ = &services;
    rows_ = std::make_shared<RowList<Message>>(
        *list_, [this](const Message& message) { return TemplateOf(message); },
        [this](Node& row, const Message& message, int) {
            row.Find<ChatRow>()->Show(
                message, services_->account.MyProfileId(),
                {services_->sender.CanHelp(message), services_->sender.HasReward()});
        });
    connections_.push_back(rows_->EntryPressed.Connect(
        [this](const Message& message, const ListEntry& row) { OnPressed(message, row); }));
    connections_.push_back(
        rows_->ButtonPressed.Connect([this](const Message& request, ListEntry& row) {
            if (helpFiber_.IsTerminated()) helpFiber_.Start(SendHelp(request, row));
        }));
    connections_.push_back(list_->Scrolled.Connect([this] { HidePopup(); }));
    HidePopup();
    // If the tab was enabled before the services arrived, OnEnabled returned without doing
    // anything, so it's made up for here.
    if (Running()) OnEnabled();
}

bool ChatTab::IsMine(const Message& message) const {
    return message.Sender && message.Sender->Id() == services_->account.MyProfileId();
}

// The result is the name of the row's template. It's empty for a type that HelpKinds doesn't know.
std::string ChatTab::TemplateOf(const Message& message) const {
    if (message.Type == ChatMessageType::SystemMessage) return "TeamChat/SystemChatMessage";
    if (message.Type == ChatMessageType::Plain)
        return IsMine(message) ? "TeamChat/MyPlainChatMessage" : "TeamChat/OtherPlainChatMessage";
    const HelpKind* const kind = services_->kinds.Find(message.Type);
    return !kind ? "" : IsMine(message) ? kind->myEntry : kind->otherEntry;
}

// ---------------------------------------------------------------- while the tab is shown
void ChatTab::OnEnabled() {
    // The second condition keeps a repeated call from connecting everything twice, which would
    // handle each event twice.
    if (!services_ || !connectionsWhileShown_.empty()) return;
    IChat& chat = services_->chat;
    // The spinner is for a list that already has rows. An empty one shows the loading graphics
    // that Begin turns on.
    connectionsWhileShown_.push_back(
        chat.SynchronizationStarted.Connect([this] { spinner_->SetActive(!rows_->IsEmpty()); }));
    connectionsWhileShown_.push_back(
        chat.SynchronizationEnded.Connect([this] { OnSynchronized(); }));
    connectionsWhileShown_.push_back(chat.Sent.Connect([this] {
        // Stays set until OnSynchronized takes it, and makes that refresh skip CanRefresh.
        hasJustSent_ = true;
        services_->chat.StartSynchronizing();
    }));
    // Comes after the connections, so that they hear the synchronization that Begin starts.
    beginFiber_.Start(Begin());
}

void ChatTab::OnDisabled() {
    if (!services_) return;
    // Synchronizations that end while the tab is hidden no longer touch the list. The empty vector
    // also lets the next OnEnabled connect again.
    connectionsWhileShown_.clear();
    beginFiber_.Terminate();
    refreshFiber_.Terminate();
    HidePopup();
    // Begin has been stopped above, so it can't set this back to true once its wait is over.
    services_->viewChatState.SetIsBeingViewed(false);
}

// The chat counts as being read from the first answer on, no matter where the list is scrolled to.
Routine ChatTab::Begin() {
    if (rows_->IsEmpty()) list_->ShowLoadingGraphics();
    services_->chat.StartSynchronizing();
    co_yield services_->chat.WaitForSynchronization();
    list_->HideLoadingGraphics();
    services_->viewChatState.SetIsBeingViewed(true);
}

void ChatTab::OnSynchronized() {
    spinner_->SetActive(false);
    // If a refresh is already waiting, no second one is needed, because Refresh reads the messages
    // only when it runs.
    if (std::exchange(hasJustSent_, false))
        Refresh();
    else if (refreshFiber_.IsTerminated())
        refreshFiber_.Start(RefreshWhenAllowed());
}

bool ChatTab::CanRefresh() const {
    // Refresh jumps to the bottom, so it has to wait while the player is reading further up. An
    // empty list has no place to lose.
    return services_->viewChatState.DoesAllowRefresh() && !popup_->ActiveSelf() &&
           (rows_->IsEmpty() || list_->IsAtBottom());
}

// Checks again at each step, because ViewChatState raises no event when a Hold is released.
Routine ChatTab::RefreshWhenAllowed() {
    while (!CanRefresh()) co_yield NextStep;
    Refresh();
}

// The popup is closed, because the message that it belongs to moves away.
void ChatTab::Refresh() {
    HidePopup();
    rows_->Apply(services_->chat.GetUnreportedMessages());
    list_->JumpToBottom();
    // Comes last, because tutorials look for their requests among the new rows, and may scroll
    // away from the bottom again.
    services_->tutorials.ShowTutorials(*list_, *rows_);
}

// ---------------------------------------------------------------- the player's actions
void ChatTab::OnPressed(const Message& message, const ListEntry& row) {
    // While the popup is open, a press on a row only closes it, and it takes another press to open
    // it elsewhere.
    if (popup_->ActiveSelf()) return HidePopup();
    if (message.Type != ChatMessageType::Plain || IsMine(message)) return;
    pressedMessage_ = message;
    popup_->SetActive(true);
    popup_->SetWorldPosition(row.Owner().WorldPosition());
}

Routine ChatTab::Report(Message message) {
    const EnumeratorResult<bool> isSure;
    co_yield services_->dialogs.ShowConfirmationDialog(
        L::Get("Report Message"),
        L::Get("Are you sure you want to report this message? Reporting the message will remove it "
               "from your chat."),
        isSure);
    if (!isSure) co_return;
    services_->chat.ReportMessage(message);
    // Works on the messages that are already there and doesn't ask CanRefresh, so the reported one
    // leaves the list without a new fetch.
    Refresh();
}

// Cancels a waiting refresh, because the chat that was fetched before doesn't have this help yet.
Routine ChatTab::SendHelp(Message request, Ref<ListEntry> row) {
    // Being a local variable, the hold is released however the routine ends. Until then, a waiting
    // refresh can't replace the row.
    const ViewChatState::Hold hold = services_->viewChatState.HoldRefresh();
    const EnumeratorResult<bool> wasSent;
    co_yield services_->sender.SendHelp(request, wasSent);
    if (!wasSent) co_return;
    refreshFiber_.Terminate();
    // The row may be gone by now, because a refresh after sending or reporting something ignores
    // the hold.
    if (row) row->Owner().Find<ChatRow>()->MarkAsHelped();
}
}  // namespace teams
