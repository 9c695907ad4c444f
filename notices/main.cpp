// Shows notices while the game is closed: "notices FOLDER GAME…". FOLDER contains the list that the
// game has left there. Clicking a notice starts the game with the command GAME…, followed by
// "--notice" and the notice's id.
#include "engine/notices/desktop_notices.h"
#include "engine/notices/notice_list.h"
#include "engine/notices/start_detached.h"

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <ctime>
#include <fcntl.h>
#include <filesystem>
#include <poll.h>
#include <sys/file.h>
#include <sys/inotify.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <sys/timerfd.h>
#include <unistd.h>

namespace {
// Continues as a copy in memory. The game may be on a USB stick, which can't be ejected while a
// program on it is running.
void ContinueInMemory(char** words) {
    prctl(PR_SET_NAME, "notices");  // the copy would be named after its file handle
    std::error_code error;
    const std::string program = std::filesystem::read_symlink("/proc/self/exe", error);
    if (program.starts_with("/memfd:")) return;
    const int copy = memfd_create("notices", MFD_CLOEXEC);
    std::filesystem::copy_file(program, "/proc/self/fd/" + std::to_string(copy),
                               std::filesystem::copy_options::overwrite_existing, error);
    if (!error) fexecve(copy, words, environ);
    close(copy);
}

// Waits up to 5 seconds, because the program before this one may just be ending.
bool TryLock(const std::string& folder) {
    const int lock = open((folder + "/notices.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    for (int tries = 0; tries < 50; ++tries) {
        if (flock(lock, LOCK_EX | LOCK_NB) == 0) return true;  // released when this program ends
        usleep(100'000);
    }
    return false;
}

class NoticeQueue {
public:
    NoticeQueue(const std::string& folder, std::vector<std::string> game, const std::string& icon)
        : file_(NoticeList::FilePath(folder)),
          list_(open(file_.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC)),
          game_(std::move(game)),
          desktop_("The Harbour Tailor", icon),
          notices_(NoticeList::Read(file_)),
          isWatching_(inotify_add_watch(changes_, file_.c_str(),
                                        IN_ATTRIB | IN_MOVE_SELF | IN_DELETE_SELF) >= 0) {}

    void Run() {
        while (IsStillNeeded()) {
            desktop_.HandleMessages();
            for (std::string id; !(id = desktop_.TakeClicked()).empty();) StartGame(id);
            if (desktop_.IsGone()) return;  // no more notices can be shown
            if (desktop_.HasAnswered()) ShowDueNotices();
            if (notices_.empty() && !desktop_.ShowsAny()) return;
            Sleep();
        }
        desktop_.CloseAll();
        // Waits for notices that the desktop is just about to show, because they can only be closed
        // once it has answered.
        constexpr int patience = 1000;  // ms
        if (desktop_.ShowsAny()) desktop_.HandleMessages(patience);
    }

private:
    // False if the list isn't in its place, because the game deletes it when it starts. Also false
    // if the player has deleted or moved the game or its data.
    bool IsStillNeeded() const {
        struct stat own{}, there{};
        return fstat(list_, &own) == 0 && stat(file_.c_str(), &there) == 0 &&
               own.st_ino == there.st_ino && access(game_.front().c_str(), X_OK) == 0;
    }

    void ShowDueNotices() {
        const std::int64_t now = std::time(nullptr);
        std::erase_if(notices_, [&](const WaitingNotice& notice) {
            if (notice.when > now) return false;
            const std::string line = NoticeList::LineOfShown(notice.id);
            if (write(list_, line.data(), line.size()) < 0) return false;
            if (IsStillRelevant(notice.maxSecondsLate, now - notice.when))
                desktop_.Show({notice.id, notice.title, notice.text, notice.isImportant});
            return true;
        });
    }

    // Waits until a notice is due, the desktop sends something, the list is deleted, or the clock
    // is changed.
    void Sleep() {
        itimerspec due{};
        const auto next = std::ranges::min_element(notices_, {}, &WaitingNotice::when);
        // If the disk is full, a due notice stays in the queue, and is tried again each second.
        if (next != notices_.end() && desktop_.HasAnswered())
            due.it_value.tv_sec = std::max<std::int64_t>(next->when, std::time(nullptr) + 1);
        timerfd_settime(alarm_, TFD_TIMER_ABSTIME | TFD_TIMER_CANCEL_ON_SET, &due, nullptr);
        pollfd all[] = {{changes_, POLLIN, 0}, {alarm_, POLLIN, 0}, {desktop_.Handle(), POLLIN, 0}};
        // The system limits how many files can be watched. Without a watch, this checks the list
        // often enough to end before the next program's TryLock gives up.
        poll(all, std::size(all), isWatching_ ? -1 : 2000);
        char told[4096];
        for (const int source : {changes_, alarm_})
            while (read(source, told, sizeof told) > 0) {
            }
    }

    void StartGame(const std::string& notice) {
        std::vector<std::string> words = game_;
        words.insert(words.end(), {"--notice", notice});
        StartDetached(std::move(words));
    }

    const std::string file_;
    const int list_;
    const int changes_ = inotify_init1(IN_NONBLOCK | IN_CLOEXEC);
    const int alarm_ = timerfd_create(CLOCK_REALTIME, TFD_NONBLOCK | TFD_CLOEXEC);
    const std::vector<std::string> game_;
    DesktopNotices desktop_;
    std::vector<WaitingNotice> notices_;
    const bool isWatching_;  // false if changes_ reports nothing
};
}  // namespace

int main(int count, char** words) {
    if (count < 3) return 1;
    ContinueInMemory(words);
    KeepFilesPrivate();
    std::signal(SIGCHLD, SIG_IGN);  // otherwise, games that have ended would stay as zombies
    const std::string folder = words[1], program = words[0];
    if (!TryLock(folder)) return 0;
    NoticeQueue(folder, {words + 2, words + count},
                program.substr(0, program.rfind('/') + 1) + "content/Pages/icon.svg")
        .Run();
}
