#include "NoticeService.h"

#include "engine/files/roots.h"
#include "engine/host/link_inbox.h"
#include "engine/notices/notice_list.h"
#include "foundation/files/file_system.h"
#include "foundation/text/links.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/date_helper.h"
#include "persistence/device/IActivityEvents.h"

#include <algorithm>

NoticeService::NoticeService(IActivityEvents& activity, const NoticePermission& permission,
                             StartCommand startCommand)
    : permission_(permission),
      startCommand_(std::move(startCommand)),
      focusChanged_(activity.FocusChanged.Connect([this](bool isInFront) { OnFocus(isInFront); })),
      quitting_(activity.Quitting.Connect([this] { Leave(); })) {
    ReadShownNotices();
    RemoveRemainingNotices();
    Save();
}

// ---------------------------------------------------------------- scheduled notifications
// Marks the notifications that the program "notices" has shown, and all others that came due while
// the game was closed, even if nothing could show them.
void NoticeService::ReadShownNotices() {
    const std::string file = NoticeList::FilePath(fileRoots.data);
    const bool wasLeft = FileSystem::FileExists(file);
    const std::vector<WaitingNotice> left = NoticeList::Read(file);
    if (wasLeft) std::ignore = FileSystem::DeleteFile(file);
    const DateTime now = DateTime::UtcNow();
    for (Kept& notice : state_.notices)
        notice.wasShown |=
            notice.fireTime < now ||
            (wasLeft && std::ranges::find(left, notice.id, &WaitingNotice::id) == left.end());
}

void NoticeService::Save() {
    constexpr std::ptrdiff_t mostShown = 20;
    auto shown = std::ranges::count_if(state_.notices, &Kept::wasShown);
    std::erase_if(state_.notices,
                  [&](const Kept& notice) { return notice.wasShown && shown-- > mostShown; });
    storage_.Save(state_);
    next_.reset();
    for (const Kept& notice : state_.notices)
        if (!notice.wasShown && (!next_ || notice.fireTime < *next_)) next_ = notice.fireTime;
}

NoticeService::Kept* NoticeService::Find(int number) {
    const auto found = std::ranges::find(state_.notices, number, &Kept::number);
    return found == state_.notices.end() ? nullptr : &*found;
}

int NoticeService::Send(const NoticeRecord& record) {
    state_.notices.push_back({record, ++state_.lastNumber});
    Save();
    return state_.lastNumber;
}

void NoticeService::Update(int number, const NoticeRecord& record) {
    Kept* const known = Find(number);
    if (!known) return;
    *known = {record, number};
    Save();
}

void NoticeService::Cancel(int number) {
    const Kept* const known = Find(number);
    if (!known) return;
    if (desktop_) desktop_->Close(known->id);
    std::erase_if(state_.notices, [&](const Kept& notice) { return notice.number == number; });
    Save();
}

void NoticeService::CancelAll() {
    if (desktop_) desktop_->CloseAll();
    state_.notices.clear();
    Save();
}

// ---------------------------------------------------------------- while the game is running
void NoticeService::DeliverDueNotices() {
    if (desktop_) ListenToDesktop();
    if (!next_ || DateTime::UtcNow() < *next_) return;
    std::vector<Kept> due;
    for (Kept& notice : state_.notices)
        if (const TimeSpan late = DateTime::UtcNow() - notice.fireTime;
            !notice.wasShown && late >= TimeSpan()) {
            notice.wasShown = true;
            if (IsStillRelevant(notice.trueFor, late.Seconds())) due.push_back(notice);
        }
    Save();
    for (const Kept& notice : due) Deliver(notice);
}

INoticeBoard::DeliveryTarget NoticeService::Deliver(Kept notice) {
    const DeliveryTarget went = Show({notice.id, notice.title, notice.text, notice.isImportant});
    Received.Raise(notice);
    return went;
}

std::optional<INoticeBoard::DeliveryTarget> NoticeService::DeliverNow(const std::string& id) {
    for (Kept& notice : state_.notices) {
        if (notice.wasShown || notice.id != id) continue;
        notice.wasShown = true;
        const Kept due = notice;
        Save();
        return Deliver(due);
    }
    return {};
}

INoticeBoard::DeliveryTarget NoticeService::Show(const DesktopNotice& notice) {
    DesktopNotices* const desktop = isInFront_ ? nullptr : Desktop();
    if (!desktop) return DeliveryTarget::Game;
    desktop->Show(notice);
    return DeliveryTarget::Desktop;
}

bool NoticeService::MayUseDesktop() const {
    return !startCommand_.empty() && permission_.IsGranted() && DesktopNotices::HasSession();
}

DesktopNotices* NoticeService::Desktop() {
    if (!MayUseDesktop()) return nullptr;
    // The name and the icon must match notices/main.cpp, which shows the same notifications while
    // the game is closed.
    if (!desktop_ || desktop_->IsGone())
        desktop_.emplace("The Harbour Tailor", fileRoots.content + "/Pages/icon.svg");
    return desktop_->IsGone() ? nullptr : &*desktop_;
}

// Passes each click on as a link, as a second start of the game would. This also brings the window
// to the front.
void NoticeService::ListenToDesktop() {
    desktop_->HandleMessages();
    for (std::string id; !(id = desktop_->TakeClicked()).empty();)
        LinkInbox::Send(fileRoots.data, "harbour-tailor://notice/" + UrlEncode(id));
}

void NoticeService::OnFocus(bool isInFront) {
    isInFront_ = isInFront;
    if (isInFront && desktop_) desktop_->CloseAll();
}

void NoticeService::OpenFromNotice(const std::string& id) {
    const auto found = std::ranges::find(state_.notices, id, &Kept::id);
    if (found == state_.notices.end()) return Opened.Raise(id);
    lastIntent_ = *found;
    found->wasShown = true;
    Save();
    OpenedByNotice.Raise();
}

// ---------------------------------------------------------------- while the game is closed
void NoticeService::StoreRemainingNotices() {
    if (!desktop_) return;
    state_.left = desktop_->Numbers();
    state_.leftAt = desktop_->Session();
    storage_.Save(state_);
    desktop_.reset();
}

// Clears the last run's notifications from the desktop, because the player is back.
void NoticeService::RemoveRemainingNotices() {
    if (state_.left.empty() || startCommand_.empty()) return;
    if (DesktopNotices::HasSession()) DesktopNotices("").RemoveShown(state_.leftAt, state_.left);
    state_.left.clear();
}

void NoticeService::Leave() {
    StoreRemainingNotices();
    if (!MayUseDesktop()) return;
    std::vector<WaitingNotice> waiting;
    for (const Kept& notice : state_.notices) {
        if (notice.wasShown) continue;
        // The program "notices" uses the system's clock.
        const DateTime when = notice.fireTime - CalendarOffset::Get();
        waiting.push_back({std::int64_t(DateTimeExtensions::ToUtcEpoch(when)), notice.isImportant,
                           notice.id, notice.title, notice.text, notice.trueFor});
    }
    if (!waiting.empty() && NoticeList::Write(NoticeList::FilePath(fileRoots.data), waiting))
        StartNoticeProgram(fileRoots.program + "/notices", fileRoots.data, startCommand_);
}
