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
        if (pressed_ && report_.IsTerminated()) report_.Start(Report(*pressed_));
    });
    a("HidePopup", [this] { HidePopup(); });
}

void ChatTab::Inject(const ChatServices& services) {
    s_ = &services;
    rows_ = std::make_shared<RowList<Message>>(
        *list_, [this](const Message& message) { return TemplateOf(message); },
        [this](Node& row, const Message& message, int) {
            row.Find<ChatRow>()->Show(message, s_->account.MyProfileId(),
                                      {s_->sender.CanHelp(message), s_->sender.IsThanked()});
        });
    heard_.push_back(rows_->EntryPressed.Connect(
        [this](const Message& message, const ListEntry& row) { OnPressed(message, row); }));
    heard_.push_back(rows_->ButtonPressed.Connect([this](const Message& request, ListEntry& row) {
        if (help_.IsTerminated()) help_.Start(Help(request, row));
    }));
    heard_.push_back(list_->Moved.Connect([this] { HidePopup(); }));
    HidePopup();
    if (Running()) OnEnabled();
}

bool ChatTab::IsMine(const Message& message) const {
    return message.Sender && message.Sender->Id() == s_->account.MyProfileId();
}

std::string ChatTab::TemplateOf(const Message& message) const {
    if (message.Type == ChatMessageType::SystemMessage) return "TeamChat/SystemChatMessage";
    if (message.Type == ChatMessageType::Plain)
        return IsMine(message) ? "TeamChat/MyPlainChatMessage" : "TeamChat/OtherPlainChatMessage";
    const HelpKind* const kind = s_->kinds.Find(message.Type);
    return !kind ? "" : IsMine(message) ? kind->myEntry : kind->otherEntry;
}

// ---------------------------------------------------------------- while the tab is shown
void ChatTab::OnEnabled() {
    if (!s_ || !heardWhileShown_.empty()) return;
    IChat& chat = s_->chat;
    heardWhileShown_.push_back(
        chat.SynchronizationStarted.Connect([this] { spinner_->SetActive(!rows_->IsEmpty()); }));
    heardWhileShown_.push_back(chat.SynchronizationEnded.Connect([this] { OnSynchronized(); }));
    heardWhileShown_.push_back(chat.Sent.Connect([this] {
        hasSent_ = true;
        s_->chat.StartSynchronizing();
    }));
    begin_.Start(Begin());
}

void ChatTab::OnDisabled() {
    if (!s_) return;
    heardWhileShown_.clear();
    begin_.Terminate();
    refresh_.Terminate();
    HidePopup();
    s_->viewChatState.SetIsBeingViewed(false);
}

// The chat counts as being read from the first answer on, no matter where the list is scrolled to.
Routine ChatTab::Begin() {
    if (rows_->IsEmpty()) list_->ShowLoadingGraphics();
    s_->chat.StartSynchronizing();
    co_yield s_->chat.WaitForSynchronization();
    list_->HideLoadingGraphics();
    s_->viewChatState.SetIsBeingViewed(true);
}

void ChatTab::OnSynchronized() {
    spinner_->SetActive(false);
    if (std::exchange(hasSent_, false))
        Refresh();
    else if (refresh_.IsTerminated())
        refresh_.Start(RefreshWhenAllowed());
}

bool ChatTab::AllowsRefresh() const {
    return s_->viewChatState.DoesAllowRefresh() && !popup_->ActiveSelf() &&
           (rows_->IsEmpty() || list_->IsAtBottom());
}

Routine ChatTab::RefreshWhenAllowed() {
    while (!AllowsRefresh()) co_yield NextStep;
    Refresh();
}

void ChatTab::Refresh() {
    rows_->Apply(s_->chat.GetUnreportedMessages());
    list_->JumpToBottom();
    s_->tutorials.ShowTutorials(*list_, *rows_);
}

// ---------------------------------------------------------------- the player's actions
void ChatTab::OnPressed(const Message& message, const ListEntry& row) {
    if (popup_->ActiveSelf()) return HidePopup();
    if (message.Type != ChatMessageType::Plain || IsMine(message)) return;
    pressed_ = message;
    popup_->SetActive(true);
    popup_->SetWorldPosition(row.Owner().WorldPosition());
}

Routine ChatTab::Report(Message message) {
    const EnumeratorResult<bool> isSure;
    co_yield s_->dialogs.ShowConfirmationDialog(
        L::Get("Report Message"),
        L::Get("Are you sure you want to report this message? Reporting the message will remove it "
               "from your chat."),
        isSure);
    if (!isSure) co_return;
    s_->chat.ReportMessage(message);
    HidePopup();
    Refresh();
}

// Cancels a waiting refresh, because the chat that was fetched before doesn't have this help yet.
Routine ChatTab::Help(Message request, Ref<ListEntry> row) {
    const ViewChatState::Hold hold = s_->viewChatState.HoldRefresh();
    const EnumeratorResult<bool> wasSent;
    co_yield s_->sender.SendHelp(request, wasSent);
    if (!wasSent) co_return;
    refresh_.Terminate();
    if (row) row->Owner().Find<ChatRow>()->ShowHelped();
}
}  // namespace teams
