// Keeps notifications until they are due. Then notifies the game, and also shows them on the
// desktop if the player is in another window and allows it. While the game is closed, the program
// "notices" shows them.
#pragma once
#include "INoticeBoard.h"
#include "NoticePermission.h"
#include "engine/notices/desktop_notices.h"
#include "foundation/time/date.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>
#include <vector>

struct IActivityEvents;

// A notification as it's passed in, and as it's returned later.
struct NoticeRecord {
    std::string id, title, text;
    DateTime fireTime;       // UTC
    std::string intentData;  // for the sender's own use
    bool isImportant = false;
    int trueFor = 0;  // seconds; 0 means no limit

    void Members(MemberList& m) {
        m("id", id);
        m("title", title);
        m("text", text);
        m("fireTime", fireTime);
        m("intentData", intentData);
        m("isImportant", isImportant);
        m("trueFor", trueFor);
    }
};

class NoticeService : public INoticeBoard {
public:
    // The command that starts the game after a click. Empty if nobody is playing. Nothing is then
    // shown on the desktop.
    using StartCommand = std::vector<std::string>;
    NoticeService(IActivityEvents& activity, const NoticePermission& permission,
                  StartCommand startCommand);

    int Send(const NoticeRecord& record);  // returns its number
    void Update(int number, const NoticeRecord& record);
    void Cancel(int number);
    void CancelAll();

    Event<const NoticeRecord&> Received;  // a notification has become due while the game is running
    Event<> OpenedByNotice;               // TakeLastIntent returns which one
    // Returns the notification by which the player has opened the game, but only once.
    std::optional<NoticeRecord> TakeLastIntent() { return std::exchange(lastIntent_, {}); }

    // Call this in each frame, and while the window is hidden.
    void DeliverDueNotices();
    // Returns nullopt if the notification isn't scheduled, or was shown already.
    std::optional<DeliveryTarget> DeliverNow(const std::string& id);
    void OpenFromNotice(const std::string& id);

    DeliveryTarget Show(const DesktopNotice& notice) override;

private:
    struct Kept : NoticeRecord {
        int number = 0;
        bool wasShown = false;  // kept for a while, because the player may still click on it

        void Members(MemberList& m) {
            NoticeRecord::Members(m);
            m("number", number);
            m("wasShown", wasShown);
        }
    };
    struct State {
        std::vector<Kept> notices;
        int lastNumber = 0;
        // What was on the desktop when the game was closed.
        std::string leftAt;  // the desktop's session
        std::vector<std::int64_t> left;

        void Members(MemberList& m) {
            m("notices", notices);
            m("lastNumber", lastNumber);
            m("leftAt", leftAt);
            m("left", left);
        }
    };

    void ReadShownNotices();
    void RemoveRemainingNotices();
    void StoreRemainingNotices();
    bool MayUseDesktop() const;
    DeliveryTarget Deliver(Kept notice);
    void Save();
    void Leave();
    DesktopNotices* Desktop();  // null if nothing can be shown there
    void ListenToDesktop();
    void OnFocus(bool isInFront);
    Kept* Find(int number);

    const NoticePermission& permission_;
    const StartCommand startCommand_;
    PlayerPrefsSignedString slot_{"LocalNotifications", "Waiting"};
    LocalStorageJSONObject<State> storage_{slot_};
    State state_ = storage_.Load();
    std::optional<NoticeRecord> lastIntent_;
    std::optional<DesktopNotices> desktop_;
    std::optional<DateTime> next_;
    bool isInFront_ = true;
    const Connection focusChanged_, quitting_;
};
