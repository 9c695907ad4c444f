// Keeps notices until they are due. Then the game hears of them, and so does the desktop if the
// player is elsewhere and has said yes. While the game is closed, the program "notices" takes over.
#pragma once
#include "INoticeBoard.h"
#include "NoticePermission.h"
#include "engine/notices/desktop_notices.h"
#include "foundation/time/date.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>
#include <vector>

struct IActivityEvents;

// A notice as it is handed over, and comes back.
struct NoticeRecord {
    std::string id, title, text;
    DateTime fireTime;       // universal
    std::string intentData;  // the sender's own
    bool isImportant = false;
    int trueFor = 0;  // seconds; 0: always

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
    // How the game is started again by a click. None: nobody sits before it, so the desktop hears
    // nothing, and the list alone is kept.
    using StartCommand = std::vector<std::string>;
    NoticeService(IActivityEvents& activity, const NoticePermission& permission,
                  StartCommand startCommand);

    int Send(const NoticeRecord& record);  // gives its number
    void Update(int number, const NoticeRecord& record);
    void Cancel(int number);
    void CancelAll();

    Event<const NoticeRecord&> Received;  // one is due while the game runs
    Event<> OpenedByNotice;               // LastIntent has one
    // The notice through which the player has come, once.
    std::optional<NoticeRecord> TakeLastIntent() { return std::exchange(lastIntent_, {}); }

    void Look();  // for what is due; in each frame, and while hidden
    std::optional<Went> RingNow(const std::string& id);  // none: it isn't scheduled
    void OpenThrough(const std::string& id);

    Went Ring(const DesktopNotice& notice) override;

private:
    struct Kept : NoticeRecord {
        int number = 0;
        bool wasShown = false;  // kept for a while: the player may still press it

        void Members(MemberList& m) {
            NoticeRecord::Members(m);
            m("number", number);
            m("wasShown", wasShown);
        }
    };
    struct State {
        std::vector<Kept> notices;
        int lastNumber = 0;
        // What stood on the desktop when the game was closed.
        std::string leftAt;  // that desktop
        std::vector<std::int64_t> left;

        void Members(MemberList& m) {
            m("notices", notices);
            m("lastNumber", lastNumber);
            m("leftAt", leftAt);
            m("left", left);
        }
    };

    void LearnWhatWasShown();
    void TakeAwayWhatWasLeft();
    void NoteWhatIsLeft();
    bool MayUseDesktop() const;
    Went Deliver(Kept notice);
    void Save();
    void Leave();
    DesktopNotices* Desktop();  // null: nobody is to be rung for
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
